// Places in the hierarchy, counted again only after it changed.
#include "engine/scene/state.h"

namespace {
// They differ at the start, so the first call of PlaceInHierarchy counts.
unsigned s_version = 1, s_countedVersion = 0;

template <class Visit>
void VisitInOrder(const Object& object, const Visit& visit) {
  visit(object);
  for (const Object* child : ChildrenOf(object)) VisitInOrder(*child, visit);
}
}  // namespace

void NoteNewOrder() { ++s_version; }

int PlaceInHierarchy(const Object& object) {
  if (s_countedVersion != s_version) {
    s_countedVersion = s_version;
    int next = 0;
    // Parents come before their children: the root gets 0, its first child 1, that child's own
    // child 2 and the root's second child 3.
    VisitInOrder(SceneState::Get().Root(), [&](const Object& each) { each.m_order = next++; });
  }
  return object.m_order;
}

const std::vector<Object*>& ChildrenOf(const Object& object) { return object.m_children; }
const std::vector<Component*>& ComponentsOf(const Object& object) { return object.m_components; }
