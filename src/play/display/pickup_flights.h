#pragma once
// What the hero picks up flies from its place in the level to its place in the display.
#include <optional>
#include <string>
#include <vector>

#include "core/sound_manager.h"
#include "engine/engine.h"

class GamePlayScene;

class PickupFlights {
 public:
  explicit PickupFlights(GamePlayScene* display) : m_display(display) {}
  void Listen();
  int maxPoint = 0;  // stars of the level

 private:
  struct Flight {  // from growing in place to fading at the target
    float appear = 0.1f, delay = 0, time = 0.8f;
    Ease ease = Ease::OutQuad;
  };
  Object* Item(const char* name) const;  // beside the avatar
  Vec3 OnDisplay(const Vec3& levelPoint) const;
  void Fly(Object* item, const Vec3& from, const Flight& flight, std::function<void()> done);
  void FlyStar(int index, const Vec3& from, int direction);
  void FlyHeartTo(Vec2 savePoint);
  Task IRevival(Vec2 savePoint);
  Task IRainCoins(int count, Vec3 from);

  GamePlayScene* const m_display;
  TaskSlot m_rain;
  HeldSound m_soundRainCoin;
};
