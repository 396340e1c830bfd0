/*
 * Shows the way into the next level or the result of the last one, and offers the extra reward of
 * a win. OnUpdateLevelResult stores the result and picks the panels; ShowEffectWin or
 * ShowLevelFail presents it later, when called. m_waits and m_onWinButtonLayout together let a win
 * be presented once at most per result, and not after FallBack has put the next level's buttons
 * there. The button handlers read the stored result, so they need one to be set.
 */
#include "home/level_result_view.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/popups/popup_button_sound.h"
#include "core/popups/popup_type.h"
#include "core/remote/lists_level.h"
#include "core/remote/remote_config.h"
#include "core/running_level.h"
#include "core/start/store_services.h"
#include "core/start/system_controller.h"
#include "engine/services/services.h"
#include "home/coin_shower.h"
#include "home/home_music.h"
#include "home/home_widgets.h"
#include "home/main_scene.h"
#include "home/maps/world_level_island.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(LevelResultView, Component) {
  FIELDS(m_textLevel, m_textLevelButtonPlay, m_textLevelButtonNext, m_buttonPlay, m_buttonSelectLevel, m_worlds,
         m_stage, m_objComplete, m_objFail, m_ball, m_buttonSkip, m_buttonGoOn, m_stars, m_textCoin, m_effectWin,
         m_coins, m_audioVictory, m_audioGameOver);
  METHODS(RetryOnclick, SkipLevelOnclick, X2LevelRewardOnclick, X2FreeLevelRewardOnclick);
}

namespace {
const char kSelectLevel[] = "win-play-group/button-select-level", kNoThanks[] = "win-play-group/text-nothanks";
const char kX2Ads[] = "win-play-group/button-x2-reward-ads", kX2Free[] = "win-play-group/button-x2-reward";
constexpr float kEffectTime = 5, kMusicAfterWin = 4, kMusicAfterLoss = 3.5f;

bool CanSelectLevel() { return RemoteConfig::homeFeatureUnlockRemoteConfig.levelSelect.CheckUnlock(); }
void OfferUpdate() {
  if (SystemVariable::showInAppUpdate) MainController::OpenPopup(PopupType::Update, true);
}
}  // namespace

void LevelResultView::Created() {
  MainController::updateLevelResultEvent.Listen(this, &LevelResultView::OnUpdateLevelResult);
  MainController::resetUiEvent.Listen(this, &LevelResultView::OnResetUi);
}

// --- As the screen opens ---

void LevelResultView::OnUpdateLevelResult(std::shared_ptr<LevelResult> result) {
  m_levelResult = result;
  m_waits = result != nullptr;
  auto& progress = *ConfigLoader::instance;
  const std::string level = ConfigLoader::GetLevelString(progress.worldLevel, progress.mapLevel, "Level ");
  for (auto& text : {m_textLevel, m_textLevelButtonPlay, m_textLevelButtonNext}) text->text = level;

  // A result of another mode is stored and waits all the same, but the panels treat it as none:
  // the worlds, the play button and the music come at once.
  const bool shown = result && (result->playMode == PlayMode::Normal || result->playMode == PlayMode::Bonus);
  m_worlds->SetActive(!shown);
  m_stage->SetActive(shown);
  m_objComplete->SetActive(shown && result->isComplete);
  m_objFail->SetActive(shown && !result->isComplete);
  ShowNextLevel(!shown);
  if (shown)
    ShowDetails();
  else
    object->GetInParents<HomeMusic>()->Begin();
  OfferUpdate();
}

void LevelResultView::ShowDetails() {
  if (m_levelResult->isComplete)
    ShowWinPart(kSelectLevel, CanSelectLevel());
  else
    m_ball->SetAnimation("4_sad");
  GameExtension::ShowStars(m_stars, m_levelResult->point);
  m_textCoin->text = fmt::format("+{}", LevelCoinWorth(m_levelResult->coin));

  // Only the level that the player has to pass can be skipped. From others he goes back to that one.
  const bool isNext = m_levelResult->playMode == PlayMode::Normal && !m_levelResult->isReplay;
  m_buttonSkip->SetActive(isNext);
  m_buttonGoOn->SetActive(!isNext);
}

void LevelResultView::ShowNextLevel(bool show) {
  m_buttonPlay->SetActive(show);
  m_buttonSelectLevel->SetActive(show && CanSelectLevel());
}

// --- A won level ---

