#pragma once
#include "enemies/monsters/hops.h"
#include "enemies/object_base.h"

// Hops to and fro where its mother was beaten, and is hurt by maces only, like her. Its figure looks to the left.
class ObjectBossVikingChild : public ObjectBase {
 public:
  bool m_isRight = false;  // where it hops first
  float m_moveSpeed = 3, m_jumpPower = 3;
  LayerMask m_layerGround;  // walls too
  Sound m_audioJump, m_audioLanding;

  void Init();                      // its mother lets it go
  void OnTrigger(Collider* other);  // what its body touches

  void Dead() override;
  void PhysicsStep() override;
  void CollisionBegan(const Collision& collision) override;

 private:
  Task IDead();

  Hops m_hops;
};
