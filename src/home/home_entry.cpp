/*
 * Decides what the player meets on coming home: the map of the mode just played, popups, or the
 * result of the last level. SceneIn opens the popups, and m_hasPopup then holds the presentation
 * back until OnFinishPopup takes it up through ShowResult. Without popups IPresent shows the
 * result directly. IFallBack runs beside all this as a net for wins. m_showWorldTarget marks that
 * the route to the boss is on show, which keeps several other popups away.
 */
#include "home/home_entry.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_manager.h"
#include "core/remote/lists_level.h"
#include "core/remote/remote_config.h"
#include "core/save/player_pref_controller.h"
#include "core/start/system_controller.h"
#include "home/daily_challenge_button.h"
#include "home/home_buttons.h"
#include "home/home_music.h"
#include "home/level_result_view.h"
#include "home/main_scene.h"
#include "home/maps/level_pages.h"
#include "meta/rewards/popup_daily_reward.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(HomeEntry, Component) {}

namespace {

// The levels after which the way to the next boss is shown, once each. The last one is the first of the second world.
bool WorldTargetDue(const LevelResult& won) {
  const int level = won.fakeLevelIndex;
  if (won.playMode != PlayMode::Normal) return false;
  // Level 12 counts only as the first map of its world; with another map level it is passed over.
  if (level != 0 && level != 5 && !(level == 12 && won.mapLevel == 0)) return false;
  // The list holds levels as strings, and one that is found there isn't due again.
  return std::ranges::find(MainModel::introWorldTarget, std::to_string(level)) == MainModel::introWorldTarget.end();
}

// A negative number means no skin, so nothing is new.
bool IsNew(int skin) { return skin >= 0 && !MainModel::IsSkinUnlock(std::to_string(skin)); }

}  // namespace

void HomeEntry::Created() {
  m_results = Get<LevelResultView>();
  MainController::finishPopupEvent.Listen(this, &HomeEntry::OnFinishPopup);
  MainController::mainPanelToggleEvent.Listen(this, [this](bool active) {
    if (active) IntroduceNewMode();  // the map that lay over it has closed
  });
}

void HomeEntry::Started() { Run(SceneIn(), Until::Destroyed); }

Task HomeEntry::SceneIn() {
  co_await NextFrame();
  // Started without waiting, and before BackToMode can lead to Forget, because afterwards the win
  // could no longer be asked for.
  if (m_results->ShowsWin()) Run(IFallBack(), Until::Destroyed);
  if (BackToMode()) {
    m_results->Forget();  // the map presents it
  } else {
    object->GetInParents<HomeMusic>()->SchedulePlaySoundBG(0.1f);
    const auto& result = m_results->Result();
    // The level list opens before any popup does.
    if (result && result->isReplay) ShowReplayInLevelList();
    if (result && result->isComplete)
      OpenResultPopups(*result);
    else
      OfferTreasure();
    OfferDailyReward();
    OfferSkinPack();
    // With a popup open, the result waits for OnFinishPopup instead.
    if (!m_hasPopup) co_await IPresent();
  }
  // Lowered only after IPresent is through, so IFallBack doesn't take the wait for the scene for
  // idleness.
  m_playingEnterScene = false;
}

// --- Which map the player comes from ---

bool HomeEntry::BackToMode() {
  // Without a game there is no map to return to.
  if (!MainModel::gameInfo) return false;
  const PlayMode mode = MainModel::gameInfo->playMode;
  switch (mode) {
    case PlayMode::Survival:
      // False, because coming back is no tap and mustn't be tracked as one.
      Get<HomeButtons>()->SurvivalOnClick(false);
      return true;
    case PlayMode::Ramadan:
      Get<HomeButtons>()->RamadanOnClick(false);
      return true;
    case PlayMode::RedBlue:
      MainController::ShowRedBlueView();
      MainController::ActivateEventModeView(mode, true);
      return true;
    case PlayMode::StickFight:
      MainController::ShowStickFightView();
      MainController::ActivateEventModeView(mode, true);
      return true;
    case PlayMode::PremiumMode:
      MainController::ShowPremiumView();
      return true;
    case PlayMode::DailyChallenge:
      object->GetInParents<MainScene>()->SetSceneState(HomeSceneState::DailyChallenge);
      return true;
    // Normal play and the modes not named above stay on the home screen.
    default:
      return false;
  }
}

void HomeEntry::ShowReplayInLevelList() {
  const auto& result = m_results->Result();
  if (result->playMode == PlayMode::Bonus) return;
  // Besides the result's own replay mark, which SceneIn checks, the saved progress has to agree.
  if (!ConfigLoader::instance->IsReplay(result->worldLevel, result->mapLevel)) return;
  MainController::ShowWorldLevels(result->worldLevel, result->mapLevel / kLevelsOnPage);
  MainController::ShowResultInLevelSelection(result);
}

