/*
 * Registers the pickups and fits them to two heroes, mainly by choosing whom each one goes to. The
 * lookups go through RedBlueHero::Find and give null when that hero is absent.
 */
#include "modes/redblue/object_pickups_red_blue.h"

COMPONENT(ObjectStarRedBlue, Component) {
  FIELDS(m_text, m_audio);
  METHODS(DoTrigger);
}
COMPONENT(ObjectKeyRedBlue, ObjectFollowable) { FIELDS(m_key, m_effect, m_audio, m_smoothTime, m_lightEff); }
COMPONENT(ObjectCoinPhysicsRedBlue, CoinReward) {}
COMPONENT(ObjectCoinPhysicsSpawnerRedBlue, KeyedCoins) {}
COMPONENT(ObjectZazErorRedBlue, GrowthPickup) {}

namespace {
Object* FindHero(PlayerType type) {
  auto* hero = RedBlueHero::Find(type);
  return hero ? hero->object : nullptr;
}
}  // namespace

void ObjectKeyRedBlue::Created() {
  KeyOf::Created();
  GameController::changePlayerEvent.Listen(this, &ObjectKeyRedBlue::OnPlayerChanged);
}

void ObjectKeyRedBlue::OnPlayerChanged(PlayerType, Object* playerObject) {
  auto* hero = playerObject ? playerObject->Get<RedBlueHero::Movement>() : nullptr;
  // An empty m_target means nobody has taken the key, so a change of control must not make it
  // follow anyone. The old hero drops it before the new one takes it, so it is not left in both
  // trails.
  if (!m_target || !hero || m_target == hero) return;
  m_target->RemoveFollowingObject(this);
  Follow(hero);
}

Object* ObjectCoinPhysicsRedBlue::FindPlayer() const { return FindHero(PlayerType::Red); }
Object* ObjectCoinPhysicsSpawnerRedBlue::FindPlayer() const { return FindHero(PlayerType::Red); }

Object* ObjectZazErorRedBlue::FindTarget() const {
  auto* red = RedBlueHero::Find(PlayerType::Red);
  return red && red->hitZazErorAds ? red->object : FindHero(PlayerType::Blue);
}

void ObjectZazErorRedBlue::GrowHero() {
  GameController::EatZazErorObjectRedBlue(duration, keyTrigger, secondKeyTrigger, hasAds, collector);
}
