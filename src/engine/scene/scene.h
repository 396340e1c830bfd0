#pragma once
// The running scene: making, finding and destroying objects.
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/app/task.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

class Template;  // a parsed object file, see template.h
using TemplateRef = std::shared_ptr<const Template>;

// --- Making. Created and Enabled have run on all active components before these return. ---
Object* NewObject(std::string name, Object* parent = nullptr);
Object* Instantiate(const TemplateRef& from, Object* parent = nullptr);
Object* Instantiate(const TemplateRef& from, const Vec3& position, Object* parent = nullptr);  // world position
Object* Copy(const Object* original, Object* parent = nullptr);  // deep; inner references follow the copy
template <class T>
T* Copy(const T* component, Object* parent = nullptr) {
  return Copy(component->object, parent)->template Get<T>();
}

// Delivered in a later frame, in order. Cancelling leaves no object behind.
Answer<std::vector<Object*>> InstantiateLater(const TemplateRef& from, int count = 1, Object* parent = nullptr);

// --- Destroying: the memory stays to the end of the frame; contacts, messages and look-ups end now. ---
void Destroy(Object* object);
void Destroy(Object* object, float delay);  // game time; fully alive until then
void Destroy(Component* component);
void KeepAcrossScenes(Object* object);  // survives ReplaceScene
void ReplaceScene(const TemplateRef& next);
bool LevelIsLeaving(const Object* object);  // its parent goes too: no replacement is wanted

// --- Finding: active objects only, in order of creation. ---
template <class T>
T* FindFirst();
template <class T>
std::vector<T*> FindAll();  // derived classes too; also those whose Started is still to come
Object* FindTagged(std::string_view tag);
std::vector<Object*> FindAllTagged(std::string_view tag);
Object* FindObject(std::string_view name);

// --- How finding by class works ---

std::vector<Component*> FindComponents(const ClassInfo& info);

template <class T>
std::vector<T*> FindAll() {
  constexpr bool isComponent = std::is_base_of_v<Component, T>;
  std::vector<T*> all;
  for (Component* component : FindComponents(isComponent ? ClassOf<T>() : ClassOf<Component>()))
    if (T* found = As<T>(component)) all.push_back(found);
  return all;
}

template <class T>
T* FindFirst() {
  auto all = FindAll<T>();
  return all.empty() ? nullptr : all.front();
}
