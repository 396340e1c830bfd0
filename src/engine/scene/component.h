#pragma once
// The base of everything that sits on an object. Override the hooks you need (public, so that the
// registry sees them) and call the base class's hook first. A hook you don't override costs nothing.
#include <vector>

#include "engine/app/task.h"
#include "engine/base/event.h"
#include "engine/base/ref.h"
#include "engine/scene/object.h"

class Collider;
struct Collision;

class Component : public Tracked {
 public:
  Object* const object = nullptr;  // set before any hook runs, never changes

  // --- Life ---
  virtual void Created() {}    // once, when first active; the whole template is built and linked by then
  virtual void Enabled() {}    // with every activation
  virtual void Started() {}    // once, after all Created of the level, before the first Frame or contact
  virtual void Disabled() {}   // with every deactivation, and before Destroyed
  virtual void Destroyed() {}  // at the end of the frame of the destroy call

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
  bool SwitchedOn() const;
  void SwitchOn(bool on);
  bool ActiveAndOn() const { return SwitchedOn() && object->ActiveInHierarchy(); }

  template <class T>
  T* Get() const {
    return object->Get<T>();
  }

  // Runs a task at once up to its first wait. By default it ends when the object is deactivated.
  TaskHandle Run(Task task, Until until = Until::Deactivated);
  void StopTasks();  // all tasks of this component
};
