#pragma once
#include "engine/engine.h"

// A bomb that a flying boss lets down. It stays in the air and shoots downwards, until the ball lands on it.
class ObjectUFOBomb : public Component {
 public:
  float m_moveTime = 3;  // of its way down
  float m_force = 3000;  // that throws the ball up
  Ref<FigureView> m_spine;
  Ref<Object> m_topHitBox, m_bottomHitBox;  // both off on the way down
  TemplateAsset m_bullet;                   // with an ObjectEnemyBullet
  float m_shotDuration = 0;                 // rest between its attacks
  Sound m_audioExplode;

  bool Hitted() const { return m_hitted; }  // it is dying
  void Init(Vec2 endPos, float moveTime);   // only the height counts
  void Dead();
  void TopOnHit(Collider* other);  // forwarded by the area on top

 private:
  static inline PerLevel<bool> m_collid;  // a ball is just leaving one of them: it hits no other

  void SwitchHitBoxes(bool on);
  Task ScheduleShot();
  Task IFreeOthers();
  void Shoot();
  bool m_hitted = false;
};
