#pragma once
#include "engine/engine.h"

// The island of one level, with all that waits there. Each world has its own template of it.
class WorldLevelIsland : public Component {
 public:
  Ref<ImageView> m_image;
  Ref<TextView> m_text;
  Ref<Object> m_stars;  // its children are the stars
  Ref<ImageView> m_crownImage;
  Ref<Object> m_flag, m_cage, m_coinIcon;
  Ref<FigureView> m_ball, m_ballCageSpine, m_bossSpine, m_preTreasureChest;
  Ref<ImageView> m_preTreasureKey;

  void UpdateText(const std::string& content) { m_text->text = content; }
  void UpdateIcon(bool isLock) { m_image->grey = isLock; }
  void InitBallAndIcon(int world, int level);
  void InitPreTreasureObject(int world, int level);
  void DisplayStar(bool toDisplay, int point);
  void UpdateCrown(bool toShow, bool completed);
  void PlayCurrentAnim();  // the player's ball hops here
  void ActivateFlag(bool toActive) { m_flag->SetActive(toActive); }

 private:
  void ShowBoss(const std::string& levelPath, int world, int level);
};

// The picture of a level's boss on the maps: a skin of the figure "map-boss".
std::string MapBossSkin(const std::string& levelPath);
