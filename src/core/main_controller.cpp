/*
 * Turns requests from the home screen and popups into changes of MainModel or the saved data, then
 * raises events so that views can follow. Methods that lead into a level first set up the game
 * info, then pass an ad or a popup, and end in EnterGame. The wallet and skin methods change the
 * model before their event, so a listener that reads MainModel sees the new state. Purchases check
 * the price themselves and do nothing when the coins fall short.
 */
#include "core/main_controller.h"

#include "core/config/config_loader.h"
#include "core/level_types.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/remote/remote_config.h"
#include "core/running_level.h"
#include "core/save/data_key.h"
#include "core/save/player_pref_controller.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

namespace {

void EnterGame() {
  // The scene is opened by the callback, so the game is entered only once a listener of the
  // transition calls it.
  MainController::DoSceneTrasition(false, [] { MainController::OpenScene(SceneType::Game); });
}

}  // namespace

// --- Into a level ---

void MainController::PlayGame(int world, int level, PlayMode playMode, bool showLeaderboard, bool isRetry) {
  // Must come first: the checks below read the levelResult and gameInfo of the level about to
  // start. Note that level goes before world here, the other way round than in PlayGame.
  MainModel::InitGameInfo(level, world, playMode);
  if (playMode == PlayMode::Normal) {
    if (MainModel::levelResult->isReplay) TrackingManager::Impression("IMPRESSION_SELECT_LEVEL_REPLAY");
    if (showLeaderboard && MainModel::hasLeaderBoardServer && MainModel::gameInfo->HasLeaderBoard()) {
      OpenPopup(PopupType::LeaderBoardLevel, true);  // its play button goes on
      GetTopUser(MainModel::gameInfo->FakeLevel());
      // Leaves without entering the game, and isRetry goes no further on this path.
      return;
    }
  }
  TransitionSceneGame(isRetry);
}

// A retry is tested first, so it asks for its ad even when showInterWin is set. Otherwise that
// setting means going straight in. Where an ad is asked for, EnterGame is handed over as its
// callback.
void MainController::TransitionSceneGame(bool isRetry) {
  if (isRetry)
    AdsManager::api->ShowInterstitial("INTERSTITIAL_LOSE", EnterGame);
  else if (RemoteConfig::showInterWin)
    EnterGame();
  else
    AdsManager::api->ShowInterstitial("INTERSTITIAL_PLAY", EnterGame);
}

void MainController::ReplayGame(int world, int level, PlayMode playMode) {
  MainModel::InitGameInfo(level, world, playMode);
  FetchTopUser(MainModel::gameInfo->FakeLevel());
  AdsManager::api->ShowInterstitial("INTERSTITIAL_REPLAY_LB", EnterGame);
}

void MainController::SkipLevel() {
  // Nothing is skipped until the ad service runs this callback.
  AdsManager::api->ShowVideoReward("WATCH_AD_SKIP_LEVEL", [] {
    auto& progress = *ConfigLoader::instance;
    auto mode = MainModel::gameInfo ? MainModel::gameInfo->playMode : PlayMode::Normal;
    // Reported before saving, so the report names the level being skipped. progress is a
    // reference, so InitGameInfo below reads the level and world as SaveMapLevel left them.
    TrackingManager::SkipLevelHome(progress.mapLevel, progress.worldLevel);
    progress.SaveMapLevel(progress.mapLevel, progress.worldLevel, 0, mode);
    MainModel::InitGameInfo(progress.mapLevel, progress.worldLevel, mode);
    EnterGame();
  });
}

void MainController::LoadConfig(const std::string& storeConfig) { MainModel::LoadConfig(storeConfig); }

// --- Raisers with a rule of their own ---

void MainController::ActiveLoading(bool active, int childIndex) {
  if (!RemoteConfig::useVMask) activeLoadingEvent(active, childIndex);
}

void MainController::IntroduceNewMode(PlayMode mode, bool toShow, Callback callback) {
  introduceNewModeEvent(mode, toShow, std::move(callback));
  // The mode is recorded as introduced whatever toShow says.
  ConfigLoader::instance->SaveIntroducedModes(mode);
}

// Sends the present state again without changing the model. The old skin is given as empty because
// nothing is being taken off.
void MainController::UpdateUI() {
  changeSkinEvent("", MainModel::currentSkin());
  updateLevelResultEvent(MainModel::levelResult);
  updateHeartEvent(MainModel::totalHeart);
  updateSpinEvent();
  updateKeyTreasureEvent();
  ChangeWorld(true);
}

