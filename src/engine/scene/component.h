#pragma once
// The base of everything that sits on an object. Override the hooks you need (public, so that the
// registry sees them) and call the base class's hook first. A hook you don't override costs nothing.
#include <memory>
#include <stdexcept>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/app/task.h"
#include "engine/base/event.h"
#include "engine/base/ref.h"
#include "engine/scene/class_info.h"
#include "engine/scene/object.h"

class Collider;
struct Collision;
struct FirstCall;

class Component : public Tracked {
 public:
  Component();
  ~Component() override;

  Object* const object;  // already there in constructors

  // --- Life ---
  virtual void Created() {}    // once, when first active; the whole template is built and linked by then
  virtual void Enabled() {}    // with every activation
  virtual void Started() {}    // once, after all Created of the level, before the first Frame or contact
  virtual void Disabled() {}   // with every deactivation, and before Destroyed
  virtual void Destroyed() {}  // at the end of the frame of the destroy call
  // Inside the call that deactivates or destroys it, before anything below is touched: give back here what the object
  // holds but doesn't own, such as a ball that rides on it. Not when the whole scene goes.
  virtual void Leaving() {}

  // --- Every frame, every physics step; not while the component is switched off ---
  virtual void PhysicsStep() {}
  virtual void Frame() {}
  virtual void LateFrame() {}  // after tweens, animations and tasks

  // --- Contacts of the colliders on this object ---
  virtual void AreaEntered(Collider* other) {}
  virtual void AreaStayed(Collider* other) {}
  virtual void AreaLeft(Collider* other) {}
  virtual void CollisionBegan(const Collision& collision) {}
  virtual void CollisionStayed(const Collision& collision) {}
  virtual void CollisionEnded(const Collision& collision) {}

  // --- Pointer on this object's own collider or interface rectangle ---
  virtual void PointerDown() {}
  virtual void PointerUp() {}
  virtual void PointerIn() {}
  virtual void PointerOut() {}
  virtual void Tapped() {}

  // --- The tree, for components that arrange objects; inactive ones hear these too, even before Created ---
  virtual void Attached(Keep keep) {}  // its object came to another parent, or was just built under one
  virtual void ChildrenChanged() {}    // one came, left, was reordered, or changed its own active flag

  // --- World around ---
  virtual void Seen() {}    // the first camera sees it
  virtual void Unseen() {}  // no camera does any more
  virtual void AppPaused(bool paused) {}
  virtual void AppQuit() {}

  // Switched off alone, a component loses its frame and step hooks but hears contacts and messages.
  bool SwitchedOn() const { return m_on; }
  void SwitchOn(bool on);
  bool ActiveAndOn() const { return SwitchedOn() && object->ActiveInHierarchy(); }

  template <class T>
  T* Get() const {
    return object->Get<T>();
  }

  // Runs a task at once up to its first wait. By default it ends when the object is deactivated.
  TaskHandle Run(Task task, Until until = Until::Deactivated);
  void StopTasks();  // all tasks of this component

  const ClassInfo& Class() const { return *m_class; }
  std::uint64_t Serial() const { return m_serial; }  // in order of creation

 private:
  friend class Object;
  friend class SceneState;
  friend class TreeCopy;
  friend class Template;
  friend void detail::Remember(Component*, const std::shared_ptr<detail::Subscriptions>&);

  void DropSubscriptions(bool onlyWhileEnabled);

  struct Birth {
    Object* object;
    const ClassInfo* info;
  };
  static inline Birth s_birth;  // what the next constructor takes up

  bool Awake() const { return m_enabled && m_started && m_on && !Doomed(); }

  const ClassInfo* const m_class;
  const std::uint64_t m_serial;
  std::vector<std::weak_ptr<detail::Subscriptions>> m_subscriptions;
  std::unique_ptr<std::vector<FirstCall>> m_firstCalls;  // named by the template, run once after Created
  std::uint8_t m_listed = 0;                             // in which of the scene's hook lists it stands
  bool m_on = true;
  bool m_ranTasks = false;  // spares all others the search for theirs
  bool m_created = false, m_enabled = false, m_started = false, m_startPending = false;
  bool m_leaving = false;  // its hook of that name runs
};

// --- Look-ups on an object ---

// The component as a T, or none. T may also be an interface that isn't a component itself.
template <class T>
T* As(Component* component) {
  if constexpr (std::is_same_v<T, Component>) {
    return component;
  } else {
    if constexpr (std::is_base_of_v<Component, T>) {
      const ClassInfo& wanted = ClassOf<T>();
      if (wanted.Registered())
        return component && component->Class().IsA(wanted) ? static_cast<T*>(component) : nullptr;
    }
    return dynamic_cast<T*>(component);
  }
}

template <class T>
T* Object::Get() const {
  for (Component* component : m_components)
    if (T* found = As<T>(component)) return found;
  return nullptr;
}

template <class T>
std::vector<T*> Object::GetAll() const {
  std::vector<T*> all;
  for (Component* component : m_components)
    if (T* found = As<T>(component)) all.push_back(found);
  return all;
}

template <class T>
T* Object::GetInParents() const {
  for (const Object* object = this; object; object = object->Parent())
    if (T* found = object->Get<T>()) return found;
  return nullptr;
}

template <class T>
T* Object::GetInChildren(bool inactiveToo) const {
  if (!inactiveToo && !m_activeHere) return nullptr;
  if (T* found = Get<T>()) return found;
  for (const Object* child : m_children)
    if (T* found = child->GetInChildren<T>(inactiveToo)) return found;
  return nullptr;
}

template <class T>
std::vector<T*> Object::GetAllInChildren(bool inactiveToo) const {
  if (!inactiveToo && !m_activeHere) return {};
  std::vector<T*> all = GetAll<T>();
  for (const Object* child : m_children) {
    auto below = child->GetAllInChildren<T>(inactiveToo);
    all.insert(all.end(), below.begin(), below.end());
  }
  return all;
}

template <class T>
T* Object::Add() {
  if (!ClassOf<T>().make) throw std::logic_error(std::string(typeid(T).name()) + " has no COMPONENT entry");
  return static_cast<T*>(AddComponent(ClassOf<T>()));
}
