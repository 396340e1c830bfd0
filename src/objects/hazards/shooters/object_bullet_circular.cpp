/*
 * The hero's touch starts the arc; a touch of the target, checked first, hits it even before the
 * flight.
 */
#include "objects/hazards/shooters/object_bullet_circular.h"

#include "core/is_hero.h"

COMPONENT(ObjectBulletCircular, ArcBullet) {}

void ObjectBulletCircular::StartMove() {
  ArcBullet::StartMove();
  cicularActivedEvent();
}

void ObjectBulletCircular::AreaEntered(Collider* other) {
  if (m_target == other->object) {
    Send(other->object, "OnHit");
    Destroy(object);
  } else if (!m_actived && IsHero(other)) {
    StartMove();
  }
}
