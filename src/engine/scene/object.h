#pragma once
// An Object is a named place in the scene tree: a transform, a tag, a layer and components.
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/scene/tag.h"

class ClassInfo;
class Component;
class PhysicsPart;
class Object;

namespace SceneLink {
const std::vector<PhysicsPart*>& PhysicsParts(const Object* object);
void PlaceFromPhysics(Object* object, Vec2 position, float degrees);
void CameFrom(Object* object, Vec2 position, float degrees);
}  // namespace SceneLink

enum class Keep { World, Local };  // what stays the same when an object gets a new parent

class Object final : public Tracked {
 public:
  const int id;  // unique, never reused
  std::string name;
  Tag tag{this};

  ~Object() override;

  int Layer() const { return m_layer; }
  void SetLayer(int layer);

  // --- Activity ---
  bool Active() const { return m_active; }                 // its own flag
  bool ActiveInHierarchy() const { return m_activeHere; }  // its own and all its ancestors'
  void SetActive(bool active);  // the first activation creates the components inside this call

  // --- Place in the tree ---
  Object* Parent() const;
  void SetParent(Object* parent, Keep keep = Keep::World);      // none: the scene's root
  bool IsUnder(const Object* ancestor) const;                   // an object is under itself
  std::vector<Object*> Children() const { return m_children; }  // a copy: children may go while you look at them
  Object* Child(int index) const;                               // none when there is no such child
  Object* Find(std::string_view path) const;                    // "a/b/c", inactive ones too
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
  std::vector<Component*> Components() const { return m_components; }

  // --- Transform: 2D with a kept z; rotation in degrees about z ---
  Vec3 Position() const { return WorldPose().position; }
  void SetPosition(Vec2 position);  // keeps z
  void SetPosition(const Vec3& position);
  Vec3 LocalPosition() const { return m_position; }
  void SetLocalPosition(Vec2 position);
  void SetLocalPosition(const Vec3& position);
  float Rotation() const { return WorldPose().rotation; }  // in [0, 360)
  void SetRotation(float degrees);
  float LocalRotation() const { return m_rotation; }
  void SetLocalRotation(float degrees);
  Vec2 Scale() const { return WorldPose().scale; }  // the world scale; may be negative or zero
  Vec2 LocalScale() const { return m_scale; }
  void SetLocalScale(Vec2 scale);
  void SetLocalScale(float scale) { SetLocalScale({scale, scale}); }
  Vec2 Right() const { return WorldPose().right; }  // these two follow the rotation and are never mirrored
  Vec2 Up() const { return {-Right().y, Right().x}; }
  Vec3 ToWorld(const Vec3& local) const;
  Vec3 ToLocal(const Vec3& world) const;
  Vec2 ToWorld(Vec2 local) const { return ToWorld(Vec3(local)); }
  Vec2 ToLocal(Vec2 world) const { return ToLocal(Vec3(world, Position().z)); }
  void RotateAround(Vec2 center, float degrees);

  // --- As it is seen: moving bodies are drawn between their last two physics steps, with all that hangs below them.
  // What follows something on screen (cameras, trails, marks) uses these; the rules of the game use Position. ---
  struct Pose {
    Vec3 position;
    float rotation = 0;
    Vec2 scale{1, 1};
    Vec2 right{1, 0};

    Vec2 Turn(Vec2 v) const { return {v.x * right.x - v.y * right.y, v.x * right.y + v.y * right.x}; }
    Vec2 TurnBack(Vec2 v) const { return {v.x * right.x + v.y * right.y, v.y * right.x - v.x * right.y}; }
    bool Mirrored() const { return (scale.x < 0) != (scale.y < 0); }
  };
  Pose DrawnPose() const;
  Vec3 DrawnPosition() const { return DrawnPose().position; }
  void SetDrawnPosition(Vec2 position) { SetPosition(position + Vec2(Position() - DrawnPosition())); }  // to follow it

 private:
  friend class SceneState;  // runs the objects
  friend class TreeCopy;
  friend class Template;
  friend const std::vector<PhysicsPart*>& SceneLink::PhysicsParts(const Object*);
  friend void SceneLink::PlaceFromPhysics(Object*, Vec2, float);
  friend void SceneLink::CameFrom(Object*, Vec2, float);
  friend int PlaceInHierarchy(const Object&);  // these are for the other parts of the engine, see internal.h
  friend const std::vector<Object*>& ChildrenOf(const Object&);
  friend const std::vector<Component*>& ComponentsOf(const Object&);

  // Back to where it stood before a solve. It ends with the next one, or when somebody places the object anew.
  struct Way {
    unsigned solve = 0;  // none yet
    Vec2 back;           // in the world
    float turnBack = 0;
    Vec2 position;  // this and the rotation are local, as the solve left them
    float rotation = 0;
  };

  explicit Object(std::string name);
  const Pose& WorldPose() const {
    if (m_poseStale) UpdateWorldPose();
    return m_pose;
  }
  void UpdateWorldPose() const;
  Vec3 LocalFor(const Vec3& world) const;
  float LocalFor(float degrees) const;
  void PoseChanged(bool tellPhysics = true);
  Component* Attach(const ClassInfo& info);
  Component* AddComponent(const ClassInfo& info);

  // Owned here: also what was destroyed, until the end of the frame.
  std::vector<std::unique_ptr<Component>> m_owned;
  std::vector<Component*> m_components;
  std::vector<PhysicsPart*> m_physicsParts;  // those of the components that want to hear of writes
  Object* m_parent = nullptr;                // the scene's root is a hidden object
  std::vector<Object*> m_children;
  std::size_t m_slot = 0;  // among the scene's objects

  Vec3 m_position;
  float m_rotation = 0;
  Vec2 m_scale{1, 1};
  mutable Pose m_pose;
  mutable const Object* m_mover = nullptr;  // it or the nearest above that a solve has moved; as old as the pose
  Way m_way;
  mutable bool m_poseStale = true;  // then so are those of all descendants
  mutable bool m_poseTold = false;  // physics knows, also of all descendants, until somebody reads the pose

  bool m_active = true;
  bool m_activeHere = false;
  bool m_running = false;  // part of the scene, not of a template
  bool m_kept = false;
  std::uint8_t m_layer = 0;
  mutable int m_order = 0;
};