// --- Wallet ---

void MainController::UpdateCoin(int coin) {
  MainModel::UpdateTotalCoin(coin);
  updateCoinEvent(MainModel::totalCoin);
  NotifyRewards();
}

// Unlike UpdateCoin, this sends the amount gained. A listener that needs the total has to read
// MainModel::totalCoin.
void MainController::BonusCoin(int coin) {
  MainModel::UpdateTotalCoin(coin);
  bonusCoinEvent(coin);
  NotifyRewards();
}

void MainController::UpdateHeart(int heart) {
  MainModel::UpdateHeart(heart);
  updateHeartEvent(MainModel::totalHeart);
}

void MainController::BonusHeart(int heart) {
  MainModel::UpdateHeart(heart);
  bonusHeartEvent(heart);
}

void MainController::BonusMagnet(int magnet) {
  PlayerPrefController::AddBooster(BoosterType::Magnet, magnet);
  bonusMagnetEvent(magnet);
}

void MainController::BonusGoldPotion(int goldPotion) {
  PlayerPrefController::AddBooster(BoosterType::GoldPotion, goldPotion);
  bonusGoldPotionEvent(goldPotion);
}

void MainController::BonusAdsToken(int token) {
  MainModel::UpdateTotalAdsToken(token);
  bonusAdsTokenEvent(token);
}

void MainController::UseAdsToken(const std::string& skinID) {
  // The count is lowered before it is stored, so 3 tokens are saved as 2. It isn't checked here:
  // the caller must know that a token is left.
  Store::SetInt(DataKey::USER_ADS_TOKEN, --MainModel::totalAdsToken);
  useAdsTokenEvent(skinID);
}

void MainController::UpdateEventCurrency(int value) {
  MainModel::UpdateEventCurrency(value);
  updateEventCurrencyEvent(value);
}

void MainController::UpdateSpin(int quantity) {
  MainModel::UpdateSpin(quantity);
  updateSpinEvent();
}

void MainController::BuyLuckySpinGold(int price) {
  // Having exactly the price is enough. The coins are taken and the spin is counted before the
  // wheel is told to turn.
  if (MainModel::totalCoin < price) return;
  TrackingManager::BuySpinGold(price);
  UpdateCoin(-price);
  MainModel::UpdateSpinCounter(1);
  DoLuckySpin();
}

void MainController::UpdateKeyTreasure(int key) {
  MainModel::UpdateKeyTreasure(key);
  updateKeyTreasureEvent();
}

void MainController::ClaimChestReward(int ratio) {
  BonusCoin(ratio * RemoteConfig::chestReward);
  claimChestEvent();
}

void MainController::X2LevelReward(int levelCoin) {
  // 12 coins taken in the level add 12 * 5 = 60 to the wallet.
  BonusCoin(levelCoin * kCoinsPerUnit);
  resetUiEvent();
}

// --- Skins ---

void MainController::BuyCoinSkin(int coin, const std::string& skin) {
  if (MainModel::totalCoin < coin) return;
  MainModel::BuySkin(skin);
  UpdateCoin(-coin);
  updateStoreSkinEvent(skin);
  TrackingManager::UnlockSkin(skin);
}

void MainController::BonusSkin(const std::string& skin) {
  // A price of 0 sends the gift down the purchase path, so the store and coin events and the
  // unlock report happen for it as well.
  BuyCoinSkin(0, skin);
  bonusSkinEvent(skin);
}

void MainController::SelectSkin(const std::string& skin) {
  // Copied before the model changes, because listeners need both the old and the new name.
  std::string old = MainModel::currentSkin();
  MainModel::SetCurrentSkin(skin);
  changeSkinEvent(old, skin);
  updateStoreSkinEvent(skin);
}

// Goes through SelectSkin, so the tried skin becomes the current one in the model, which
// TryKeepableSkin avoids.
void MainController::TrySkin(const std::string& skin, bool tracking) {
  SelectSkin(skin);
  if (tracking) TrackingManager::WatchAdsTrySkin(skin);
}

void MainController::TryKeepableSkin(const std::string& skin) {
  changeSkinEvent(MainModel::currentSkin(), skin);  // worn for this level; the saved skin stays
  updateStoreSkinEvent(skin);
}
