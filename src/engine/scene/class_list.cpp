/*
 * Lists the registered classes as text, each with its base, its own fields and its methods.
 * Defaults are read from a real component, made on an inactive object and destroyed right after;
 * an abstract class gets bare field names.
 */
#include "engine/scene/class_list.h"

#include "engine/scene/field.h"
#include "engine/scene/internal.h"
#include "engine/scene/registry.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"

namespace {

// An inactive one runs none of its hooks.
Component* MakeAsleep(const ClassInfo& info) {
  auto json = fmt::format(R"({{"active": false, "components": [{{"class": "{}"}}]}})", info.name);
  return Instantiate(Template::Parse(json, "class list"))->Components().front();
}

std::string Defaults(const ClassInfo& info) {
  Component* fresh = MakeAsleep(info);
  // A field that refers to an object or component is written as a path, and PathOf throws for one
  // without a scope.
  LinkScope scope(*fresh->object);
  std::string lines;
  for (const auto& field : info.fields)
    field->Look(*fresh,
                [&](void* value) { lines += fmt::format("  {}: {}\n", field->name, field->kind.write(value).dump()); });
  Destroy(fresh->object);
  return lines;
}

}  // namespace

std::string ListClasses() {
  std::string list;
  for (const ClassInfo* info : AllClasses()) {
    // An unregistered base has an empty name, so "Component" is printed for it.
    list += fmt::format("{} : {}\n", info->name, info->base->Registered() ? info->base->name : "Component");
    if (info->make) list += Defaults(*info);
    if (!info->make)  // abstract: nothing to read the defaults from
      for (const auto& field : info->fields) list += fmt::format("  {}\n", field->name);
    for (const Method& method : info->methods) list += fmt::format("  {}()\n", method.name);
  }
  return list;
}
