/*
 * Sends a saw back and forth along its path without end after a first delay, while the child areas
 * hurt what enters them.
 */
#include "objects/movers/object_saw.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "objects/movers/strike.h"

COMPONENT(ObjectSaw, Component) { FIELDS(m_path, m_moveTime, m_healthReduce, m_saw, m_firstDelay); }
COMPONENT(ObjectSawChild, Component) { FIELDS(m_object); }

void ObjectSaw::Started() { Run(IMove()); }

Task ObjectSaw::IMove() {
  co_await Seconds(m_firstDelay);
  if (m_path.empty() || !m_saw) co_return;
  m_saw->SetPosition(m_path.front());
  FollowPath(m_saw, m_path, m_moveTime).Ease(Ease::Linear).Loops(kEndless, Loop::Yoyo);
}

void ObjectSawChild::AreaEntered(Collider* other) {
  // A carried thing costs a flat 1, whatever m_healthReduce says. The rest goes to Strike with the
  // saw's own amount.
  if (IsHero(other->object->Parent()) && !IsHero(other))
    GameController::UpdateHealth(-1);  // something that the ball carries
  else
    Strike(other, m_object ? m_object->m_healthReduce : 1);
}
