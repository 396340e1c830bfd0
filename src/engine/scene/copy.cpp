/*
 * Copies a tree in two passes. The first builds the objects and components, copies their values
 * and notes each pair of objects in Twins; references still point to the originals then. The
 * second turns those references to the copies, which has to wait until the whole tree is there,
 * since a reference may lead to an object copied later.
 */
#include "engine/scene/copy.h"

#include "engine/scene/field.h"
#include "engine/scene/first_call.h"
#include "engine/scene/links.h"
#include "engine/scene/state.h"

namespace {
template <class Visit>
void EachField(const ClassInfo& info, const Visit& visit) {
  for (const ClassInfo* each = &info; each; each = each->base)
    for (const auto& field : each->fields) visit(*field);
}

void CopyFields(Component& from, Component& to) {
  EachField(from.Class(), [&](const Field& field) {
    // The calls are nested because a property lends a temporary that lives only until its Look
    // returns. Change then passes the copied value to the setter.
    field.Look(from, [&](void* value) { field.Change(to, [&](void* copied) { field.kind.copy(value, copied); }); });
  });
}

void RelinkFields(Component& component, const Twins& twins) {
  EachField(component.Class(), [&](const Field& field) {
    if (field.kind.relink) field.Change(component, [&](void* value) { field.kind.relink(value, twins); });
  });
}
}  // namespace

ObjectTree TreeCopy::Of(const Object& original) {
  ObjectTree tree;
  Twins twins;
  auto copyObject = [&](auto& self, const Object& from, Object* parent) -> void {
    tree.push_back(SceneState::MakeObject(from.name));
    Object& to = *tree.back();
    twins.Add(from, to);
    if (parent) SceneState::Append(*parent, to);
    to.tag = from.tag;
    to.m_layer = from.m_layer;
    to.m_active = from.m_active;
    to.m_position = from.m_position;
    to.m_rotation = from.m_rotation;
    to.m_scale = from.m_scale;
    for (Component* component : from.m_components) {
      // Attached in the original's order, because Twins::Of finds a component's copy by its index.
      Component& copy = *to.Attach(component->Class());
      copy.m_on = component->m_on;
      if (component->m_firstCalls)
        copy.m_firstCalls = std::make_unique<std::vector<FirstCall>>(*component->m_firstCalls);
      CopyFields(*component, copy);
    }
    for (const Object* child : from.m_children) self(self, *child, &to);
  };
  copyObject(copyObject, original, nullptr);

  for (const auto& object : tree)
    for (Component* component : object->m_components) {
      RelinkFields(*component, twins);
      if (!component->m_firstCalls) continue;
      // These arguments aren't fields, so RelinkFields doesn't reach them.
      for (FirstCall& call : *component->m_firstCalls) Relink(call.argument, twins);
    }
  return tree;
}
