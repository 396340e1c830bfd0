#pragma once
#include <string>
#include <vector>

#include "engine/engine.h"

class GamePlayScene;
class ObjectBoss;

// The health that the level's bosses have left, all on one bar. It comes down when they appear and goes with the last.
class BossBar {
 public:
  explicit BossBar(GamePlayScene* display) : m_display(display) {}
  void Listen();
  void Begin(const std::string& levelPath);
  void Show(bool toActive);  // around a cutscene

  Event<> beatenEvent;  // the last boss is down

 private:
  void OnAppear();
  void OnUpdateHealth();
  void OnEmpty();
  Object* Bar() const;
  Tween SlideTo(float y, float delay = 0);

  GamePlayScene* const m_display;
  struct Fighter {
    Ref<ObjectBoss> boss;
    int health;  // at most; bought help lowers it. It counts on when the boss is gone
  };
  std::vector<Fighter> m_bosses;
  Tween m_change;
};
