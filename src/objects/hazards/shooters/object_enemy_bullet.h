#pragma once
#include "objects/hazards/shooters/straight_bullet.h"

class ObjectBoss;

// The common bullet of cannons, monsters and bosses.
class ObjectEnemyBullet : public StraightBullet {
 public:
  bool m_fromMonster = false;  // passes through other monsters
  bool m_noNeedInit = false;   // dangerous before it is launched, too

  // Makes one that flies that way from there; its picture looks left.
  static void Fire(const TemplateAsset& bullet, Vec2 from, Vec2 way, float speed, Object* parent,
                   ObjectBoss* boss = nullptr);
  void Init(Vec2 direction, float speed, ObjectBoss* boss = nullptr);

  void AreaEntered(Collider* other) override;

 private:
  bool OwnerBeaten() const;

  Ref<ObjectBoss> m_boss;
  bool m_isFromBoss = false;
};
