#pragma once
// Small features of the player's save that keep themselves as one text each.
#include <array>
#include <string>

#include "engine/engine.h"

enum class EventState { None, Running, Reward, Completed };

// Twelve levels of one world within a day, with a prize for 30 stars.
class DailyChallengeInfo {
 public:
  explicit DailyChallengeInfo(int world);
  explicit DailyChallengeInfo(const std::string& saveData);  // throws BadData
  std::string ToString() const;

  int m_currentWorld, m_currentLevel = 0;
  std::array<int, 12> m_starList{};
  Ticks m_startTime;
  EventState m_eventState = EventState::Running;

  Ticks EndTime() const;
  Ticks RemainingTime() const;
  bool DailyChallengeEnded() const;
  std::string TimeString() const;
  bool RewardAvailable() const { return m_eventState == EventState::Reward; }
  bool RewardCollected() const { return m_eventState == EventState::Completed; }
  bool EventEnded() const { return m_eventState == EventState::None; }
  int TotalStars() const;
  int GetStarLevel(int level) const { return m_starList.at(level); }

  void UpdateStarCollected(int level, int starCount);
  void ProgressLevel();
  std::string CollectReward();  // the skin given; "" when every premium skin is owned
  void EndEvent() { m_eventState = EventState::None; }
};

// An offer that shows for some hours, hides for some more and comes back until it was earned.
class SkinBundleSaveData {
 public:
  SkinBundleSaveData() = default;
  explicit SkinBundleSaveData(const std::string& saveDataStr);
  std::string ToString() const;

  int adWatchCount = 0;
  Ticks startShowTime = 0;
  bool completed = false;
  int autoPopupCount = 0;  // of this run of the program; not saved

  Ticks ShowTimeEnd() const;
  Ticks HideTimeEnd() const;
  Ticks RemainingShowTime() const { return ShowTimeEnd() - WallClock::Local(); }
  bool ShowSkinBundle() const { return !completed && RemainingShowTime() > 0; }
  bool CanAutoShowPopup() const;
  bool CanResetShowTime() const;
  void OnAutoShownPopup() { ++autoPopupCount; }
  void InitSkinBundle() { startShowTime = WallClock::Local(); }
  void OnWatchSkinBundleAd();
};

// The player's place on the ladder of skins that stars unlock. Id -1: the ladder is finished.
class CompleteLevelSkinUnlockData {
 public:
  CompleteLevelSkinUnlockData() = default;
  explicit CompleteLevelSkinUnlockData(const std::string& strData);
  std::string ToString() const;

  int currentSkinUnlockId = 0, currentStarCollectedCount = 0;

  void UpdateStarCollected(int starCount);  // may give a skin and put it on
  void ProgressUnlockSkin();
  void CheckSkinUnlocked();  // moves past skins already owned
};
