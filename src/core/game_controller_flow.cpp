// GameController's way through one level: begun, counted, finished, credited once, left.
#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/running_level.h"
#include "core/save/data_key.h"
#include "core/st_game_controller.h"
#include "services/analytics/tracking_manager.h"

namespace {

using Track = TrackingManager;

void ReportStart(const GameInfo& info) {
  switch (info.playMode) {
    case PlayMode::Normal:
      return Track::StartLevel(info.level, info.world);
    case PlayMode::Survival:
      // Survival reports its own saved counter plus one, not the level in the record: 4 saved is
      // reported as 5.
      return Track::StartSurvivalLevel(ConfigLoader::instance->survivalMapLevel + 1);
    case PlayMode::Ramadan:
      return Track::StartLevelRamadan(info.level);
    case PlayMode::RedBlue:
      return Track::StartLevelRedBlue(info.level);
    case PlayMode::StickFight:
      return Track::StartLevelStick(info.level);
    case PlayMode::Premium:
      return Track::StartLevelPremium(info.level, info.world);
    case PlayMode::PremiumMode:
      return Track::StartLevelPremiumMode(info.level);
    case PlayMode::Bonus:
      return Track::StartBonusLevel(info.level, info.world);
    case PlayMode::DailyChallenge:
      return;  // the level loader has reported it
  }
}

void ReportCompletion(const GameInfo& info, const LevelResult& result, bool isSkip) {
  switch (info.playMode) {
    // CompleteLevel reports a Normal level itself, and only when it is no replay.
    case PlayMode::Normal:
    case PlayMode::Survival:
      return;
    case PlayMode::Ramadan:
      return Track::CompleteLevelRamadan(info.level);
    case PlayMode::RedBlue:
      return Track::CompleteLevelRedBlue(info.level);
    case PlayMode::StickFight:
      return Track::CompleteLevelStick(info.level);
    case PlayMode::Premium:
      return Track::CompleteLevelPremium(info.level, info.world);
    case PlayMode::PremiumMode:
      return Track::CompleteLevelPremiumMode(info.level);
    case PlayMode::Bonus:
      return Track::CompleteBonusLevel(info.level, info.world, isSkip ? "skip" : "win");
    case PlayMode::DailyChallenge:
      return Track::DailyChallengeComplete(result.levelName);
  }
}

void ProgressDailyChallenge(int level, int stars) {
  auto& challenge = MainModel::dailyChallengeInfo;
  if (!challenge) return;
  challenge->UpdateStarCollected(level, stars);
  // Stars are recorded for an earlier level too, but only the current one moves the challenge on.
  // Saving comes last to take in both changes.
  if (level == challenge->m_currentLevel) challenge->ProgressLevel();
  MainModel::SaveDailyChallengeData();
}

// Only the campaign's lead to new skins.
void CountNewStars(LevelResult& result) {
  // A reference into the history, so raising it below changes the stored record. The difference
  // has to be taken first: a best of 1 and a result of 3 give 2 new stars and a best of 3, and a
  // later result of 2 gives none.
  auto& best = MainModel::historyLevel->stars;
  result.actualCollectStarCount = std::max(result.point - best, 0);
  best = std::max(result.point, best);
  MainModel::UpdateTotalStar(result.actualCollectStarCount);
}

void ProgressMode(const GameInfo& info, const LevelResult& result) {
  if (info.playMode == PlayMode::DailyChallenge) ProgressDailyChallenge(info.level, result.point);
  auto* reached = ConfigLoader::instance->MapLevelOf(info.playMode);
  // Only the level the player stands at moves the mode's map. With 4 reached, finishing 4 gives 5,
  // while finishing 2 again changes nothing.
  if (reached && info.level == *reached) *reached = info.level + 1;
}

void PayLevelCoins(int levelCoin) { MainModel::UpdateTotalCoin(LevelCoinWorth(levelCoin)); }

bool WorldTargetDue(const GameInfo& info) {
  if (info.playMode != PlayMode::Normal || !RemoteConfig::showWorldTarget) return false;
  auto& shown = MainModel::introWorldTarget;
  // Due only on the campaign's first level, and only until "0" is in the list of targets already
  // shown.
  return info.FakeLevel() == 0 && std::ranges::find(shown, "0") == shown.end();
}

bool GoesStraightOn(const GameInfo& info, const LevelResult& result, bool worldTargetDue) {
  if (info.playMode != PlayMode::Normal || result.isReplay || worldTargetDue) return false;
  int level = result.fakeLevelIndex;
  // With levelBackToMain at 5, level 4 goes straight on, while level 5 and later ones do so only
  // if levelNotBackToMain names them as exceptions.
  return level < RemoteConfig::levelBackToMain || RemoteConfig::levelNotBackToMain.CheckNotBackToMain(level);
}

bool LeadsToBonusLevel(const GameInfo& info) {
  return info.playMode == PlayMode::Normal && ConfigLoader::instance->CheckHasBonusLevel(info.world, info.level);
}

// Takes the place to play from the saved progress, so after a finished level it must run once
// SaveMapLevel has moved that on.
void PrepareCampaignLevel(PlayMode mode) {
  MainModel::InitGameInfo(ConfigLoader::instance->mapLevel, ConfigLoader::instance->worldLevel, mode);
}

// Quit asks this only for endings that are no success; leaving by Back falls to the default.
const char* MapQuitFailReason(QuitGameReason reason) {
  switch (reason) {
    case QuitGameReason::Fail:
      return "out_of_heart";
    case QuitGameReason::Restart:
    case QuitGameReason::Replay:
    case QuitGameReason::AutoReplay:
      return "restart";
    default:
      return "quit";
  }
}

}  // namespace

