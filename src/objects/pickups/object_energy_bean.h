#pragma once
#include "objects/pickups/companion.h"

// A glowing orb that lights the ball's way.
class ObjectEnergyBean : public Companion {
 public:
  float m_startSize = 1, m_maxSize = 2;  // radius of the light, before and after it is picked up
  Ref<PointLight> m_light;
  Ref<CircleCollider> m_areaCollider;  // its light area

  void Created() override;
  void AreaEntered(Collider* other) override;

 private:
  float m_baseIntensity = 1;
  bool m_hitted = false;  // picked up
};

// Whoever can't bear an orb's light. Felt by the colliders on its own object.
class ShyOfLight {
 public:
  virtual ~ShyOfLight() = default;
  virtual void Cry(bool autoResume) = 0;  // by itself after a while; else it waits for Resume
  virtual void Resume() = 0;
};

class ObjectEnergyBeanArea : public Component {
 public:
  bool m_autoResumeGhost = false;

  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;
};
