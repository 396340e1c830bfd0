/*
 * Runs an endless cycle of rest and attack, in which the attack clip's own event releases the
 * bullet. Touching the monster costs the hero a heart. Dead ends the cycle before it hands over to
 * Die.
 */
#include "enemies/monsters/fire_breather.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "enemies/monsters/object_monster_fire_bullet.h"

COMPONENT(FireBreather, Monster) {
  FIELDS(m_damage, m_bulletSpeed, m_timeShoot, m_bullet, m_audioHurt);
  METHODS(Hurt);
}

void FireBreather::Started() {
  Monster::Started();
  ExpectHealthBar(*this);
  spine->clipEvent.Listen(this, [this](std::string_view clip, std::string_view event) {
    // Ties the shot to a moment within the clip: ScheduleShoot just plays "attack" and never calls
    // Shoot itself.
    if (clip == "attack" && event == "attackready") Shoot();
  });
  spine->Play(RestClip(), true);
  if (m_timeShoot > 0) m_shooting.Run(this, ScheduleShoot(), Until::Destroyed);
}

Task FireBreather::ScheduleShoot() {
  while (true) {
    co_await Seconds(m_timeShoot);
    lockHurt = true;
    co_await spine->Play("attack", false);
    lockHurt = false;
    spine->Play(RestClip(), true);
  }
}

void FireBreather::Shoot() {
  if (!m_bullet) return;
  // m_bullet stays an inactive pattern, so each copy must be switched on.
  Object* bullet = Copy(m_bullet.Get(), object->Parent());
  bullet->SetActive(true);
  bullet->Get<ObjectMonsterFireBullet>()->Init(m_damage, m_bulletSpeed, ShootsDown() ? 1 : 0, "bullet", true);
}

void FireBreather::AreaEntered(Collider* other) {
  if (!IsDead() && IsHero(other)) GameController::UpdateHealth(-1);
}

void FireBreather::Dead() {
  // Must come before Die, or the cycle would play its attack or rest clip over the death clip.
  m_shooting.Stop();
  // From here on it burns nobody, though the body stays until the death clip has ended.
  Get<Collider>()->SwitchOn(false);
  Die({.paysFirst = true});
}
