#pragma once
#include "engine/engine.h"

// Planks that tilt on a hinge. These give them their length.
class ObjectSeesaw : public Component {
 public:
  float m_size = 7;
  Ref<Sprite> m_floor;
  Ref<BoxCollider> m_box;

  void UpdateSize();
};

class ObjectSeeSawLight : public Component {  // with a light at each end
 public:
  float m_size = 5;
  Ref<Sprite> m_floor;
  Ref<BoxCollider> m_floorCollider;
  float m_lightInner = 1, m_lightOutter = 3;
  Ref<PointLight> m_leftLight, m_rightLight;

  void UpdateSize();
  void UpdateLightSize();

  void Started() override;
};
