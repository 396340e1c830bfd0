/*
 * Pickups that act once on a touch and then destroy themselves. For the bursting ones the base's
 * AreaEntered drives everything: it calls the subclass's Collect first, while the object and its
 * position are still there, then plays the sound, leaves the explosion under the parent and
 * destroys the object. The egg goes its own way, with no hero test and a quest component on its
 * own object.
 */
#include "objects/pickups/object_collectibles.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/sound_manager.h"
#include "play/quests/quest_list.h"

COMPONENT(BurstingPickup, Component) { FIELDS(m_explodeEff, m_audio); }
COMPONENT(ObjectEventCurrency, BurstingPickup) {}
COMPONENT(ObjectLuckySpinToken, BurstingPickup) {}
COMPONENT(ObjectAdsTokenIngame, BurstingPickup) {}
COMPONENT(ObjectPuzzleCrown, BurstingPickup) {}
COMPONENT(ObjectDragonEgg, Component) {}

void BurstingPickup::AreaEntered(Collider* other) {
  // The flag is set only after the hero test has passed, so another collider can't use the pickup
  // up, and a second contact collects nothing.
  if (!IsHero(other) || std::exchange(m_collected, true)) return;
  Collect();
  SoundManager::PlaySound(object->id, m_audio);
  Instantiate(m_explodeEff.Shared(), object->Position(), object->Parent());
  Destroy(object);
}

void ObjectEventCurrency::Started() {
  if (RemoteConfig::runningEvent.empty()) Destroy(object);
}

void ObjectEventCurrency::Collect() { GameController::UpdateEventCurrency(1, object->Position()); }

void ObjectLuckySpinToken::Collect() {
  // Without a level result only this mark is left out; the spin is still added.
  if (MainModel::levelResult) MainModel::levelResult->hasFreeSpin = true;
  MainModel::UpdateSpin(1);
  GameController::UpdateLuckySpinToken(object->Position());
}

void ObjectAdsTokenIngame::Collect() { GameController::UpdateAdsToken(1, object->Position()); }

void ObjectPuzzleCrown::Collect() { GameController::CollectPuzzleObject(); }

void ObjectDragonEgg::AreaEntered(Collider*) {
  if (std::exchange(m_claimed, true)) return;
  if (auto* quest = Get<QuestCompletion>()) quest->CompleteObjective();
  Destroy(object);
}
