#pragma once
#include "enemies/bosses/viking_boss.h"

// Walks from wall to wall with her children on her back. They go on fighting when she is beaten.
class ObjectBossVikingMother : public VikingBoss {
 public:
  Ref<BoxCollider> m_collider;
  float m_wallCheckDistance = 0.3f;   // beyond her width
  std::vector<Ref<Object>> m_childs;  // each an ObjectBossVikingChild, inactive until then

 protected:
  BoxCollider* Box() const override { return m_collider; }
  void LookAhead() override;
  const char* LastClip() const override { return "idle"; }
  void Died() override { SpawnChildren(); }

 private:
  void SpawnChildren();
};