void GameController::Init() {
  // A level chosen beforehand has its record already; without one, the campaign goes on from its
  // saved place.
  if (!MainModel::gameInfo) PrepareCampaignLevel(PlayMode::Normal);
  // A blow or a boss's entrance while the last level closed may have hit this one's record.
  MainModel::gameInfo->health = kFullHealth;
  MainModel::gameInfo->bossEnters = false;
  MainModel::hasBonusLevelCoin = false;  // the hero brings its skin's skills
  MainModel::freeLiveIngame = 0;
  updateHealthEvent(MainModel::gameInfo->health);
  loadMapEvent();
  // No item was picked up here, so there is no position to send; the two events only show the
  // starting amounts.
  updateTreasureKeyEvent(MainModel::gameInfo->treasureKeys, std::nullopt, 0);
  updateHeartEvent(MainModel::totalHeart, std::nullopt);
  if (MainModel::gameInfo->playMode == PlayMode::StickFight) STGameController::Init();
}

void GameController::LevelReady() {
  int stars = std::ssize(FindAllTagged("star"));
  // A boss's stars count only in a level without star objects; the two are not added up.
  if (stars == 0) stars = *bossStars;
  // The maximum has to be in the result before the interface is set up and remainPoint is asked.
  MainModel::levelResult->maxPoint = stars;
  initUIEvent(stars);
  updatePointEvent(MainModel::levelResult->remainPoint(), std::nullopt, 0);
  levelLoadedEvent();
  MainController::UpdateHeart(0);
  ReportStart(*MainModel::gameInfo);
  Track::TrackLevelStart();
}

void GameController::Ready() {
  readyEvent();
  // World 1, level 0 still counts as progress, which is why both numbers are looked at.
  bool hasProgress = Store::GetInt(DataKey::MAP_LEVEL) != 0 || Store::GetInt(DataKey::WORLD_LEVEL) != 0;
  if (MainModel::gameInfo->playMode == PlayMode::Normal && hasProgress) ShowProgressLevel();
}

void GameController::Finish(Vec2 startFinishPoint, Vec2 finishPoint) {
  finishEvent(startFinishPoint, finishPoint);
  StopPlayer(true);
}

void GameController::CompleteLevel(bool isSkip) {
  auto info = MainModel::gameInfo;  // kept: what follows makes new records
  auto result = MainModel::levelResult;
  // A second call for the same level stops here, so coins, keys and stars are credited once.
  if (!result || result->isComplete) return;  // none after the player has left
  TheServices().crashes->SetKey("level_state", fmt::format("{}_complete", info->FakeLevel()));
  info->ResetPopupReviveCount();

  result->isComplete = true;
  // Taken before PayLevelCoins, so that the result keeps the total from before this level's
  // reward.
  result->oldCoin = MainModel::totalCoin;
  result->coin = info->levelCoin;
  result->mapLevel = info->level;
  result->worldLevel = info->world;
  if (info->playMode == PlayMode::Normal) CountNewStars(*result);

  // The model takes a change, while the level holds a running total: 5 keys at the end and 3 owned
  // before add 2.
  MainModel::UpdateKeyTreasure(info->treasureKeys - MainModel::keyQuantity);
  PayLevelCoins(info->levelCoin);
  ReportCompletion(*info, *result, isSkip);
  ProgressMode(*info, *result);
  bool worldTargetDue = WorldTargetDue(*info);
  if (result->preTreasureChest >= 1) SavePreTreasureChestLevelName(result->fakeLevelIndex, true);
  // The chest has to go first, since saving a chest resets the key's level to -1. In this order a
  // level with both keeps both.
  if (result->preTreasureKey >= 1) SavePreTreasureChestLevelName(result->fakeLevelIndex, false);
  if (!result->isReplay && info->playMode == PlayMode::Normal)
    Track::CompleteLevel(info->level, info->world, "complete");
  Track::TrackLevelEnd(true);
  // Progress is saved before the next step is chosen, because PrepareCampaignLevel reads it.
  ConfigLoader::instance->SaveMapLevel(info->level, info->world, result->point, info->playMode);

  // Going straight on takes precedence, so such a level doesn't lead to its bonus level here.
  if (GoesStraightOn(*info, *result, worldTargetDue)) {
    PrepareCampaignLevel(PlayMode::Normal);
    Quit(QuitGameReason::Continue, false);
  } else if (LeadsToBonusLevel(*info)) {
    // The bonus level carries the level and world of the one just finished, not of the next.
    MainModel::InitGameInfo(info->level, info->world, PlayMode::Bonus);
    Quit(QuitGameReason::SkipToBonus, true);
  } else {
    Quit(QuitGameReason::Win, false);
  }
}

