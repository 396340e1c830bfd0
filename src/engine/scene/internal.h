#pragma once
// What the other parts of the engine need from the scene, and game code doesn't. For physics see physics/link.h.
#include <exception>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

// --- Looking at objects (drawing) ---
int PlaceInHierarchy(const Object& object);                    // parents before children, siblings in order
const std::vector<Object*>& ChildrenOf(const Object& object);  // without the copy that Children() makes
const std::vector<Component*>& ComponentsOf(const Object& object);

// --- Calling hooks ---
std::vector<const ClassInfo*> AllClasses();

void LogFailure(const Component& component, std::string_view hook, const std::exception& failure);

// What a hook throws is logged with the component's name, and the frame goes on.
template <class F>
void RunGuarded(Component& component, std::string_view hook, F&& call) {
  try {
    call(component);
  } catch (const std::exception& failure) {
    LogFailure(component, hook, failure);
  }
}

// For the hooks that inactive objects hear too.
template <class F>
void TellArrangers(Object& object, Hook hook, std::string_view name, F&& call) {
  for (Component* component : object.Components())
    if (component->Class().Has(hook)) RunGuarded(*component, name, call);
}

// Calls the hook on all components of an active object that override it:
//   Tell(object, Hook::AreaEntered, "AreaEntered", [&](Component& c) { c.AreaEntered(other); });
template <class F>
void Tell(Object& object, Hook hook, std::string_view name, F&& call) {
  if (object.Doomed() || !object.ActiveInHierarchy()) return;
  for (Component* component : object.Components())
    if (component->Class().Has(hook) && !component->Doomed()) RunGuarded(*component, name, call);
}
