#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

class WorldLevelIsland;

// After a few early levels the way ahead is shown: islands up to the next boss grow, captives call, the boss growls,
// and the ball hops on. The next level then starts by itself.
class WorldTargetView : public Component {
 public:
  Ref<Object> m_panel;
  Ref<ImageView> m_background;
  Ref<TextView> m_textStars;
  Ref<Object> m_bigIsland, m_containerPage;  // the world's picture; the levels' islands around it
  Ref<FigureView> m_ball;
  Sound m_soundBallJump, m_soundEndScreen, m_soundGrowl, m_soundHelp;

  void Created() override;
  void OnShow(int startLevel, int worldIndex);

 private:
  void BuildRoute();
  void SetUp(WorldLevelIsland* island, int level);
  Task IShowRoute();
  Task IGrowIslands();
  Task IWakeIslands();
  Task ICallForHelp(Ref<WorldLevelIsland> island);
  Task IHop(Ref<WorldLevelIsland> from, Ref<WorldLevelIsland> to);
  void Play(const Sound& sound) { SoundManager::PlaySound(object->id, sound); }

  int m_startLevel = 0, m_worldIndex = 0;
  std::vector<Ref<WorldLevelIsland>> m_islands;   // from the world's first level on
  std::vector<Ref<WorldLevelIsland>> m_captives;  // those ahead with a cage
  Ref<WorldLevelIsland> m_boss;
};

std::vector<int> HopsFrom(int startLevel);  // the islands that the ball visits, its own first
// How many islands a route shows: up to the boss, or at least all that the ball visits, as far as there are levels.
int IslandsOfRoute(int startLevel, int bossLevel, int levels);