void GameController::SavePreTreasureChestLevelName(int fakeLevelIndex, bool isChest) {
  if (isChest) MainModel::availablePreTreasureLevel = fakeLevelIndex;
  // A key leaves the stored chest level untouched, while a chest clears the key.
  MainModel::availablePreTreasureKey = isChest ? -1 : fakeLevelIndex;
  MainModel::SaveAllInfo();
}

void GameController::FailLevel() {
  auto& result = MainModel::levelResult;
  auto& info = MainModel::gameInfo;
  // Both records are needed below; when either is gone, only a log entry is left and nothing is
  // reported as failed.
  if (!result || !info) {
    TheServices().crashes->Log(result ? "game info null" : "level result null");
    return;
  }
  result->isComplete = false;
  result->oldCoin = MainModel::totalCoin;
  result->coin = 0;
  result->mapLevel = info->level;
  result->worldLevel = info->world;
  if (result->playMode == PlayMode::Normal) Track::FailLevel(info->level, info->world);
  Track::TrackLevelFail();
  Track::TrackLevelEnd(false);
}

void GameController::SkipLevel() {
  auto info = MainModel::gameInfo;
  auto result = MainModel::levelResult;
  if (!result) return;  // the player has left meanwhile
  if (info->playMode == PlayMode::DailyChallenge && MainModel::dailyChallengeInfo) {
    Track::DailyChallengeComplete(result->levelName);
    // A skipped challenge level earns 0 stars but still moves the challenge on, so the lines below
    // already see the next level.
    ProgressDailyChallenge(info->level, 0);
    auto& challenge = *MainModel::dailyChallengeInfo;
    // Past the end of the star list the challenge is over: with 12 entries the last index is 11,
    // and a current level of 12 quits as a win.
    if (challenge.m_currentLevel >= std::ssize(challenge.m_starList)) return Quit(QuitGameReason::Win, false);
    MainModel::InitGameInfo(challenge.m_currentLevel, challenge.m_currentWorld, PlayMode::DailyChallenge);
    return Quit(QuitGameReason::Skip, true);
  }

  Track::SkipLevelInGame(info->level, info->world);
  // Skipping saves 0 stars, which can't lower an earlier result, and lets a Normal level that is
  // no replay open the next one.
  ConfigLoader::instance->SaveMapLevel(info->level, info->world, 0, info->playMode);
  if (LeadsToBonusLevel(*info)) {
    MainModel::InitGameInfo(info->level, info->world, PlayMode::Bonus);
    return Quit(QuitGameReason::SkipToBonus, true);
  }
  if (result->playMode == PlayMode::Bonus) {
    CompleteLevel(true);
  } else {
    info->ResetPopupReviveCount();
    PrepareCampaignLevel(PlayMode::Normal);
  }
  Quit(QuitGameReason::Skip, true);
}

void GameController::Quit(QuitGameReason reason, bool force) {
  // Every other reason, such as Back or Restart, is tracked as a failed level.
  bool success = reason == QuitGameReason::Win || reason == QuitGameReason::Skip ||
                 reason == QuitGameReason::SkipToBonus || reason == QuitGameReason::Continue;
  if (!success) {
    // The reason is set before the failure is tracked, and one given earlier stays.
    Track::SetFailReasonIfNone(MapQuitFailReason(reason));
    Track::TrackLevelFail();
  }
  Track::TrackLevelEnd(success);
  quitEvent(reason, force);
}

void GameController::QuitLevel() {
  // The result goes before the event, so a late CompleteLevel or SkipLevel finds none and returns
  // without crediting anything.
  MainModel::levelResult.reset();
  Quit(QuitGameReason::Back, true);
}
