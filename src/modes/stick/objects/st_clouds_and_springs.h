#pragma once
#include <map>

#include "objects/hazards/spring_body.h"
#include "objects/movers/vanishing_cloud.h"

// Gives way under any body that lies on it. It has a body itself.
class STObjectCloud : public VanishingCloud {
 public:
  ContactFilter m_contactFilter;

  void Created() override;
  void PhysicsStep() override;

 protected:
  bool Loaded() const override;

 private:
  Ref<Body> m_rigidbody;
};

// Throws whatever comes into it, if that knows "OnBounce". Its force is the speed: 15 to 25 suit a level.
class STObjectSprings : public SpringBody {
 public:
  static inline Event<bool /*busy*/> m_triggerEvent;
  Ref<FigureView> m_animator;

  STObjectSprings() : SpringBody(m_triggerEvent) {}
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  void ShowLaunch() override { m_animator->Play("touch", false); }
  bool Rests(const Object* go) const;  // launched a moment ago

  std::map<int, float> m_timer;  // when it last launched each object, by its id
};
