#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// Fires a straight bullet along its barrel whenever its clip "attack" comes to the event "attack".
class StraightCanon : public Component {
 public:
  float m_bulletSpeed = 1;
  TemplateAsset m_bullet;  // with an ObjectEnemyBullet
  Ref<FigureView> m_gun;
  Ref<Object> m_head;  // the muzzle

  void Attack();

 protected:
  PlayingClip PlayAttack();
  virtual void PlayShot() = 0;
};

class ObjectCanon : public StraightCanon {  // by the clock
 public:
  float m_attackTime = 2;  // from the end of one attack to the next
  float m_firstDelay = 0;  // before the first one, instead
  Sound m_audioShoot;

  void Enabled() override { Run(IAttack()); }

 private:
  Task IAttack();
  void PlayShot() override;
  HeldSound m_soundShoot;
};

class ObjectCanonTrigger : public StraightCanon {  // on its key
 public:
  std::string m_key;
  bool m_invisible = false;
  std::vector<Sound> m_shootAudios;  // one of them is picked at random

  void OnTrigger(std::string key, bool state, Object* triggerSource);

  void Created() override;
  void Started() override;

 private:
  void PlayShot() override;
};
