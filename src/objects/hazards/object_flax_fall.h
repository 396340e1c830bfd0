#pragma once
#include "engine/engine.h"

// A hanging spike that falls when the ball comes below it.
class ObjectFlaxFall : public Component {
 public:
  float m_timeDelay = 0;  // from the ball's coming to the fall
  Ref<Body> m_bodyRigid;
  Ref<BoxCollider> m_bodyBox;  // the watched area; reaches down to the ground
  LayerMask m_layerGround;
  Sound m_audio;

  bool IsFall() const { return m_fall; }

  void Started() override;
  void AreaEntered(Collider* other) override;

 private:
  Task DelayFall();
  bool m_fall = false;
};

// On the falling body: breaks on what it meets first.
class SpikeTip : public Component {
 public:
  Ref<ObjectFlaxFall> m_flax;
  TemplateAsset m_effectDead;
  Sound m_audio;

  void AreaEntered(Collider* other) override;

 protected:
  virtual bool Meets(Collider* other) = 0;  // strikes it; false: it falls on, past it

 private:
  void Break();
  bool m_stop = false;
};

class ObjectFlaxFallChild : public SpikeTip {
 protected:
  bool Meets(Collider* other) override;
};
