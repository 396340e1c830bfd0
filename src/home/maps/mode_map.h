#pragma once
// The maps of the modes with a level list of their own: one island for each level. What differs stands in a record.
#include <memory>

#include "core/config/config_assets.h"
#include "core/types.h"
#include "engine/engine.h"
#include "home/maps/island_map.h"

struct LevelResult;
struct ModeMapRecord;

class ModeLevelUI : public MapIsland {
 public:
  std::vector<Image> m_iconSprites;  // unlocked, locked; without them a locked island is grey
  Ref<Object> m_starContainer, m_treasure;

  virtual void Init(const LevelConfig& level, int index, int saved, bool hasLevelResult);
  void UpdateStar(int collectedStars);
  void OnClick() { PlayAnim("pressed"); }
};
class PremiumLevelUI : public ModeLevelUI {};
class RedBlueLevelUI : public ModeLevelUI {};
class STLevelUI : public ModeLevelUI {};

class ModeMap : public Component {
 public:
  Ref<TextView> m_starText;

  void Created() override;
  void OnShow();
  void PlayOnClick();
  void RetryOnClick();
  void BackOnClick();
  void ItemOnClick(int itemLevel);

 private:
  virtual PlayMode Mode() const = 0;
  int SavedLevel() const;
  int LevelCount() const;
  void TakeRescuedSkin();
  void InitIslands();
  Task IShowLevelResult();
  Task IStartLater(int level);

  const ModeMapRecord* m_mode = nullptr;
  Ref<IslandMap> m_map;
  std::shared_ptr<LevelResult> m_result;  // of this mode, shown by this visit
  int currentLevel = 0;
};

class PremiumViewManager : public ModeMap {
  PlayMode Mode() const override { return PlayMode::PremiumMode; }
};
class RedBlueViewManager : public ModeMap {
  PlayMode Mode() const override { return PlayMode::RedBlue; }
};
class STViewManager : public ModeMap {
  PlayMode Mode() const override { return PlayMode::StickFight; }
};
