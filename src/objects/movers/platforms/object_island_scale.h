#pragma once
#include "engine/engine.h"

class ObjectIslandScaleFloor : public Component {
 public:
  LayerMask m_layerMask;  // what weighs
  Ref<BoxCollider> m_collider;
  float m_offset = 0.1f;  // from the floor's top to the line that counts

  int childCount() const;
};

// A balance of two floors on one rope: the one that carries more sinks and pulls the other up.
class ObjectIslandScale : public Component {
 public:
  float m_leftSize = 3, m_rightSize = 3;     // without the floors' ends
  float m_moveSpeed = 5, m_revertSpeed = 2;  // the floors cover a tenth of them
  Ref<ObjectIslandScaleFloor> m_leftFloor, m_rightFloor;
  Ref<Sprite> m_leftRope, m_rightRope, m_centerRope;
  Ref<Object> m_leftCircle, m_rightCircle;  // the pulleys

  void UpdateSizes();

  void Started() override;
  void PhysicsStep() override;

 private:
  struct Side {
    Ref<Body> body;
    Ref<Sprite> rope;
    Ref<Object> circle;
    float restHeight;
    float inward;  // towards the other side
  };
  void Tip(const Side& sinking, const Side& rising);
  void Revert();
  void RotatePulley(float speed);
  void UpdateRopes();

  std::vector<Side> m_sides;  // left and right
};
