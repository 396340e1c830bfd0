/*
 * Flies a path and fires at the "attackready" event of its attack clip. The flight and the
 * shooting run side by side: ScheduleShoot changes only the clips and lockHurt, while PathFlight
 * moves the object. A hit that shows rests the flight until the reaction is over.
 */
#include "enemies/object_monster_fly3.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "enemies/object_monster_fire_bullet.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectMonsterFly3, Monster) {
  FIELDS(m_path, m_moveTime, m_healthReduce, m_bulletSpeed, m_timeShoot, m_damage, m_ignoreFlip, m_fireDirectionX,
         m_bullet, m_audioHurt);
}
COMPONENT(ObjectMonsterFly3Child, Component) {}
COMPONENT(ObjectMonsterFly4, Component) {}

void ObjectMonsterFly3::Started() {
  Monster::Started();
  ExpectHealthBar(*this);
  spine->clipEvent.Listen(this, [this](std::string_view clip, std::string_view event) {
    // The event can still come from an attack clip that was running when it died.
    if (clip == "attack" && event == "attackready" && !IsDead()) Shoot();
  });
  spine->Play("fly", true);
  // With 0 the loop isn't started at all, and it just flies.
  if (m_timeShoot > 0) m_shooting.Run(this, ScheduleShoot());
  m_flight.Start(object, m_path, m_moveTime);
}

void ObjectMonsterFly3::PhysicsStep() {
  Monster::PhysicsStep();
  if (!m_ignoreFlip) m_flight.FaceWay();
}

Task ObjectMonsterFly3::ScheduleShoot() {
  while (true) {
    co_await Seconds(m_timeShoot);
    // From here to the end of the clip a hit costs points but neither stops the flight nor
    // replaces the attack. With the default of 2, shots are 2 seconds plus the length of the clip
    // apart.
    lockHurt = true;
    co_await spine->Play("attack", false);
    lockHurt = false;
    spine->Play("fly", true);
  }
}

void ObjectMonsterFly3::Shoot() {
  if (!m_bullet) return;
  Object* bullet = Copy(m_bullet.Get(), object->Parent());
  bullet->SetActive(true);
  bullet->Get<ObjectMonsterFireBullet>()->Init(m_damage, m_bulletSpeed, m_fireDirectionX ? 0 : 1, "bullet", true);
}

void ObjectMonsterFly3::AreaEntered(Collider* other) {
  // A hero's collider counts only if its own object has a HeroView.
  if (!IsDead() && IsHero(other) && other->Get<HeroView>()) GameController::UpdateHealth(-1);
}

void ObjectMonsterFly3::Dead() {
  m_shooting.Stop();
  // Ended before Die, so that the path no longer moves the dead body.
  m_flight.End();
  Die({.paysFirst = true});
}
