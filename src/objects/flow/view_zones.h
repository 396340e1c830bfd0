#pragma once
#include "core/level_types.h"
#include "engine/engine.h"

// Areas that change how the level looks.

// Zooms the camera while the ball is inside.
class ObjectZoomCamera : public Component {
 public:
  float m_ratio = 1.5f, m_time = 2;

  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;
};

// Tiles that hide something until the ball is there.
class ObjectTileHidden : public Component {
 public:
  Ref<TileLayer> m_tile;

  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  void FadeTiles(float alpha);
  Tween m_tweener;
};

// The level's weather from its start on.
class ObjectWeather : public Component {
 public:
  Weather m_weather = Weather::None;
  Ref<Particles> m_rainEff;  // below an object that is off while it doesn't rain
  float m_radius = 100;      // width of the rain
  float m_rate = 3000;       // drops a second

  void UpdateSize();
  void UpdateRate();

  void Started() override;
};
