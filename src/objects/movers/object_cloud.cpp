/*
 * Keeps a list of what weighs on the cloud, fed by the area on its top, and answers Loaded from
 * it. Each report of something heavy also disturbs the cloud.
 */
#include "objects/movers/object_cloud.h"

#include "core/is_hero.h"
#include "play/hero/ball_movement.h"

COMPONENT(ObjectCloud, VanishingCloud) {}
COMPONENT(ObjectCloudTop, Component) { FIELDS(cloud); }

namespace {
// What jumps through it from below doesn't.
bool Weighs(const Object* go) {
  // Other than the hero, only tagged boxes with a body count.
  if (!IsHero(go)) return go->tag == "object-box" && go->Get<Body>();
  auto* ball = go->Get<BallMovement>();
  return ball && (ball->isGrounded() || ball->isFalling());
}
}  // namespace

void ObjectCloud::TriggerStay(Object* go) {
  if (!Weighs(go)) return;
  // Stay reports repeat for the same object, so it is added just once and one exit removes it.
  if (std::find(m_objects.begin(), m_objects.end(), go) == m_objects.end()) m_objects.push_back(go);
  Disturb();
}

void ObjectCloud::TriggerExit(Object* go) { std::erase(m_objects, go); }

bool ObjectCloud::Loaded() const {
  // Entries that have become null no longer load the cloud.
  return std::any_of(m_objects.begin(), m_objects.end(), [](const Ref<Object>& go) { return go != nullptr; });
}
