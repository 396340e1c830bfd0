/*
 * One task in m_fight shoots and reloads, and reads m_inRange to know whether to go on. The attack
 * range only sets that flag, so a burst once begun is fired to its end. A blow through Hit
 * replaces the task with one that staggers first and then shoots again.
 */
#include "enemies/monsters/object_stick2.h"

#include "enemies/monsters/object_monster_fire_bullet.h"

COMPONENT(ObjectStick2, StickFigure) {
  FIELDS(m_bulletSpeed, m_timeShoot, m_multipleBullet, m_bulletName, m_shootPoint, m_bullet, m_audioPistol,
         m_audioAk47);
  METHODS(Hit);
}
COMPONENT(ObjectStick2Range, StickRange) {}
COMPONENT(ObjectStick2AttackRange, StickAttackRange) {}
COMPONENT(ObjectStick2Body, StickTouch) {}

void ObjectStick2::Attack(const Object* ball) {
  if (IsDead()) return;
  m_inRange = true;
  FaceBall(ball);
  if (!m_fight.Running()) m_fight.Run(this, ScheduleShoot());
}

// A ball that leaves while it reloads, and comes back, doesn't hurry it.
Task ObjectStick2::ScheduleShoot() {
  while (m_inRange) {
    Stand();
    m_inBurst = true;
    for (int i = 0; i < m_multipleBullet; ++i) {
      Shoot();
      co_await PlayOver("fight_1_mix");
    }
    m_inBurst = false;
    // StopAttack leaves this to the task if the ball went away during the burst.
    if (!m_inRange) Idle();
    co_await Seconds(m_timeShoot);
  }
}

void ObjectStick2::StopAttack() {
  m_inRange = false;
  if (!m_inBurst) Idle();
}

void ObjectStick2::Hit(int direction) {
  if (!IsDead()) m_fight.Run(this, IHit(direction));
}

Task ObjectStick2::IHit(int direction) {
  // The blow may have cut off a burst before it could clear the flag, and StopAttack would then
  // wait for an end that doesn't come.
  m_inBurst = false;
  co_await Stagger(direction);
  Idle();
  co_await ScheduleShoot();
}

void ObjectStick2::Shoot() {
  PlayNear(m_multipleBullet < 2 ? m_audioPistol : m_audioAk47);
  Object* bullet = Copy(m_bullet.Get(), object->Parent());
  // The copy is as inactive as its template.
  bullet->SetActive(true);
  bullet->Get<ObjectMonsterFireBullet>()->Init(GetDamage(), m_bulletSpeed, 0, m_bulletName, false);
}
