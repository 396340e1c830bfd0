#pragma once
// An Object is a named place in the scene tree: a transform, a tag, a layer and components.
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class Component;

enum class Keep { World, Local };  // what stays the same when an object gets a new parent

class Object final : public Tracked {
 public:
  const int id;  // unique, never reused
  std::string name;
  std::string tag;

  int Layer() const;
  void SetLayer(int layer);

  // --- Activity ---
  bool Active() const;             // its own flag
  bool ActiveInHierarchy() const;  // its own and all its ancestors'
  void SetActive(bool active);     // the first activation creates the components inside this call

  // --- Place in the tree ---
  Object* Parent() const;
  void SetParent(Object* parent, Keep keep = Keep::World);  // none: the scene's root
  bool IsUnder(const Object* ancestor) const;               // an object is under itself
  const std::vector<Object*>& Children() const;
  Object* Child(int index) const;             // none when there is no such child
  Object* Find(std::string_view path) const;  // "a/b/c", inactive ones too
  int SiblingIndex() const;
  void SetSiblingIndex(int index);  // drawing order among siblings; clamped
  void SetFirst() { SetSiblingIndex(0); }
  void SetLast();

  // --- Components ---
  template <class T>
  T* Get() const;  // the first of that class or of a derived one
  template <class T>
  std::vector<T*> GetAll() const;
  template <class T>
  T* GetInParents() const;  // itself first
  template <class T>
  T* GetInChildren(bool inactiveToo = false) const;  // itself first
  template <class T>
  std::vector<T*> GetAllInChildren(bool inactiveToo = false) const;
  template <class T>
  T* Add();  // created and enabled before the call returns, if the object is active
  const std::vector<Component*>& Components() const;

  // --- Transform: 2D with a kept z; rotation in degrees about z ---
  Vec3 Position() const;
  void SetPosition(Vec2 position);  // keeps z
  void SetPosition(const Vec3& position);
  Vec3 LocalPosition() const;
  void SetLocalPosition(Vec2 position);
  void SetLocalPosition(const Vec3& position);
  float Rotation() const;  // in [0, 360)
  void SetRotation(float degrees);
  float LocalRotation() const;
  void SetLocalRotation(float degrees);
  Vec2 Scale() const;  // the world scale; may be negative or zero
  Vec2 LocalScale() const;
  void SetLocalScale(Vec2 scale);
  void SetLocalScale(float scale) { SetLocalScale({scale, scale}); }
  Vec2 Right() const;  // these two follow the rotation and are never mirrored
  Vec2 Up() const;
  Vec3 ToWorld(const Vec3& local) const;
  Vec3 ToLocal(const Vec3& world) const;
  Vec2 ToWorld(Vec2 local) const { return ToWorld(Vec3(local)); }
  Vec2 ToLocal(Vec2 world) const { return ToLocal(Vec3(world, Position().z)); }
  void RotateAround(Vec2 center, float degrees);
};
