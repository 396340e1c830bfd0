#pragma once
#include "engine/engine.h"

// A column of wind that carries the ball up.
class ObjectFan : public Component {
 public:
  Ref<BoxCollider> m_collider;
  Ref<BuoyancyEffector> m_effector;
  Ref<Object> m_wind;  // its look
  float m_height = 0;

  void UpdateHeight();
};

// A sleeping cloud on a short column of wind. The ball wakes it, and the column grows.
class ObjectCloudFan : public Component {
 public:
  float m_height = 0, m_timeMove = 2;  // of the grown column; seconds it takes
  Ref<BoxCollider> boxColidder;
  Ref<BuoyancyEffector> m_effector;
  Ref<Sprite> m_wind;  // tiled
  Ref<FigureView> cloud;
  bool m_alwaysUpdateCameraY = false;  // the camera rises with the ball
  Vec2 m_uvOffset, m_uvAnimationRate{0, 2};

  void Started() override { cloud->Play("sleep", true); }
  void Frame() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  void Grow();

  bool m_active = false;  // woken
  Ref<Object> m_player;   // while it is inside
};
