#pragma once
#include "engine/engine.h"

class MonsterBomb;

// A thrown bomb. Its thrower launches the body; it spins, and goes off at the first touch.
class ObjectBulletBomb : public Component {
 public:
  Ref<MonsterBomb> m_bomb;    // the blast, inactive until then
  float m_rotateSpeed = 10;   // degrees in a physics step
  Ref<Object> m_spineHolder;  // the picture that spins
  Sound m_audioExplode;

  void Init(int direction);  // 1 spins counter-clockwise, -1 clockwise

  void PhysicsStep() override;
  void AreaEntered(Collider* other) override;

 private:
  int m_direction = 0;  // 0: not thrown yet
};
