/*
 * Finds component classes, fields and methods by name, and calls methods on components. AddClass
 * fills one map of classes, which FindClass and AllClasses read. Call does the work for a single
 * component; Send repeats it for the components of an object, and a BoundCall uses it with a
 * stored target and argument and logs a warning when the call is not taken.
 */
#include "engine/scene/registry.h"

#include <algorithm>
#include <map>

#include "engine/base/log.h"
#include "engine/scene/internal.h"

namespace {
// The keys are views, so the text of a class name must outlive the map.
std::map<std::string_view, const ClassInfo*>& Classes() {  // filled before main
  static std::map<std::string_view, const ClassInfo*> classes;
  return classes;
}
}  // namespace

ClassInfo::ClassInfo() = default;
ClassInfo::~ClassInfo() = default;

const Field* ClassInfo::FindField(std::string_view field) const {
  // Goes from the class towards its bases, so a field of the derived class hides one of the same
  // name further up.
  for (const ClassInfo* info = this; info; info = info->base)
    for (const auto& each : info->fields)
      if (each->name == field) return each.get();
  return nullptr;
}

const Method* ClassInfo::FindMethod(std::string_view method) const {
  for (const ClassInfo* info = this; info; info = info->base)
    for (const Method& each : info->methods)
      if (each.name == method) return &each;
  return nullptr;
}

void detail::AddClass(ClassInfo& info, std::string_view name) {
  info.name = name;
  // The class that came first keeps the name; the second is left out of the map and thus of
  // AllClasses.
  if (!Classes().emplace(name, &info).second) LogError("Two component classes are named {}", name);
}

const ClassInfo* FindClass(std::string_view name) {
  auto found = Classes().find(name);
  return found == Classes().end() ? nullptr : found->second;
}

std::vector<const ClassInfo*> AllClasses() {
  std::vector<const ClassInfo*> all;
  for (const auto& [name, info] : Classes()) all.push_back(info);
  return all;
}

bool Call(Component& target, std::string_view name, const Value& argument) {
  const Method* method = target.Class().FindMethod(name);
  if (!method || target.Doomed()) return false;
  bool taken = false;
  // Set only once invoke has returned, so it is still false after a method that threw.
  RunGuarded(target, name, [&](Component& component) { taken = method->invoke(component, argument); });
  return taken;
}

bool Send(Object* target, std::string_view method, const Value& argument) {
  if (!target || target->Doomed() || !target->ActiveInHierarchy()) return false;
  bool taken = false;
  // Components() gives a copy, so a method may add or destroy components during the loop, and Call
  // passes over the destroyed ones. The |= evaluates Call for each component, even after one has
  // taken the message.
  for (Component* component : target->Components()) taken |= Call(*component, method, argument);
  return taken;
}

void BoundCall::operator()() const {
  if (!target)
    LogWarning("{} was to be called on nothing", method);
  else if (!Call(*target, method, argument))
    LogWarning("{} of {} takes no call of {}", target->Class().name, target->object->name, method);
}

void CallAll(const BoundCalls& calls) {
  for (const BoundCall& call : BoundCalls(calls)) call();  // a call may change the list
}

void LogFailure(const Component& component, std::string_view hook, const std::exception& failure) {
  LogError("{} of {}, {}: {}", component.Class().name, component.object->name, hook, failure.what());
}
