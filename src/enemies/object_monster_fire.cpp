/*
 * Alternates between rest and attack until it dies, and lets a clip event, not the timer, release
 * each fireball. ScheduleShoot drives the clips, the listener set up in Started calls Shoot, and
 * Dead ends the cycle.
 */
#include "enemies/object_monster_fire.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "enemies/object_monster_fire_bullet.h"

COMPONENT(ObjectMonsterFire, Monster) {
  FIELDS(m_damage, m_bulletSpeed, m_timeShoot, m_bullet, m_effectDead, m_audioHurt);
  METHODS(Hurt);
}
COMPONENT(ObjectMonsterFireChild, Component) {}

void ObjectMonsterFire::Started() {
  Monster::Started();
  ExpectHealthBar(*this);
  spine->clipEvent.Listen(this, [this](std::string_view clip, std::string_view event) {
    if (clip == "attack" && event == "attackready") Shoot();
  });
  m_shooting.Run(this, ScheduleShoot(), Until::Destroyed);
}

Task ObjectMonsterFire::ScheduleShoot() {
  while (true) {
    // Hits may show during the rest but not during the attack, whose clip must run on to reach its
    // "attackready" event. The rest goes on counting while a hit shows.
    lockHurt = false;
    spine->Play("idle", true);
    co_await Seconds(m_timeShoot);
    lockHurt = true;
    co_await spine->Play("attack", false);
  }
}

void ObjectMonsterFire::Shoot() {
  // Placed beside the monster, so a ball in flight doesn't turn, move or vanish with it.
  Object* bullet = Copy(m_bullet.Get(), object->Parent());
  bullet->SetActive(true);
  bullet->Get<ObjectMonsterFireBullet>()->Init(m_damage, m_bulletSpeed, 0, "", true);
}

void ObjectMonsterFire::AreaEntered(Collider* other) {
  if (!IsDead() && IsHero(other)) GameController::UpdateHealth(-1);
}

void ObjectMonsterFireChild::AreaEntered(Collider* other) {
  // Needs a parent object; if that is no ObjectMonsterFire, the touch does nothing.
  if (auto* monster = object->Parent()->Get<ObjectMonsterFire>()) monster->AreaEntered(other);
}

void ObjectMonsterFire::Dead() {
  // First of all, or the cycle would go on to play "idle" or "attack" over its death.
  m_shooting.Stop();
  Get<Collider>()->SwitchOn(false);
  Die({.paysFirst = true});
}
