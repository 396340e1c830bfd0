#pragma once
#include <string>
#include <vector>

#include "engine/engine.h"

class GamePlayScene;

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

  struct Health {
    int left, full;  // bought help lowers both
  };
  void Add(Component* boss, std::function<Health()> ask);

  GamePlayScene* const m_display;
  struct Fighter {
    Ref<Component> boss;
    std::function<Health()> ask;  // while it is there
    int full;                     // counts on when it is gone
  };
  std::vector<Fighter> m_bosses;
  Tween m_change;
};
