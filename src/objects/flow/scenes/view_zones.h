#pragma once
#include "core/level_types.h"
#include "engine/engine.h"

// Areas that change how the level looks.

// The body of zones that zoom the camera while a hero is inside.
class ZoomZone : public Component {
 public:
  float m_ratio = 1.5f, m_time = 2;

  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 protected:
  void ZoomIn();
  void ZoomOut();
};

class ObjectZoomCamera : public ZoomZone {};

// Tiles that hide something while no hero is there.
class ObjectTileHidden : public Component {
 public:
  Ref<TileLayer> m_tile;

  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  bool HasPlayerInside(const Collider* except) const;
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
