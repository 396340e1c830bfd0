#pragma once
#include "objects/hazards/spring_body.h"
#include "play/hero/ball_movement.h"

// The body of the springs that launch a ball.
class BallSpring : public SpringBody {
 public:
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 protected:
  using SpringBody::SpringBody;
  virtual bool Passes(const BallMovement& ball) const { return false; }  // through it, unhindered
  virtual Vec2 Direction(const BallMovement& ball) const { return object->Up(); }
};

class ObjectSprings : public BallSpring {  // along its own up
 public:
  static inline Event<bool /*busy*/> m_triggerEvent;
  Ref<FigureView> m_animator;

  ObjectSprings() : BallSpring(m_triggerEvent) {}

 protected:
  void ShowLaunch() override { m_animator->Play("touch", false); }
};

class ObjectSpringsCircle : public BallSpring {  // a bumper: away from its centre
 public:
  static inline Event<bool /*busy*/> m_springsCircleTriggerEvent;
  float m_radius = 5;
  Ref<FigureView> m_spine;
  Ref<Sprite> m_spriteTest;  // shows the radius

  ObjectSpringsCircle() : BallSpring(m_springsCircleTriggerEvent) {}
  void Created() override;
  void Started() override { m_spine->Play("idle", true); }

 protected:
  Vec2 Direction(const BallMovement& ball) const override;
  void ShowLaunch() override;
};

class ObjectSpringsCloud : public BallSpring {  // bounces what lands on it, and lets pass what comes from below
 public:
  static inline Event<bool /*busy*/> m_springsCloudTriggerEvent;
  Ref<FigureView> m_animator;

  ObjectSpringsCloud() : BallSpring(m_springsCloudTriggerEvent) {}
  void Started() override { m_animator->Play("idle", true); }

 protected:
  bool Passes(const BallMovement& ball) const override;
  void ShowLaunch() override;
};
