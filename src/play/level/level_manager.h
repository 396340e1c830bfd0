#pragma once
// Puts the level into the Game scene: loads its template, or the backup, and skips a level that can't be had.
#include <string>

#include "core/types.h"
#include "engine/engine.h"
#include "play/effects/game_effect_manager.h"

// A part of a level that brings in other templates while it is played.
class ShowsLater {
 public:
  virtual std::vector<std::string> TemplatesAhead() const = 0;  // "" is none
};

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
  Task IReadAhead(TemplateAsset level);
  void OnFailed();

  std::string m_levelName;
  Ref<Object> m_level;
  std::vector<TemplateAsset> m_templatesAhead;
  std::vector<Image> m_picturesAhead;
  TaskSlot m_loading;
  int m_failedInARow = 0;
};
