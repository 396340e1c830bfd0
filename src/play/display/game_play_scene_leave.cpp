// GamePlayScene's ways out of the level.
#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/save/player_pref_controller.h"
#include "meta/rewards/popup_daily_reward.h"
#include "play/display/game_play_scene.h"
#include "play/display/score_board.h"
#include "services/ads/ads_manager.h"

namespace {

// Where a reason leads, and the interstitial on the way ("" for none).
struct WayOut {
  QuitGameReason reason;
  const char* placement;
  SceneType next;
};
// Leave looks the reason up here and uses the result without a check, so a reason that can reach
// it needs its row. Win and Continue share a placement but lead to different scenes.
constexpr WayOut kWays[] = {
    {QuitGameReason::Back, "INTERSTITIAL_BACK_HOME", SceneType::Home},
    {QuitGameReason::Fail, "INTERSTITIAL_FAIL_LEVEL", SceneType::Home},
    {QuitGameReason::Win, "INTERSTITIAL_WIN", SceneType::Home},
    {QuitGameReason::Restart, "INTERSTITIAL_RESTART_LEVEL", SceneType::Game},
    {QuitGameReason::Skip, "", SceneType::Game},
    {QuitGameReason::Replay, "INTERSTITIAL_REPLAY", SceneType::Game},
    {QuitGameReason::AutoReplay, "INTERSTITIAL_AUTO_REPLAY", SceneType::Game},
    {QuitGameReason::SkipToBonus, "", SceneType::Game},
    {QuitGameReason::Continue, "INTERSTITIAL_WIN", SceneType::Game},
};

// Only Fail and Win have conditions of their own. Leave tests the placement first, so for Skip and
// SkipToBonus this isn't asked.
bool ShowsAd(QuitGameReason reason) {
  // Without a level result no skin counts as won; skin 0 does count.
  bool wonSkin = MainModel::levelResult && MainModel::levelResult->skin >= 0;
  if (reason == QuitGameReason::Fail) return !RemoteConfig::showIntersNextLevel;
  if (reason == QuitGameReason::Win)
    return !wonSkin && !PopupDailyReward::hasDailyReward() && RemoteConfig::showInterWin;
  return true;
}

void Leave(QuitGameReason reason, PlayMode mode) {
  WayOut way = *std::ranges::find(kWays, reason, &WayOut::reason);
  // A skipped bonus level leads home although the row says Game. way is a copy, so the table stays
  // as it is.
  if (reason == QuitGameReason::Skip && mode == PlayMode::Bonus) way.next = SceneType::Home;
  // Captures by value, since the ad may call it after Leave has returned, and takes next only
  // after the bonus case has changed it.
  auto open = [next = way.next, skipped = reason == QuitGameReason::Skip] {
    MainModel::levelFreeLive = -1;
    MainController::OpenScene(next);
    if (skipped && next == SceneType::Game && MainModel::gameInfo->HasLeaderBoard())
      MainController::FetchTopUser(ConfigLoader::instance->fakeMapLevel());
  };
  if (*way.placement && ShowsAd(reason))
    AdsManager::api->ShowInterstitial(way.placement, open);
  else
    open();
}

}  // namespace

void GamePlayScene::OnFinish(Vec2, Vec2) {
  m_won = true;
  if (m_boardScore) m_boardScore->Get<ScoreUI>()->StopTime();
  if (MainModel::gameInfo->playMode != PlayMode::Normal) return;  // other modes count their levels by themselves
  int level = MainModel::historyLevel->level;
  GameController::UpdateHistoryScore(level, MainModel::leaderboardScore->TotalScore());
  if (MainModel::gameInfo->HasLeaderBoard())
    MainController::UpdateLeaderBoard(level, PlayerPrefController::GetHistoryLevel(level).first);
}

// The window was closed while the hero went through the door.
void GamePlayScene::AppQuit() {
  // m_won comes from OnFinish and m_stop from OnShowHome, so this completes the level only between
  // the finish and the way out.
  if (m_won && !m_stop) GameController::CompleteLevel(false);
}

void GamePlayScene::OnShowHome(QuitGameReason reason, bool force) {
  // The exchange sets the flag and yields its old value: the first call gets through, later ones
  // only with force.
  bool first = !std::exchange(m_stop, true);
  if (first || force) SceneOut(reason);
}

void GamePlayScene::SceneOut(QuitGameReason reason) {
  GameController::StopPlayer(false);
  // Read before the transition, so Leave judges by the mode that was left, whatever gameInfo holds
  // when the callback runs.
  PlayMode mode = MainModel::gameInfo->playMode;
  MainController::DoSceneTrasition(false, [reason, mode] { Leave(reason, mode); });
}
