#pragma once
#include "play/hero/ball_movement.h"

// The body of all springs that launch a ball. Those of a kind share `busy`: after a launch none of them launches again
// until a ball has left one of them.
class SpringBody : public Component {
 public:
  float m_force = 4500;
  Sound m_audio;

  void OnTrigger(bool status) { m_collid = status; }

  void Created() override { m_busy.Listen(this, &SpringBody::OnTrigger); }
  void Leaving() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 protected:
  explicit SpringBody(Event<bool>& busy) : m_busy(busy) {}
  virtual bool Passes(const BallMovement& ball) const { return false; }  // through it, unhindered
  virtual Vec2 Direction(const BallMovement& ball) const { return object->Up(); }
  virtual void ShowLaunch() = 0;

 private:
  Event<bool>& m_busy;
  bool m_collid = false;    // the kind is busy
  bool m_launched = false;  // by this one
};

class ObjectSprings : public SpringBody {  // along its own up
 public:
  static inline Event<bool /*busy*/> m_triggerEvent;
  Ref<FigureView> m_animator;

  ObjectSprings() : SpringBody(m_triggerEvent) {}

 protected:
  void ShowLaunch() override { m_animator->Play("touch", false); }
};

class ObjectSpringsCircle : public SpringBody {  // a bumper: away from its centre
 public:
  static inline Event<bool /*busy*/> m_springsCircleTriggerEvent;
  float m_radius = 5;
  Ref<FigureView> m_spine;
  Ref<Sprite> m_spriteTest;  // shows the radius

  ObjectSpringsCircle() : SpringBody(m_springsCircleTriggerEvent) {}
  void Created() override;
  void Started() override { m_spine->Play("idle", true); }

 protected:
  Vec2 Direction(const BallMovement& ball) const override;
  void ShowLaunch() override;
};

class ObjectSpringsCloud : public SpringBody {  // bounces what lands on it, and lets pass what comes from below
 public:
  static inline Event<bool /*busy*/> m_springsCloudTriggerEvent;
  Ref<FigureView> m_animator;

  ObjectSpringsCloud() : SpringBody(m_springsCloudTriggerEvent) {}
  void Started() override { m_animator->Play("idle", true); }

 protected:
  bool Passes(const BallMovement& ball) const override;
  void ShowLaunch() override;
};
