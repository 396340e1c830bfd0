#pragma once
#include "enemies/bosses/viking_boss.h"

// Walks through an arena of two floors: up at a wall, down at an edge, with leaps that end at set points.
class ObjectBossViking : public VikingBoss {
 public:
  Ref<BoxCollider> m_box;
  LayerMask m_layerWall;                // walls and ground, as it walks; it lands on m_wallLayer
  float m_landingCheckDistance = 0.2f;  // below its feet
  float m_wallCheckDistance = 0.5f;     // beyond its side
  float m_groundCheckDistance = 0.5f;   // below its feet
  Ref<Object> m_bottomLeft, m_bottomRight, m_topLeft, m_topRight;  // where its leaps end

 protected:
  BoxCollider* Box() const override { return m_box; }
  void LookAhead() override;

 private:
  void Jump(Object* target, bool up, int direction);
  Task IJump(Ref<Object> target, bool up);
  bool Landing() const;
  bool GroundBelow(int side, float reach, LayerMask ground) const;
};
