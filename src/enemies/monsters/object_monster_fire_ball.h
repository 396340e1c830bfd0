#pragma once
#include "engine/engine.h"

// Hops on its place for ever and burns who touches it.
class ObjectMonsterFireBall : public Component {
 public:
  float m_jumpDuration = 3;  // rest before each hop
  float m_jumpHeight = 5, m_jumpTime = 2;
  float m_firstJumpDelay = 0;  // before the first rest

  void Started() override;
  void AreaEntered(Collider* other) override;

 private:
  Task IJump();
};
