#pragma once
// The survival map: a run of islands, each with a level drawn from its pool, and a chest behind the last one.
#include "core/level_types.h"
#include "engine/engine.h"
#include "home/maps/island_map.h"

class SurvivalChest;
struct LevelResult;

struct LevelSurvival {
  std::string levelName;
  Season season = Season::Spring;  // its number is that of the level's world
  RECORD(levelName, season)
};

struct LevelSurvivalConfig {  // what one island draws from
  std::vector<LevelSurvival> levelList;
  RECORD(levelList)
};

class SurvivalLevelUI : public MapIsland {
 public:
  int worldLevelConfigIndex = 0;
  std::vector<Image> m_iconSprites;  // by world
  Ref<ImageView> m_lock;

  void Init(const LevelSurvival& level, int index, int saved);
  void Unlock();
  void FadeLock(bool toVisible);
  const std::string& MyLevelName() const { return m_levelName; }

 private:
  std::string m_levelName;
};

class SurvivalViewManager : public Component {
 public:
  static inline Event<> jumpToChestEvent;  // the hero has landed on it

  std::vector<LevelSurvivalConfig> config;  // by island
  Ref<SurvivalChest> m_chest;
  Ref<Button> m_continueButton, m_restartButton;
  Color m_colorSelectButton;

  void Created() override;
  void OnShow();
  void PlayOnClick();
  void ContinueOnClick();
  void RestartOnClick();
  void BackOnClick();

 private:
  std::vector<LevelSurvival> TakeRun();
  void EndRun();
  void OfferWayOn(bool toShow);
  void ResetPlayButton();
  SurvivalLevelUI& Island(int index) const { return m_map->At<SurvivalLevelUI>(index); }
  Task IShowLevelResult(bool won, int coins);
  Task IHopForward(int target);
  Task IJumpToStart();
  Task IJumpToChest();
  Task IDelayShowAllLock();
  Task IDelayShowButtonPlay();

  Ref<IslandMap> m_map;
  int m_lastLevelReached = 0;  // when the level was lost
  int m_destination = 0;       // the island where the hero ends up, once all hops are made
};
