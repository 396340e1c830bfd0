// TrackingManager's reports on one attempt at a level: started, continued, failed, ended.
#include "core/config/config_loader.h"
#include "core/level_types.h"
#include "core/main_model.h"
#include "services/analytics/tracking_manager.h"

namespace {

// One attempt is tracked at a time. open gates the loss and end reports, while startTime outlives
// the end, so the playing time can still be asked for afterwards.
struct Attempt {
  bool open = false;
  double startTime = -1;  // real time
  std::string failReason = "none";
  std::map<BoosterType, int> boosters;
};
Attempt s_attempt;

void Append(TrackingManager::Pairs& pairs, TrackingManager::Pairs more) {
  std::ranges::move(more, std::back_inserter(pairs));
}

void ReportLoss(const char* eventName) {
  // A loss doesn't close the attempt, so a fail, a continue and a second fail can all be reported
  // before the one end event.
  if (!s_attempt.open) return;
  TrackingManager::Pairs pairs{{"play_mode", TrackingManager::GetPlayMode()},
                               {"level", TrackingManager::GetLevel()},
                               {"playing_time", TrackingManager::GetPlayingTime()},
                               {"remaining_time", 0},
                               {"total_goals_achieved", TrackingManager::GetGoalsAchieved()},
                               {"fail_reason", s_attempt.failReason},
                               {"internet_connection", NetworkUtil::ConnectionState()},
                               {"placement", TrackingManager::GetPlacement()},
                               {"hard_label", ""}};
  TrackingManager::AppendSessionContext(pairs);
  TrackingManager::Log(eventName, pairs);
}

// Reads one field of the level result through a member pointer; no result yet, or a negative
// value, counts as 0.
int Earned(int LevelResult::*what) { return MainModel::levelResult ? std::max((*MainModel::levelResult).*what, 0) : 0; }

}  // namespace

void TrackingManager::TrackLevelStart() {
  // Overwrites the whole record, so the boosters and fail reason of the previous attempt are gone,
  // and one still open is dropped without an end event.
  s_attempt = {true, Time::RealNow(), "none", {}};
  Pairs pairs{{"play_mode", GetPlayMode()},
              {"level", GetLevel()},
              {"time_limit", 0},
              {"goal_count", GetGoalCount()},
              {"internet_connection", NetworkUtil::ConnectionState()},
              {"placement", GetPlacement()},
              {"hard_label", ""},
              {"winstreak", 0}};
  AppendSessionContext(pairs);
  Log("level_start", pairs);
}

void TrackingManager::TrackLevelFail() { ReportLoss("level_fail"); }
void TrackingManager::TrackLevelContinue() { ReportLoss("level_continue"); }

void TrackingManager::TrackLevelEnd(bool success) {
  // Closes the attempt and tests its old state in one step, so a second call, or one without a
  // start, logs nothing.
  if (!std::exchange(s_attempt.open, false)) return;
  Pairs pairs{{"play_mode", GetPlayMode()},
              {"level", GetLevel()},
              {"playing_time", GetPlayingTime()},
              {"remaining_time", 0},
              {"total_goals_achieved", GetGoalsAchieved()},
              {"fail_reason", success ? "none" : s_attempt.failReason},
              {"success", success},
              {"star_earn", Earned(&LevelResult::point)},
              {"bag_earn", Earned(&LevelResult::coin)},
              {"placement", GetPlacement()},
              {"hard_label", ""}};
  AppendBoosterAmounts(pairs);
  AppendSessionContext(pairs);
  Log("level_end", pairs);
}

void TrackingManager::SetFailReason(const std::string& reason) {
  // An empty reason keeps the earlier one.
  if (!reason.empty()) s_attempt.failReason = reason;
}

void TrackingManager::SetFailReasonIfNone(const std::string& reason) {
  // Lets the first specific reason win: after "time", a later "quit" is ignored. The word "none"
  // must match the default in Attempt and the value set by TrackLevelStart.
  if (s_attempt.failReason == "none") SetFailReason(reason);
}

void TrackingManager::CountBoosterUsed(BoosterType type) { ++s_attempt.boosters[type]; }
void TrackingManager::ResetBoosterUsage() { s_attempt.boosters.clear(); }

std::string TrackingManager::GetPlayMode() {
  return MainModel::gameInfo ? std::string(EnumName(MainModel::gameInfo->playMode)) : "main";
}

std::string TrackingManager::GetPlacement() { return std::string(EnumName(MainModel::currentSceneType)); }

int TrackingManager::GetLevel() {
  // Without the config there is no level to tell, so it gives 0. A game in progress goes before
  // the saved map level.
  if (!ConfigLoader::instance) return 0;
  return MainModel::gameInfo ? MainModel::gameInfo->FakeLevel() : ConfigLoader::instance->fakeMapLevel();
}

int TrackingManager::GetGoalCount() { return std::max(Earned(&LevelResult::maxPoint), 1); }
int TrackingManager::GetGoalsAchieved() { return Earned(&LevelResult::point); }

int TrackingManager::GetPlayingTime() {
  // A negative start means that no attempt has begun since launch. 12.5 seconds round to 12 and
  // 13.5 to 14, as halves go to the even number.
  if (s_attempt.startTime < 0) return 0;
  return std::max(0, static_cast<int>(RoundHalfEven(static_cast<float>(Time::RealNow() - s_attempt.startTime))));
}

void TrackingManager::AppendSessionContext(Pairs& pairs) {
  Append(pairs,
         {{"login_index", CurrentDailyLoginIndex()}, {"session_index", SessionIndex()}, {"game_level", GetLevel()}});
}

void TrackingManager::AppendBoosterAmounts(Pairs& pairs) {
  // Covers the enum from 0 up to TrailRainbow, so a booster placed after it would be left out.
  // Indexing the map adds a 0 for unused types, so these are sent too.
  for (int i = 0; i <= static_cast<int>(BoosterType::TrailRainbow); ++i) {
    auto type = static_cast<BoosterType>(i);
    pairs.emplace_back("booster_" + ToLower(EnumName(type)) + "_amount", s_attempt.boosters[type]);
  }
}
