#pragma once
#include <optional>

#include "engine/engine.h"

class GamePlayScene;

// The treasure keys found so far. The row shows itself for some seconds when a new one flies into it.
class TreasureKeyRow {
 public:
  explicit TreasureKeyRow(GamePlayScene* display) : m_display(display) {}
  void Listen();
  void Hide();

 private:
  void OnUpdate(int keys, std::optional<Vec3> position, int direction);
  void Fly(ImageView* slot, const Vec3& from, int direction);
  void FadeRow(float alpha, float delay = 0);
  Image Look(bool filled) const;

  GamePlayScene* const m_display;
  Tween m_flight;
};
