#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// A spore that is lobbed to one side of its shooter.
class ObjectBulletMushroom : public Component {
 public:
  Ref<Object> m_bulletIcon, m_fxExplode;   // its picture until it hits, and the explosion from then on
  float m_minXRange = 6, m_maxRange = 10;  // the second from a high muzzle
  float m_flyTime = 1.5f;
  Sound m_audioExplode;

  void Init(Object* shotPoint, Object* parent);  // the muzzle, and the shooter's body

  void AreaEntered(Collider* other) override;

 private:
  bool m_start = false;  // it has hit nothing yet
  HeldSound m_soundExplode;
};