// --- Popups, in the order in which they show ---

void HomeEntry::Open(PopupType popup, bool animated) {
  // Marks that a popup holds the result back. Code that wants the win to show regardless calls
  // MainController::OpenPopup directly, as for CompleteLevel.
  m_hasPopup = true;
  MainController::OpenPopup(popup, animated);
}

void HomeEntry::OpenResultPopups(const LevelResult& result) {
  const int level = result.fakeLevelIndex;
  // The route takes the place of the popup for the completed level. If it is due but switched off,
  // neither of the two shows.
  if (!WorldTargetDue(result)) {
    // It has nothing to multiply when a bonus level was left at once.
    if (RemoteConfig::popupCompleteLevelConfig.showCompleteLevel != 0 && result.coin > 0)
      MainController::OpenPopup(PopupType::CompleteLevel, true);  // the win is presented below it
  } else if (RemoteConfig::showWorldTarget) {
    m_hasPopup = m_showWorldTarget = true;
    MainController::ShowWorldTarget(result.mapLevel, result.worldLevel);
  }

  // `home` is false while the route shows. That holds back the four popups below that ask for it,
  // but not lucky spin, treasure or Ramadan.
  const bool home = !m_showWorldTarget, campaign = result.playMode == PlayMode::Normal;
  const bool hasBoard = campaign && MainModel::CanShowLeaderBoard(result.mapLevel, result.worldLevel) &&
                        MainModel::CompletedLeaderBoard();
  if (home && hasBoard) Open(PopupType::LeaderBoardCompleted, false);
  if (home && IsNew(result.skin) && !result.isReplay) Open(PopupType::UnlockSkin, false);
  if (home && MainModel::keyQuantity >= 2) Open(PopupType::Treasure, false);
  // Skin 0 is never offered for keeping, although IsNew alone would let it through.
  if (home && result.keepableSkin >= 1 && IsNew(result.keepableSkin) && !result.isReplay)
    Open(PopupType::KeepSkin, false);
  // The level has to match exactly, so this comes right after that one level; a free spin opens it
  // after any.
  if (level == RemoteConfig::levelShowLuckySpin || result.hasFreeSpin) Open(PopupType::LuckySpin, false);
  OfferTreasure();
  if (campaign && ListsLevel(RemoteConfig::levelsShowRamadan, level)) Open(PopupType::EventRamadan, true);
}

// Its key may have been found in an earlier run of the game.
void HomeEntry::OfferTreasure() {
  // A negative key means there is none to claim.
  if (MainModel::availablePreTreasureKey >= 0) Open(PopupType::ClaimPreTreasure, false);
}

void HomeEntry::OfferDailyReward() {
  // The game just played counts before the saved progress, which stands in when no game has been
  // played.
  const int level = MainModel::gameInfo ? MainModel::gameInfo->FakeLevel() : ConfigLoader::instance->fakeMapLevel();
  const bool due = PopupDailyReward::hasDailyReward() && level >= RemoteConfig::levelShowDailyReward;
  // The exchange comes last on purpose: m_showDaily is set only if the offer really opens, so one
  // that isn't due or gives way to the route isn't used up.
  if (!due || m_showWorldTarget || std::exchange(m_showDaily, true)) return;
  Open(PopupType::DailyReward, true);
  PlayerPrefController::RenewBoosterStore();
}

void HomeEntry::OfferSkinPack() {
  if (!MainModel::skinBundleSaveData.CanAutoShowPopup()) return;
  Open(PopupType::SkinPack, true);
  MainModel::skinBundleSaveData.OnAutoShownPopup();
}

// --- The result ---

Task HomeEntry::IPresent() {
  // Without a result there is nothing to present, so after a short pause a new mode may be
  // introduced.
  if (!m_results->Result()) {
    co_await Seconds(0.5f);
    IntroduceNewMode();
    co_return;
  }
  auto* scene = object->GetInParents<MainScene>();
  auto ready = [scene] { return scene->Ready(); };
  // The result is presented only once the scene is ready.
  co_await WaitUntil(ready);
  if (m_results->Result()->isComplete)
    ShowLevelComplete();
  else
    m_results->ShowLevelFail();
}

void HomeEntry::ShowLevelComplete() {
  const LevelResult& result = *m_results->Result();
  auto offer = [&](const std::vector<std::string>& levels, PopupType store, float delay) {
    if (result.isReplay || !ListsLevel(levels, result.fakeLevelIndex)) return;
    // Set at once, although the store opens only after the delay; otherwise the win effect below
    // would start first. It then comes when the store closes. Both stores can be offered for the
    // same level, the special shop 0.1 seconds earlier.
    m_hasPopup = true;
    Run(IOpenStore(store, delay), Until::Destroyed);
  };
  offer(RemoteConfig::levelsSpecialShop, PopupType::SpecialShop, 0.5f);
  offer(RemoteConfig::levelsShowBoosterStore, PopupType::BoosterStore, 0.6f);
  if (!m_hasPopup) m_results->ShowEffectWin();
}

