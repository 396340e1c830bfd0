/*
 * Runs a blade forth and back along a path after a first delay, and hurts what touches it.
 */
#include "objects/hazards/object_saw.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "objects/hazards/strike.h"

COMPONENT(RunningSaw, Component) { FIELDS(m_path, m_moveTime, m_saw, m_firstDelay); }
COMPONENT(ObjectSaw, RunningSaw) { FIELDS(m_healthReduce); }
COMPONENT(ObjectSawChild, Component) { FIELDS(m_object); }

void RunningSaw::Started() { Run(IMove()); }

Task RunningSaw::IMove() {
  co_await Seconds(m_firstDelay);
  if (m_path.empty() || !m_saw) co_return;
  m_saw->SetPosition(m_path.front());
  FollowPath(m_saw, m_path, m_moveTime).Ease(Ease::Linear).Loops(kEndless, Loop::Yoyo);
}

void ObjectSawChild::AreaEntered(Collider* other) {
  // The carried thing isn't a hero but its parent is. It costs 1 health, not the blade's full
  // m_healthReduce.
  if (IsHero(other->object->Parent()) && !IsHero(other))
    GameController::UpdateHealth(-1);  // something that the ball carries
  else
    Strike(other, m_object ? m_object->m_healthReduce : 1);
}
