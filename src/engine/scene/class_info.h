#pragma once
// What the registry knows of each component class.
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Component;
class Field;
struct Method;

// The hooks of Component, as bits: a class that doesn't override one is never asked.
enum class Hook : std::uint32_t {
  PhysicsStep = 1 << 0,
  Frame = 1 << 1,
  LateFrame = 1 << 2,
  AreaEntered = 1 << 3,
  AreaStayed = 1 << 4,
  AreaLeft = 1 << 5,
  CollisionBegan = 1 << 6,
  CollisionStayed = 1 << 7,
  CollisionEnded = 1 << 8,
  PointerDown = 1 << 9,
  PointerUp = 1 << 10,
  PointerIn = 1 << 11,
  PointerOut = 1 << 12,
  Tapped = 1 << 13,
  Seen = 1 << 14,
  Unseen = 1 << 15,
  AppPaused = 1 << 16,
  AppQuit = 1 << 17,
  Attached = 1 << 18,
  ChildrenChanged = 1 << 19,
  Leaving = 1 << 20,
};

class ClassInfo {
 public:
  ClassInfo();
  ~ClassInfo();
  ClassInfo(const ClassInfo&) = delete;

  std::string_view name;  // empty until the class is registered
  const ClassInfo* base = nullptr;
  std::unique_ptr<Component> (*make)() = nullptr;  // none for abstract classes
  std::uint32_t hooks = 0;
  std::vector<std::unique_ptr<Field>> fields;  // its own; the base class has the others
  std::vector<Method> methods;

  bool Registered() const { return !name.empty(); }
  bool Has(Hook hook) const { return hooks & static_cast<std::uint32_t>(hook); }
  bool IsA(const ClassInfo& other) const {
    for (const ClassInfo* info = this; info; info = info->base)
      if (info == &other) return true;
    return false;
  }
  const Field* FindField(std::string_view field) const;  // base classes too
  const Method* FindMethod(std::string_view method) const;

  // The running components of exactly this class, in order of creation.
  mutable std::vector<Component*> instances;
};

// One record per class, there from the first use on; COMPONENT fills it.
template <class T>
ClassInfo& ClassOf() {
  static ClassInfo info;
  return info;
}
