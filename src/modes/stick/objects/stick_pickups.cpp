/*
 * Ties the shared pickups to the stick fighter. Keys take their place in the queue from the
 * collect event, coins and their spawner find their target through FindFighter, and the potion
 * pays into the fighter's hit points.
 */
#include "modes/stick/objects/stick_pickups.h"

#include "core/st_game_controller.h"

COMPONENT(STObjectStar, Component) {
  FIELDS(m_text, m_audio);
  METHODS(DoTrigger);
}
COMPONENT(STObjectKey, ObjectFollowable) { FIELDS(m_key, m_effect, m_audio, m_smoothTime, m_lightEff); }
COMPONENT(STObjectCoinPhysics, CoinReward) {}
COMPONENT(STObjectCoinPhysicsSpawner, CoinBurst) {
  FIELDS(m_key, m_maxDrop);
  METHODS(UpdateKey);
}
COMPONENT(STObjectHealPotion, Component) {
  FIELDS(m_healthPoints, m_audioCollect);
  METHODS(OnTrigger);
}

namespace {
Object* FindFighter() {
  auto* fighter = StickHero::Find();
  return fighter ? fighter->object : nullptr;
}
}  // namespace

void STObjectKey::Created() {
  KeyOf::Created();
  followableObjectCollectEvent.Listen(this, &STObjectKey::OnFollowableObjectCollected);
}

void STObjectKey::OnFollowableObjectCollected(Object* collectedObject) {
  int place = ++*followableObjectsCollectedCount;
  // The place is fixed at the key's first collection. KeyOf uses it for distance and delay: index
  // 2 trails two units behind, with a smooth time of 3 * 2 = 6.
  if (collectedObject == object && !std::exchange(collected, true)) index = place;
}

Object* STObjectCoinPhysics::FindPlayer() const { return FindFighter(); }
Object* STObjectCoinPhysicsSpawner::FindPlayer() const { return FindFighter(); }

void STObjectCoinPhysicsSpawner::Created() {
  m_collider->SwitchOn(false);
  GameController::triggerEvent.Listen(this, &STObjectCoinPhysicsSpawner::OnTrigger);
}

void STObjectCoinPhysicsSpawner::OnTrigger(std::string key, bool toActive, Object*) {
  // With m_maxDrop 1, the first matching call raises the counter to 1 and the next one returns
  // here.
  if (key != m_key || !toActive || m_dropCounter >= m_maxDrop) return;
  ++m_dropCounter;
  m_collider->SwitchOn(true);
  Spray();
}

void STObjectHealPotion::OnTrigger(Collider* other) {
  // The flag is set last, so a touch by anything else doesn't use up the potion.
  if (!IsHero(other) || STGameModel::m_hp <= 0 || std::exchange(m_stop, true)) return;  // the dead don't drink
  SoundManager::PlaySound(object->id, m_audioCollect);
  STGameController::UpdatePlayerHp(m_healthPoints);
  Destroy(object);
}
