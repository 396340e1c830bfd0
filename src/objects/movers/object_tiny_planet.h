#pragma once
#include "play/hero/tiny_planet_data.h"

// A small planet: within its field the ball falls towards its centre, rolls around it and leaps away from it.
class ObjectTinyPlanet : public Component {
 public:
  TinyPlanetData m_data;
  float m_radius = 10;  // of the field
  float m_particleRate = 6;
  Ref<Particles> m_bling, m_star, m_circle;
  Ref<Object> m_background;
  Ref<CircleCollider> m_collider;  // the field

  void UpdateUI();
  void OnPlayerMoveLeft() { Push(-90); }
  void OnPlayerMoveRight() { Push(90); }

  void Started() override;
  void Leaving() override { Release(); }
  void PhysicsStep() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  void Push(float turn);  // from the way down
  void Release();

  Ref<Body> m_player;     // while it is inside
  Vec2 m_forceDirection;  // down, for the ball
};
