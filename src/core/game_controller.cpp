// Hub methods that change the model or the running level's records before they raise.
#include "core/game_controller.h"

#include "core/config/config_loader.h"
#include "core/level_types.h"
#include "core/main_model.h"
#include "core/save/player_pref_controller.h"
#include "services/analytics/tracking_manager.h"

// Whoever gives the controls back doesn't know who else still holds them.
void GameController::ActiveInput(bool active) {
  const bool held = MainModel::inCutscene || (MainModel::gameInfo && MainModel::gameInfo->bossEnters);
  // Taking the controls away goes through at once, but giving them back is dropped while a
  // cutscene runs or a boss enters. Whoever ends that hold must therefore ask again.
  if (!active || !held) activeInputEvent(active);
}

void GameController::ReleaseInput() {
  // During a cutscene only the first of these two calls gets through, so the controls then stay
  // off.
  ActiveInput(false);
  ActiveInput(true);
}

void GameController::UpdateCoin(int value) {
  MainModel::gameInfo->levelCoin += value;
  // Here and in the methods below the record changes first, so listeners that read it find the new
  // amount.
  updateLevelCoinEvent();
}

void GameController::UpdateEventCurrency(int value, Vec3 itemPos) {
  MainModel::UpdateEventCurrency(value);
  updateEventCurrencyEvent(itemPos);
}

void GameController::UpdateHeart(int heart, Vec3 itemPos) {
  MainModel::UpdateHeart(heart);
  updateHeartEvent(MainModel::totalHeart, itemPos);
}

void GameController::UpdateKeyTreasure(int value, Vec3 itemPos, int direction) {
  // The event carries the new total, not the change: two keys held and a value of 1 send 3.
  int keys = MainModel::gameInfo->treasureKeys += value;
  updateTreasureKeyEvent(keys, itemPos, direction);
}

void GameController::PickupKey(const std::string& key) {
  MainModel::gameInfo->AddKey(key);
  keyPickupEvent(std::ssize(MainModel::gameInfo->keys));
}

void GameController::RemoveKey(const std::string& key) {
  MainModel::gameInfo->RemoveKey(key);
  keyPickupEvent(std::ssize(MainModel::gameInfo->keys));
}

void GameController::ActiveKey(const std::string& key, Vec2 position) {
  // A key the player doesn't hold raises nothing.
  if (MainModel::gameInfo->HasKey(key)) keyActiveEvent(key, position);
}

void GameController::BuySkinIngame(const std::string& skin, Vec3 itemPos) {
  if (!MainModel::levelResult) return;  // the player is leaving
  MainModel::m_swapableSkin = skin;
  MainModel::m_startSwapSkinLevel = MainModel::levelResult->fakeLevelIndex;
  MainModel::BuySkin(skin);
  buySkinIngameEvent(skin, itemPos);
}

void GameController::ChangePlayer(PlayerType targetPlayer, Object* playerObject) {
  changePlayerEvent(targetPlayer, playerObject);  // listeners still find the former hero in the model
  MainModel::currentPlayer = targetPlayer;
}

void GameController::CompleteChallenge() {
  // The list takes each level once, so completing the challenge again saves nothing, though the
  // event still goes out.
  ConfigLoader::instance->SaveChallengeCompletedLevels(MainModel::gameInfo->FakeLevel());
  completeChallengeEvent();
}

void GameController::BonusGoldPotion(int goldPotion) {
  int owned = PlayerPrefController::GetBoosterAmount(BoosterType::GoldPotion);
  PlayerPrefController::SetBoosterAmount(BoosterType::GoldPotion, owned + goldPotion);
  bonusGoldPotionEvent(goldPotion);
}

void GameController::AllowKeepSkin(int skin, int numberOfAds) {
  if (!MainModel::levelResult) return;
  MainModel::levelResult->keepableSkin = skin;
  MainModel::keepSkinAdsCondition = numberOfAds;
}

void GameController::SaveBall(int skin) {
  if (MainModel::levelResult) MainModel::levelResult->skin = skin;
}

void GameController::UseBoostItem(std::shared_ptr<SharedRecord> item) {
  // The cast gives null for other kinds of item, which leave the health alone and only reach the
  // last event.
  if (auto boost = std::dynamic_pointer_cast<BoostHealthItem>(item)) {
    MainModel::gameInfo->health *= boost->ratio;
    updateHealthEvent(MainModel::gameInfo->health);
  }
  useBoostItemEvent(item);
}

void GameController::ActiveCoin(bool active) {
  // Counted before the event, so that whatever listeners do to the coins can't change the number.
  if (!active) MainModel::maxLevelCoin = std::ssize(FindAllTagged("coin"));
  activeCoinEvent(active);
}

void GameController::UseBooster(BoosterType type) {
  TrackingManager::CountBoosterUsed(type);
  useBoosterEvent(type);
}

void GameController::BossReady() {
  // The flag must fall first, or ActiveInput would still see the boss entering and drop the call.
  // A running cutscene keeps the controls off even so.
  MainModel::gameInfo->bossEnters = false;
  ActiveInput(true);
  bossReadyEvent();
}

void GameController::BossAppear() {
  // Set before the controls go, so that a listener that tries to give them back at once is
  // refused.
  MainModel::gameInfo->bossEnters = true;
  ActiveInput(false);
  bossAppearEvent();
}

void GameController::UpdateAdsToken(int value, Vec3 itemPos) {
  MainModel::UpdateTotalAdsToken(value);
  updateAdsTokenEvent(itemPos);
}
