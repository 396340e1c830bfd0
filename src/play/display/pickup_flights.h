#pragma once
// What the hero picks up flies from its place in the level to its place in the display.
#include <map>
#include <optional>
#include <string>

#include "core/sound_manager.h"
#include "engine/engine.h"

class GamePlayScene;

// The canvas lies over the same camera's view, so a point of the level is also its point on the display.
inline Vec3 OnDisplay(const Vec3& levelPoint) { return {levelPoint.x, levelPoint.y, 0}; }

// In an arc to that point of the display, wherever the view goes meanwhile. side: 1 swings out to the right, -1 left.
Tween SwingTo(Object* item, const Vec3& target, int side, float seconds = 0.8f);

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
  static constexpr Flight kSpecial{0.5f, 0.5f, 0.8f, Ease::OutBack};

  Object* Item(const std::string& name) const;  // beside the avatar
  Tween Fly(Object* item, const Vec3& from, Object* to, const Flight& flight);
  void FlyTo(Object* target, const std::string& name, const Vec3& from, const Flight& flight,
             std::function<void()> arrived);
  void FlyToAvatar(const std::string& name, const Vec3& from, const Flight& flight, std::function<void()> arrived = {});
  void FlyStar(int index, const Vec3& from, int direction);
  void OnEventCurrency(Vec3 from);
  void OnPreTreasureKey(int skin, Vec3 from);
  void OnPreTreasureChest(int chestLevel, Vec3 from);
  void OnBuffHeart(Vec2 savePoint);
  Task IRevival(Vec2 savePoint);
  Task IRainCoins(int count, Vec3 from);
  void SendCoin(Object* coin);

  GamePlayScene* const m_display;
  std::map<std::string, Tween> m_flights;  // by the item's name; the next flight of an item ends the one before
  TaskSlot m_rain;
  HeldSound m_soundRainCoin;
};
