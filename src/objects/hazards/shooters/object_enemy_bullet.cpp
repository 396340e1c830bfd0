/*
 * Flies as the base does and bursts at the first touch that counts. One whose boss is dead or gone
 * still bursts, but hurts nobody.
 */
#include "objects/hazards/shooters/object_enemy_bullet.h"

#include "core/is_hero.h"
#include "enemies/object_boss.h"
#include "objects/hazards/strike.h"

COMPONENT(ObjectEnemyBullet, StraightBullet) { FIELDS(m_fromMonster, m_noNeedInit); }

void ObjectEnemyBullet::Fire(const TemplateAsset& bullet, Vec2 from, Vec2 way, float speed, Object* parent,
                             ObjectBoss* boss) {
  Object* made = Instantiate(bullet.Shared(), Vec3(from), parent);
  // Measured from the left, where the picture looks: a way of {-1, 0} gives 0, and {1, 0} a half
  // turn.
  made->SetRotation(SignedAngle({-1, 0}, way));
  made->Get<ObjectEnemyBullet>()->Init(way, speed, boss);
}

void ObjectEnemyBullet::Init(Vec2 direction, float speed, ObjectBoss* boss) {
  Launch(direction, speed);
  if (!boss) return;
  m_boss = boss;
  // Kept beside the reference, so that a boss that is gone differs from none at all.
  m_isFromBoss = true;
}

bool ObjectEnemyBullet::OwnerBeaten() const { return m_isFromBoss && (!m_boss || m_boss->IsDead()); }

void ObjectEnemyBullet::AreaEntered(Collider* other) {
  if ((!m_start && !m_noNeedInit) || (m_fromMonster && other->object->tag == "monster")) return;
  if (!OwnerBeaten()) {
    bool sparesWeakPoints = m_fromMonster && !IsHero(other);
    if (sparesWeakPoints || !Strike(other, 1)) Send(other->object, "OnHurt");
  }
  ExplosionEffect();
}
