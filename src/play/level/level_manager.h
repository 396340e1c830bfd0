#pragma once
// Puts the level into the Game scene: loads its template, or the backup, and skips a level that can't be had.
#include <string>

#include "core/types.h"
#include "engine/engine.h"
#include "play/effects/game_effect_manager.h"

class LevelManager : public Component {
 public:
  static inline ::PooledItemContainer PooledItemContainer;  // the effects handed out during the level

  void Created() override;
  void OnLoad();
  void OnOpenScene(SceneType sceneType);

 private:
  void SetupLoadLevel();
  void LoadLevelBonus();
  Task ILoadLevel(std::string levelName, std::string backupLevelName, std::string baseLevel);
  Task IInstantiate(TemplateAsset level);
  void OnFailed();

  std::string m_levelName;
  Ref<Object> m_level;
  TaskSlot m_loading;
  int m_failedInARow = 0;
};
