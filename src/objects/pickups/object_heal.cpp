/*
 * The orb rises 2 units in 2 seconds; only then does it get a target, which Frame draws it to
 * until a hero's touch heals and destroys it.
 */
#include "objects/pickups/object_heal.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjectHeal, Component) {}

namespace {
constexpr float kRise = 2, kRiseTime = 2;
constexpr float kHomingShare = 0.1f;  // of the way, per frame
}  // namespace

void ObjectHeal::Init(int value, Object* target) {
  m_healValue = value;
  MoveYTo(object, object->Position().y + kRise, kRiseTime).OnComplete([this, ball = Ref<Object>(target)] {
    if (auto* box = Get<BoxCollider>()) box->SwitchOn(true);
    m_target = ball;
  });
}

void ObjectHeal::Frame() {
  // From 10 units away it moves 1, then 0.9, and so on, slower as it nears; the touch ends the
  // flight, not the arrival.
  if (m_target) object->SetPosition(object->Position() + (m_target->Position() - object->Position()) * kHomingShare);
}

void ObjectHeal::AreaEntered(Collider* other) {
  if (!IsHero(other)) return;
  GameController::UpdateHealth(m_healValue);
  Destroy(object);
}
