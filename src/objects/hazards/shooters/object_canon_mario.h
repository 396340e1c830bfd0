#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// A cannon that aims at a point and fires bullets there that the ball can jump off.
class ObjectCanonMario : public Component {
 public:
  std::string m_key;  // fires when it is called; "": by the clock
  float m_bulletSpeed = 10;
  float m_shotDuration = 5;          // from one attack to the next; 0: by the key only
  float m_firstDelayAttackTime = 0;  // more of it, before the first one
  Ref<FigureView> m_spine;           // with the parts "base_2", the muzzle, and "aim"
  TemplateAsset m_bullet;            // with an ObjectCanonBulletJumpable
  Ref<Object> m_target;
  Sound m_audioShoot, m_audioReload;

  void OnTrigger(std::string key, bool status, Object* triggerSource);

  void Created() override;
  void Enabled() override { Run(ITakeAim()); }

 private:
  Task ITakeAim();
  Task ScheduleShot();
  PlayingClip PlayAttack();
  void Fire();
  HeldSound PlayHere(const Sound& clip) const;

  Vec2 m_direction;  // from the muzzle to the target
  HeldSound m_soundShoot, m_soundReload;
};
