/*
 * Runs a heavy head through a cycle: wait, drop, slam, wait, rise. A hero in the zone or the right
 * key starts it, and m_stop is true only while the head rests above, so nothing can start a second
 * cycle during the first. The callbacks of one tween, played forwards and backwards, lead from
 * step to step.
 */
#include "objects/hazards/object_mace.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "objects/hazards/strike.h"

COMPONENT(ObjectMace, Component) {
  FIELDS(m_timeWaitStart, m_timeMove, m_timeWaitEnd, m_triggerKey, m_ease, m_body, m_line, m_layer, m_audioOpen,
         m_audioActive, m_alwaysShake);
}
COMPONENT(ObjectMaceChild, Component) { FIELDS(m_parent, m_damage); }

namespace {
constexpr float kChainAbove = 2;  // of the resting head
constexpr Shake kTremble{{0.15f, 0}};
constexpr float kTrembleTime = 0.1f;
}  // namespace

void ObjectMace::Started() {
  auto* zone = Get<BoxCollider>();
  m_range = zone->Size().x;
  m_startPos = m_body->Position();
  // The chain's upper edge, which Stretch keeps in place while the chain grows.
  m_chainTop = m_line->object->LocalPosition().y + m_line->size.y / 2;
  if (!m_triggerKey.empty()) {
    // Only the key may start it now; the zone's width still serves as the range of its sounds.
    zone->SwitchOn(false);
    GameController::triggerEvent.Listen(this, &ObjectMace::OnTrigger);
  }
  auto* push = m_body->Get<PointPush>();
  if (push && m_alwaysShake) push->strength = 0;
  auto* head = m_body->Get<BoxCollider>();
  auto ground = Raycast(head->WorldBounds().center, -m_body->Up(), kEndlessRay, m_layer);
  if (!ground) return;  // nowhere to drop to: it never starts
  // The head's middle stops half its height above the ground: a head 2 tall ends 1 above it.
  m_endPos = ground->point + m_body->Up() * (head->Size().y / 2);
  m_stop = true;
}

void ObjectMace::AreaEntered(Collider* other) {
  if (!IsHero(other)) return;
  m_shake = true;
  if (m_stop) Warn();
}

void ObjectMace::AreaLeft(Collider* other) {
  if (IsHero(other)) m_shake = false;
}

void ObjectMace::OnTrigger(std::string key, bool state, Object*) {
  if (key != m_triggerKey || !state || !m_stop) return;
  m_shake = true;
  // A key drops the head at once, without the wait of WaitStart.
  m_stop = false;
  Move();
}

Task ObjectMace::WaitStart() {
  m_stop = false;
  if (m_alwaysShake) m_hShakeTween = ShakePosition(object, kTrembleTime, kTremble).Loops(kEndless);
  co_await Seconds(m_timeWaitStart);
  m_hShakeTween.Kill();
  Move();
  Rattle();
}

void ObjectMace::Move() {
  ++m_drops;
  // The tween is built at the first drop and replayed later, so its callbacks are attached just
  // once.
  if (m_tween) return m_tween.PlayForwards();
  m_tween = Drop().Kept().OnRewound([this] { Risen(); });
}

Tween ObjectMace::Drop() {
  return MoveTo(m_body, m_endPos, m_timeMove).Ease(m_ease).OnStep([this] { Stretch(); }).OnComplete([this] { Slam(); });
}

void ObjectMace::Stretch() {
  // At rest the chain is 2 long. With the head 3 down it is 5 long, and its middle is 1.5 lower
  // than at rest.
  m_line->size.y = Distance(m_body->Position(), m_startPos) + kChainAbove;
  m_line->object->SetLocalPosition(Vec2{m_line->object->LocalPosition().x, m_chainTop - m_line->size.y / 2});
}

void ObjectMace::Slam() {
  if (m_shake || m_alwaysShake) GameController::ShakeCamera();
  m_sound.Release();
  SoundManager::PlaySound3D(object->id, m_audioActive, m_range, false, m_body->Position());
  Run(WaitEnd(), Until::Destroyed);
}

Task ObjectMace::WaitEnd() {
  // The head stays down and m_stop stays false, so it can't start again.
  if (m_timeWaitEnd < 0) co_return;
  co_await Seconds(m_timeWaitEnd);
  Rattle();
  m_tween.PlayBackwards();
}

void ObjectMace::Risen() {
  m_sound.Release();
  // A hero still in the zone starts the next cycle at once. After a key m_shake stays set, so it
  // mustn't count here.
  if (m_shake && m_triggerKey.empty())
    Warn();
  else
    m_stop = true;
}

void ObjectMace::Rattle() {
  if (!m_sound) m_sound = SoundManager::PlaySound3D(object->id, m_audioOpen, m_range, true, object->Position());
}

void ObjectMaceChild::AreaEntered(Collider* other) { Strike(other, m_damage); }
