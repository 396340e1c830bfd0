/*
 * Changes an object's layer, activity, place in the tree and components, and has SceneState carry
 * out what follows from it. Calls into SceneState can run hooks of components, and those may
 * change the tree again before the call returns. An object that is not running has no hooks called
 * from here.
 */
#include "engine/scene/object.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/base/log.h"
#include "engine/physics/link.h"
#include "engine/scene/state.h"

namespace {
int s_lastId = 0;
}  // namespace

Object::Object(std::string name) : id(++s_lastId), name(std::move(name)) {}
Object::~Object() = default;

void Object::SetLayer(int layer) {
  if (layer == m_layer) return;
  m_layer = static_cast<std::uint8_t>(std::clamp(layer, 0, 31));
  for (PhysicsPart* part : m_physicsParts) part->LayerWritten();
}

void Object::SetActive(bool active) {
  // The flag is stored even when the object is not running; SceneState::Start works out the
  // consequences once it joins the scene.
  if (std::exchange(m_active, active) == active || !m_running || Doomed()) return;
  SceneState::Get().UpdateActivity(*this);
  SceneState::TellChildrenChanged(*m_parent);
}

Object* Object::Parent() const { return m_parent == &SceneState::Get().Root() ? nullptr : m_parent; }

void Object::SetParent(Object* parent, Keep keep) {
  if (!m_running || Doomed()) return;
  // IsUnder counts the object itself, so it can't become its own parent either. A loop in the tree
  // would make the walk in IsUnder endless.
  if (parent && parent->IsUnder(this)) return LogWarning("{} can't be put below itself", name);
  Object& next = parent ? *parent : SceneState::Get().Root();
  if (&next == m_parent) return;

  // Copied before the links change, because afterwards WorldPose is worked out under the new
  // parent.
  Pose world = WorldPose();
  Object& former = *m_parent;
  std::erase(former.m_children, this);
  SceneState::Append(next, *this);
  if (keep == Keep::World) {
    const Pose& above = next.WorldPose();
    SetPosition(world.position);
    SetRotation(world.rotation);
    // The local scale is the world scale divided by the parent's: 6 under a parent of 2 gives 3. A
    // parent scale of 0 can't be divided by, so the world value is taken as it is.
    SetLocalScale({above.scale.x == 0 ? world.scale.x : world.scale.x / above.scale.x,
                   above.scale.y == 0 ? world.scale.y : world.scale.y / above.scale.y});
  }
  m_way = {};
  PoseChanged();
  SceneState::Get().ParentChanged(*this, former, keep);
}

bool Object::IsUnder(const Object* ancestor) const {
  for (const Object* object = this; object; object = object->m_parent)
    if (object == ancestor) return true;
  return false;
}

Object* Object::Child(int index) const {
  return index >= 0 && index < static_cast<int>(m_children.size()) ? m_children[static_cast<std::size_t>(index)]
                                                                   : nullptr;
}

Object* Object::Find(std::string_view path) const {
  auto slash = path.find('/');
  std::string_view first = path.substr(0, slash);
  for (Object* child : m_children) {
    if (child->name != first) continue;
    if (slash == std::string_view::npos) return child;
    // A child of the right name that lacks the rest of the path does not end the search, since a
    // later sibling may have the same name.
    if (Object* found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

int Object::SiblingIndex() const {
  if (!m_parent || Doomed()) return 0;
  const auto& siblings = m_parent->m_children;
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
  if (!m_parent || Doomed()) return;
  auto& siblings = m_parent->m_children;
  // Clamped while the object is still in the list: with three siblings SetLast gives 2, which is
  // the end of the two left after the erase.
  index = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  std::erase(siblings, this);
  siblings.insert(siblings.begin() + index, this);
  NoteNewOrder();
  SceneState::TellChildrenChanged(*m_parent);
}

void Object::SetLast() { SetSiblingIndex(std::numeric_limits<int>::max()); }

Component* Object::Attach(const ClassInfo& info) {
  // Written before make(), so that the object and the class are at hand while the component is
  // constructed.
  Component::s_birth = {this, &info};
  m_owned.push_back(info.make());
  m_components.push_back(m_owned.back().get());
  return m_components.back();
}

Component* Object::AddComponent(const ClassInfo& info) {
  Component* component = Attach(info);
  if (m_running) SceneState::Get().Register(*component);
  // On an inactive object Created and Enabled wait until UpdateActivity wakes it.
  if (m_activeHere && !Doomed()) SceneState::Get().Wake({component});
  return component;
}

Tag& Tag::operator=(std::string_view text) {
  // The former text is kept because TagChanged needs it to find the list that the object must
  // leave.
  std::string before = std::exchange(m_text, std::string(text));
  SceneState::Get().TagChanged(*m_object, before, m_text);
  return *this;
}
