#pragma once
#include "enemies/monsters/hops.h"
#include "enemies/object_boss.h"

// A heavy creature of stone that hops to and fro in its arena. Only its soft head can be hurt; a hit holds it in the
// air for a moment.
class ObjectBossRock : public ObjectBoss {
 public:
  bool m_isRight = false;  // where it hops first
  float m_moveSpeed = 0, m_jumpPower = 0;
  Ref<BoxCollider> m_box;
  LayerMask m_layerGround;  // walls too
  Ref<Object> m_body;       // what hurts the ball
  Sound m_audioJump, m_audioLanding;

  void OnHurt() override;
  void Dead() override;
  void PhysicsStep() override;

 protected:
  BossAppearance Appearance() const override;
  void Init() override;
  void StartBoss() override;
  void OnFinish(bool isFinish) override;
  void OnResetSavePoint(std::optional<Vec2> position) override;

 private:
  Task IDead();

  Hops m_hops;
};
