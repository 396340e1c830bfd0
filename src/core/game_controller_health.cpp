// GameController's rules of health, stars, checkpoints and going on after a death.
#include "core/coroutine_helper.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/save/player_pref_controller.h"
#include "services/analytics/tracking_manager.h"

namespace {

// Counts several stars down one by one, as long as their run goes on.
Task IUpdatePointAnimation(int remainPoint, int amount, Vec3 itemPos, int direction, float delay) {
  // The copy keeps the old result alive, so a new run's result can't get the same address and pass
  // for this one in the loop's test.
  auto run = MainModel::levelResult;
  for (int i = 0; i < amount && run == MainModel::levelResult; ++i) {
    // With remainPoint 5 and amount 3 the listeners get 4, 3 and 2, a delay apart.
    GameController::updatePointEvent(remainPoint - 1 - i, itemPos, direction);
    co_await Seconds(delay);
  }
}

// The point comes in by value, so it still holds after ResetSavePoint. Health is read only after
// that call, so the event shows what the reset left.
void ReviveAt(Vec2 savePoint) {
  MainModel::gameInfo->bossEnters = false;  // it does so without the hero, who comes back elsewhere
  GameController::ActiveInput(true);
  MainModel::ResetSavePoint();
  GameController::updateHealthEvent(MainModel::gameInfo->health);
  GameController::updateRevivalCameraEvent(Vec3(savePoint));
}

// Level, world and mode are carried over into a fresh game info. Quit comes last, when that info
// is already in place.
void BeginAgain(QuitGameReason reason, bool force) {
  GameController::OnRestartLevel();
  auto info = MainModel::gameInfo;
  MainModel::InitGameInfo(info->level, info->world, info->playMode);
  GameController::Quit(reason, force);
}

PopupType RevivePopup(PlayMode mode) {
  if (mode == PlayMode::Bonus) return PopupType::LevelBonusFail;
  if (mode == PlayMode::StickFight) return PopupType::ReviveStick;
  if (mode == PlayMode::RedBlue) return PopupType::ReviveRedBlue;
  return PopupType::Revive;
}

// Only the plain Revive popup is counted in the game info; the other modes' popups are just
// opened.
void OfferRevival() {
  TrackingManager::TrackLevelContinue();
  PopupType popup = RevivePopup(MainModel::gameInfo->playMode);
  if (popup == PopupType::Revive) MainModel::gameInfo->OnPopupReviveShown();
  MainController::OpenPopup(popup, true);
}

}  // namespace

void GameController::UpdateHealth(int heath) {
  auto& info = *MainModel::gameInfo;
  if (info.health < 1 || info.immortal()) return;
  info.startImmortalTime = Time::Now();
  // If kFullHealth were 3, health 2 healed by 2 would stop at 3, while a boosted 5 healed by 1
  // would stay 5 and hit by 1 would fall to 4.
  const int most = std::max(info.health, kFullHealth);  // a bought boost stays until it is hit away
  info.health = std::min(info.health + heath, most);
  // The copy makes the hurt event judge by this call's outcome, whatever a listener of the health
  // event does to the game info.
  int health = info.health;
  updateHealthEvent(health);
  if (heath < 0) ballHurtEvent(health < 1);
}

void GameController::UpdatePoint(int value, Vec3 itemPos, int direction, float delay) {
  auto result = MainModel::levelResult;
  if (!result) return;  // the player is leaving
  // Taken before the points are added, because the animation counts down from the old number. A
  // single star needs no animation and sends the number read after the addition.
  int remain = result->remainPoint();
  result->point += value;
  auto mode = MainModel::gameInfo->playMode;
  if (mode == PlayMode::Normal || mode == PlayMode::Premium) UpdatePointStars(value);
  if (value > 1)
    CoroutineHelper::NewCoroutine(IUpdatePointAnimation(remain, value, itemPos, direction, delay));
  else if (value == 1)
    updatePointEvent(result->remainPoint(), itemPos, direction);
}

void GameController::UpdatePointStars(int star) {
  MainModel::leaderboardScore->stars += star;
  activeTextEffectScoreEvent();
  updateScoreEvent();
}

void GameController::UpdatePointMonster(int point) {
  MainModel::leaderboardScore->monsters += point;
  updateScoreEvent();
}

void GameController::UpdateCoinLeaderBoard(int coin) {
  MainModel::leaderboardScore->coins += coin;
  updateScoreEvent();
}

void GameController::UpdateTimePlaying(int time) { MainModel::leaderboardScore->times = time; }

void GameController::UpdateHistoryScore(int level, int point) {
  auto& history = *MainModel::historyLevel;
  history.highScore = point;
  auto [score, stars] = PlayerPrefController::GetHistoryLevel(level);
  // Score and stars are each kept at their own best: a saved 900 with 2 stars and a new 700 with 3
  // stars are stored as 900 with 3.
  PlayerPrefController::SetHistoryLevel(level, {std::max(point, score), std::max(history.stars, stars)});
}

void GameController::SavePoint(Vec2 position) {
  MainModel::gameInfo->savePoint = position;
  checkedPointEvent();
}

void GameController::RestartLevel() {
  StopPlayer(false);
  TrackingManager::SetFailReason("out_of_heart");
  auto& result = MainModel::levelResult;
  bool bonusHeart = result && result->bonusHeart > 0;
  bool freeLife = MainModel::freeLiveIngame >= 1;
  // The popup is the last resort: it needs an empty wallet, no bonus heart and no free life. A
  // free life goes first and takes the Revive path; a bonus heart spares the wallet. With 2 hearts
  // and neither of these, one heart is paid before AutoReplay.
  if (MainModel::totalHeart <= 0 && !bonusHeart && !freeLife) return OfferRevival();
  if (freeLife) return Revive();
  if (result && !bonusHeart) MainController::UpdateHeart(-1);
  AutoReplay();
}

void GameController::Revive() {
  if (auto savePoint = MainModel::gameInfo->savePoint)
    ReviveAt(*savePoint);
  else
    RestartGame(false);
}

// Differs from Revive only when there is no checkpoint: the level then begins again with
// AutoReplay as the reason instead of Restart.
void GameController::AutoReplay() {
  if (auto savePoint = MainModel::gameInfo->savePoint)
    ReviveAt(*savePoint);
  else
    BeginAgain(QuitGameReason::AutoReplay, false);
}

void GameController::RestartGame(bool force) { BeginAgain(QuitGameReason::Restart, force); }
void GameController::ReplayGame(bool force) { BeginAgain(QuitGameReason::Replay, force); }

void GameController::BuffHeart() {
  if (auto savePoint = MainModel::gameInfo->savePoint) buffHeartEvent(*savePoint);
}

// Unlike BuffHeart, this raises its event without a checkpoint too, so listeners must be ready for
// an empty one.
void GameController::DoRevival() { loadSavePointEvent(MainModel::gameInfo->savePoint); }
