#pragma once
#include "home/maps/level_pages.h"
#include "home/maps/world_level_island.h"

struct WorldLevelConfig;

// A page of the level list: the islands of up to twelve levels around the picture of their world, and up to three
// premium ones beside them.
class LevelSelectionPage : public Component {
 public:
  Ref<Object> m_content;                     // holds the next three
  Ref<Object> m_world, m_levels, m_premium;  // empty until the page is filled

  void Created() override;
  void Init(const LevelPage& page) { m_page = page; }
  void SpawnAllIsland();  // once

 private:
  Task ISpawnAllIsland();
  void SetUp(WorldLevelIsland* island, int level);
  void SpawnPremium();
  void ItemOnclick(int level);
  Task IPlay(int level);
  const WorldLevelConfig& World() const;

  LevelPage m_page;
  bool m_ready = true;  // a tap starts a level
  bool m_spawned = false;
};