Task HomeEntry::IOpenStore(PopupType store, float delay) {
  co_await Seconds(delay);
  MainController::OpenPopup(store, true);
  if (store == PopupType::BoosterStore) TrackingManager::ImpressionShowPopupBoosterStore();
}

// Nobody is left without the next level's button when the win can't be presented.
Task HomeEntry::IFallBack() {
  auto* scene = object->GetInParents<MainScene>();
  auto settled = [this, scene] {
    // PopupManager may not exist yet, which counts as not idle.
    const bool idle = PopupManager::Instance && PopupManager::Instance->IsEmpty() && scene->Ready();
    // Either the win has been presented, or nothing is left that could present it. While a popup
    // holds the result back, idleness doesn't count, since the popup's closing is meant to show
    // the win.
    return m_results->WinPresented() || (idle && !m_playingEnterScene && !m_hasPopup);
  };
  co_await WaitUntil(settled);
  co_await Seconds(5);
  m_results->FallBack();
}

// --- When the last popup has closed ---

void HomeEntry::OnFinishPopup() {
  // A result other than the one held here means that another level has been chosen since.
  const bool levelChosen = MainModel::levelResult && MainModel::levelResult != m_results->Result();
  if (levelChosen && !object->GetInParents<MainScene>()->Ready()) return;  // the popup's button began it
  const PopupType closed = MainModel::lastPopup;
  // After these two the result follows directly; any other popup puts an interstitial before it.
  if (closed == PopupType::ClaimPreTreasure || closed == PopupType::FreeSkinIngame) {
    ShowResult();
  } else {
    // The callback may come after the scene has gone, so it holds a Ref and asks it before use.
    // Logging needs only the copied popup type and happens either way.
    auto goOn = [self = Ref<HomeEntry>(this), closed] {
      TrackingManager::Log("INTERSTITIAL_POPUP_BACK", {{"game_level_str", TrackingManager::CurrentLevelIndexString()},
                                                       {"login_index", TrackingManager::CurrentDailyLoginIndex()},
                                                       {"feature_name", std::string(EnumName(closed))}});
      if (self) self->ShowResult();
    };
    AdsManager::api->ShowInterstitial("INTERSTITIAL_POPUP_BACK", goOn);
  }
  MainController::NotifyRewards();
  if (!m_showWorldTarget) IntroduceNewMode();  // the route leaves no time for that
}

void HomeEntry::ShowResult() {
  const bool waits = m_results->Waits();
  LogInfo("level result: {}", waits ? "True" : "False");
  // With no result waiting, the closing popup leaves room for the update notice.
  if (!waits) {
    if (SystemVariable::showInAppUpdate) MainController::OpenPopup(PopupType::Update, true);
    return;
  }
  const bool won = m_results->Result()->isComplete;
  LogInfo("level result complete: {}", won ? "True" : "False");
  if (won) m_results->ShowEffectWin();
  // Each closing popup leads here again, so the result is dropped once handled. A lost level is
  // dropped without a presentation.
  m_results->Forget();
}

void HomeEntry::IntroduceNewMode() {
  auto& progress = *ConfigLoader::instance;
  const auto known = progress.LoadIntroducedModes();
  const bool canSelect = RemoteConfig::homeFeatureUnlockRemoteConfig.modeSelection.CheckUnlock();
  auto introduce = [&](int level, PlayMode mode) {
    // The player has to be past the level, not just on it: with level 5, the introduction comes
    // from 6 on. Modes that are already known are skipped.
    if (canSelect && level < progress.fakeMapLevel() && std::ranges::find(known, mode) == known.end())
      MainController::IntroduceNewMode(mode, true, {});
  };
  // Ramadan goes by the level of the survival button.
  introduce(RemoteConfig::levelShowButtonSurvival, PlayMode::Ramadan);
  introduce(RemoteConfig::levelUnlockRedBlue, PlayMode::RedBlue);

  auto* daily = Get<DailyChallengeButton>();
  // This method is reached from several places, but Introduced clears the need, so later calls end
  // here.
  if (!MainModel::dailyChallengeInfo || !daily->NeedsIntroduction()) return;
  // Comes before the introduction, which ends in the button's place and so needs it laid out.
  daily->MakeRoom();
  auto introduced = [button = Ref<DailyChallengeButton>(daily)] {
    if (button) button->Introduced();
  };
  MainController::IntroduceNewMode(PlayMode::DailyChallenge, true, introduced);
}
