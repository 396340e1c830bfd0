#pragma once
#include "engine/engine.h"
#include "home/main_scene.h"

class WorldLevelIsland;

// The daily challenge: twelve levels of one world as islands, the time left, and a chest for 30 stars.
class DailyChallengeViewManager : public Component, public IHomeScene {
 public:
  Ref<Object> m_panel, m_levelContainer;
  std::vector<Vec2> m_places;  // of the levels
  Ref<ImageView> m_background;
  Ref<TextView> m_timerText;
  Ref<FigureView> m_playerSpine, m_chestSpine;
  Ref<ImageView> m_starProgressBar;
  Ref<TextView> m_starProgressText;
  std::string m_chestOpenAnim, m_chestOpenIdleAnim;
  std::string m_chestIdleAnim, m_chestIdleCompleteAnim;  // closed: without and with stars enough

  void Created() override;
  void Enable() override;
  void Disable() override;
  void Init() override;
  void OnUpdateCurrentSkin(const std::string& oldSkin, const std::string& newSkin);

  // --- Buttons ---
  void OnClickPlay();
  void OnClickChest();

 private:
  Task IInstantiateLevels();
  Task ICountDown();
  Task IPlayLater(int level);
  void SetupLevel(WorldLevelIsland& entry, int level);
  void CheckChestProgress();
  void ItemOnclick(int level);
  void Play(int level);
  void OpenChest();

  bool m_initialized = false;
  TaskSlot m_instantiateCoroutine, m_timerCoroutine;
  TaskSlot m_levelStart;
  enum class Way { Staying, LevelChosen, LevelBegins } m_way = Way::Staying;  // one visit starts one level
};
