/*
 * Flies a bullet that the fighter can strike, and settles what it hits. The first strike sends it
 * back faster if m_canInvertMovement allows it; other strikes slow it for a while. On landing it
 * passes on the blow given to Init, bursts, and may leave a wave on ground or wall. Init has to
 * come before a landing can deal damage, as it stores that blow.
 */
#include "modes/stick/enemies/st_enemy_bullet_attackable.h"

#include "core/st_game_controller.h"
#include "modes/stick/enemies/st_object_bullet_wave.h"
#include "modes/stick/fighter/st_player_controller.h"

COMPONENT(STEnemyBulletAttackable, STObjectInteractive) {
  FIELDS(m_fxExplosion, m_autoDestroy, m_timeDestroy, m_fromMonster, m_noNeedInit, m_canRotate, m_rotateSpeed);
  FIELDS(m_bulletUI, m_audioExplode, m_slowSpeedRatio, m_slowTime, m_canInvertMovement);
  FIELDS(m_wave, m_waveSpreadOutRange, m_waveDamage);
}

namespace {
constexpr float kReturnSpeed = 1.5f;  // of the speed at which it came
constexpr float kRemains = 0.2f;      // unseen, after it burst
}  // namespace

void STEnemyBulletAttackable::Init(Vec2 direction, float speed, Blow damageDealerInfo) {
  // ISlowdown returns to this speed. A bullet sent back passes through here again, so from 10 its
  // base becomes 15.
  m_baseSpeed = speed;
  m_damageDealerInfor = std::move(damageDealerInfo);
  Launch(direction, speed);
}

// --- Struck ---

void STEnemyBulletAttackable::OnHit(Blow) {
  if (!m_start) return;
  if (m_canInvertMovement && !m_inverted)
    InvertMovement();
  else
    m_slowdownRoutine.Run(this, ISlowdown());
}

void STEnemyBulletAttackable::InvertMovement() {
  m_inverted = true;
  Init(-m_direction, m_speed * kReturnSpeed, m_damageDealerInfor);
  Run(IPassThrough());
}

// What it overlaps at that moment isn't struck.
Task STEnemyBulletAttackable::IPassThrough() {
  auto* collider = Get<Collider>();
  collider->SwitchOn(false);
  co_await NextFrame();
  collider->SwitchOn(true);
}

Task STEnemyBulletAttackable::ISlowdown() {
  // Taken from the base speed, not the present one, so repeated strikes don't slow it further and
  // further.
  m_speed = m_baseSpeed * m_slowSpeedRatio;
  co_await Seconds(m_slowTime);
  m_speed = m_baseSpeed;
}

// --- Landing ---

void STEnemyBulletAttackable::CollisionBegan(const Collision& collision) {
  const Object* surface = collision.object;
  // Land comes first because the wave belongs to bullets that end here. Its delayed Destroy leaves
  // the object usable for ActiveWave.
  if (Land(collision.collider) && m_wave && (surface->tag == "ground" || surface->tag == "wall")) ActiveWave(collision);
}

bool STEnemyBulletAttackable::Land(const Collider* on) {
  // Once sent back, the bullet no longer counts as a monster's, so EndsAt judges its targets anew.
  if (!EndsAt(on->object, m_fromMonster && !m_inverted)) return false;
  if (m_damageDealerInfor) HitTarget(on);
  ExplosionEffect();
  Destroy(object, kRemains);
  return true;
}

void STEnemyBulletAttackable::HitTarget(const Collider* target) const {
  if (target->Get<STPlayerController>())
    STGameController::HitPlayer(m_damageDealerInfor);
  else
    Strike(target->object, m_damageDealerInfor);
}

void STEnemyBulletAttackable::ActiveWave(const Collision& contact) {
  // A collision may report no points; the bullet's own place serves then.
  Vec2 place = contact.points.empty() ? Vec2(object->Position()) : contact.points.front();
  Object* wave = Instantiate(m_wave.Shared(), Vec3(place), object->Parent());
  // Turns the wave's up direction onto the surface normal: 0 degrees on flat ground, a quarter
  // turn on an upright wall.
  wave->SetRotation(SignedAngle({0, 1}, contact.normal));
  wave->Get<STObjectBulletWave>()->Init(m_waveSpreadOutRange, m_waveDamage);
}
