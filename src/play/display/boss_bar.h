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
  std::vector<Ref<ObjectBoss>> m_bosses;
  int m_fullHealth = 0;  // of all, at the start
  Tween m_change;
};
