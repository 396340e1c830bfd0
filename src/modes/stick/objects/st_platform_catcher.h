#pragma once
#include "objects/movers/platforms/platform_catcher.h"

// The movable bodies that press on the ground's top, by its solid contacts. `upright`: from which cosine of the slope
// on it counts as the top.
std::vector<Body*> BodiesOnTop(const Body& ground, const ContactFilter& filter, float upright);

// On a platform's body: carries all that stands on it, fighters and monsters alike.
class STPlatformCatcher : public RiderCatcher {
 public:
  ContactFilter m_contactFilter;  // who may ride

  void Created() override;

 protected:
  std::vector<Body*> Standing() const override;

 private:
  Ref<Body> m_rigidbody;
};