void LevelResultView::ShowEffectWin() {
  if (!m_waits || m_onWinButtonLayout == ButtonLayoutMode::Fallback) return;
  // Cleared before the effects begin, so a second call returns at the top. The layout set next
  // makes a later FallBack return as well.
  m_waits = false;
  m_onWinButtonLayout = ButtonLayoutMode::Win;
  SoundManager::PlaySound(object->id, m_audioVictory);
  Run(IShowEffect(), Until::Destroyed);
  m_objComplete->Get<ClipPlayer>()->Play("celebrate");
  ShowRewardButtons();
  // OnUpdateLevelResult starts no music for a result that it shows, so it is scheduled here, four
  // seconds after the victory sound starts.
  object->GetInParents<HomeMusic>()->SchedulePlaySoundBG(kMusicAfterWin);
  m_coins->CreateCompleteCoin(m_levelResult->coin);

  const int level = m_levelResult->fakeLevelIndex;
  // A level that asks for a rating skips the update offer here, so only one of the two comes at
  // this point.
  if (level == RemoteConfig::levelShowPopupRateUs || ListsLevel(RemoteConfig::levelsShowRateUs, level))
    InAppReviewManager::instance->Rate();
  else
    OfferUpdate();
}

Task LevelResultView::IShowEffect() {
  m_effectWin->SetActive(true);
  co_await Seconds(kEffectTime);
  m_effectWin->SetActive(false);
}

void LevelResultView::ShowWinPart(const char* name, bool show) {
  // A part missing from the win panel is logged and passed over, so the rest of the layout still
  // gets set.
  if (Object* part = m_objComplete->Find(name)) return part->SetActive(show);
  TheServices().crashes->Log(fmt::format("{} null", name));
}

void LevelResultView::ShowRewardButtons() {
  const int level = m_levelResult->fakeLevelIndex;
  // Free on a first win up to and including the remote level; a replay doesn't get it.
  const bool free = !m_levelResult->isReplay && level <= RemoteConfig::levelShowX2Reward;
  // The value divides below, so it must not be 0. With 1 every level that isn't free offers the
  // ad; with 3, levels 6 and 9 do and 7 doesn't.
  if (!free && RemoteConfig::levelModX2Button <= 0) RemoteConfig::levelModX2Button = 1;
  ShowWinPart(kX2Ads, !free && level % RemoteConfig::levelModX2Button == 0);
  ShowWinPart(kX2Free, free);
  // On free rewards, level 1 has the hand but no way to decline, level 2 has both, and level 3 has
  // only the way to decline.
  if (free) ShowWinPart("win-play-group/button-x2-reward/hand", level < 3);
  if (!free || level >= 2) m_showNoThanksRoutine.Run(this, IShowNoThanks(), Until::Destroyed);
}

Task LevelResultView::IShowNoThanks() {
  // The remote value is in milliseconds. The cast comes before the division to keep the fraction:
  // 1500 waits 1.5 seconds.
  co_await Seconds(static_cast<float>(RemoteConfig::timeDelayNothanks) / 1000);
  ShowWinPart(kSelectLevel, CanSelectLevel());
  ShowWinPart(kNoThanks, true);
}

void LevelResultView::X2LevelRewardOnclick() {
  PlayClick(*this);
  // Takes a copy of the coins, so paying needs neither this view nor its result by the time the ad
  // has ended.
  auto pay = [coins = m_levelResult->coin] {
    MainController::X2LevelReward(coins);
    TrackingManager::WatchAdsX2Reward();
  };
  AdsManager::api->ShowVideoReward("WATCH_AD_X2REWARD", pay);
}

void LevelResultView::X2FreeLevelRewardOnclick() {
  PlayClick(*this);
  MainController::X2LevelReward(m_levelResult->coin);
}

void LevelResultView::OnResetUi() {
  // Stopped first, or the delayed task would bring back the level select button and the no-thanks
  // text beside the buttons of the next level.
  m_showNoThanksRoutine.Stop();
  for (const char* part : {kSelectLevel, kX2Free, kX2Ads, kNoThanks}) ShowWinPart(part, false);
  ShowNextLevel(true);
}

void LevelResultView::FallBack() {
  if (m_onWinButtonLayout == ButtonLayoutMode::Win) return;
  // Set even when no win has been tried yet, so that a late ShowEffectWin does nothing and can't
  // lay its buttons over these.
  m_onWinButtonLayout = ButtonLayoutMode::Fallback;
  OnResetUi();
}

// --- A lost one ---

void LevelResultView::ShowLevelFail() {
  // Unlike ShowEffectWin, this leaves m_waits alone; Forget or the next result changes it.
  SoundManager::PlaySound(object->id, m_audioGameOver);
  object->GetInParents<HomeMusic>()->SchedulePlaySoundBG(kMusicAfterLoss);
}

void LevelResultView::RetryOnclick() {
  PlayClick(*this);
  if (!object->GetInParents<MainScene>()->Ready()) return;
  // Takes the ready state back before the level starts, so a second tap is turned away by the
  // check above.
  MainController::ActiveReady(false);
  // World, map and mode come from the stored result, so it is the lost level that begins again,
  // wherever the player's progress stands.
  MainController::PlayGame(m_levelResult->worldLevel, m_levelResult->mapLevel, m_levelResult->playMode, false, true);
}

void LevelResultView::SkipLevelOnclick() {
  TrackingManager::CompleteLevel(m_levelResult->mapLevel, m_levelResult->worldLevel, "skip-at-failed-panel");
  PlayClick(*this);
  MainController::SkipLevel();
}
