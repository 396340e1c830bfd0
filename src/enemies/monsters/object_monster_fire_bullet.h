#pragma once
#include "core/sound_manager.h"
#include "objects/hazards/shooters/straight_bullet.h"

// A fireball that flies level or upright until it meets the ball or something solid. It lies inactive on its shooter,
// who launches copies of it.
class ObjectMonsterFireBullet : public StraightBullet {
 public:
  Ref<Object> m_shootPoint;  // the muzzle; mirrored, it shoots to the right or upwards
  Ref<FigureView> m_spine;
  Sound m_audioBullet, m_audioShoot;  // when it hits, when it starts

  // Direction 0 is level. The type names the clip of its flight, if it has one.
  void Init(int damage, float bulletSpeed, int direction, const std::string& bulletType, bool soundDefault);
  void StartDestroy();

  void AreaEntered(Collider* other) override;

 private:
  bool m_dead = false;
};
