#pragma once
#include "engine/engine.h"

// Flies straight from where it was launched, until it bursts.
class StraightBullet : public Component {
 public:
  TemplateAsset m_fxExplosion;
  bool m_autoDestroy = false;  // after some seconds of flight
  Sound m_audioExplode;

  void ExplosionEffect();  // bursts at once

  void Frame() override;

 protected:
  void Launch(Vec2 direction, float speed);
  virtual void PlayExplosion() const;

  Vec2 m_direction;
  float m_speed = 0;
  bool m_start = false;  // it flies

 private:
  Vec2 m_startPos;
  float m_startTime = 0;
};
