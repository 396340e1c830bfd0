/*
 * Bursts and destroys the bullet on entering an object that EndsAt accepts; others don't stop it.
 */
#include "modes/stick/enemies/st_enemy_bullet.h"

COMPONENT(STEnemyBullet, Component) {
  FIELDS(m_fxExplosion, m_autoDestroy, m_timeDestroy, m_fromMonster, m_noNeedInit, m_canRotate, m_rotateSpeed);
  FIELDS(m_bulletUI, m_audioExplode);
}

void STEnemyBullet::AreaEntered(Collider* other) {
  if (!EndsAt(other->object, m_fromMonster)) return;
  ExplosionEffect();
  Destroy(object);
}
