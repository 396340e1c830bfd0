/*
 * A picked-up gun runs in a loop of tweens. GainEnergy swells the beam and ends in Charged, which
 * shoots at the nearest living enemy; CoolDown then shrinks the beam and leads back to GainEnergy.
 * If nobody is in range the loop rests with m_readyToShoot set, until EnemyInRange shoots and
 * starts it again. m_charge holds the loop's current tween, and each bullet is bound to one
 * target.
 */
#include "objects/pickups/object_energy_gun.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "enemies/object_base.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectEnergyGun, Companion) {
  FIELDS(m_shootDuration, m_powShootDuration, m_attackRange, m_bulletCircularOffset, m_bulletSpeed, m_enemyFilter,
         m_isPow, m_powTime, m_bullet);
  FIELDS(m_circleCollider, m_detectEnemyCollider, m_redBeam, m_spark, m_beam, m_audioShoot, m_normalSize, m_powSize);
  METHODS(EnemyInRange);
}
COMPONENT(ObjectEnergyGunBullet, ArcBullet) {}

namespace {
constexpr float kRangeTime = 0.5f;  // until it sees as far as it can
constexpr float kSwell = 1.5f, kCoolTime = 0.1f;
constexpr int kClockwisePercent = 80;
}  // namespace

void ObjectEnergyGun::Started() {
  // Detection starts as narrow as the pickup circle; GrowRange later widens both together.
  m_detectEnemyCollider->SetRadius(m_circleCollider->Radius());
  object->SetLocalScale(Size());
  m_redBeam->SetLocalScale(Size());
  energyGunActiveEvent.Listen(this, &ObjectEnergyGun::OnGunActived);
}

void ObjectEnergyGun::OnGunActived() {
  if (m_actived) Destroy(object);
}

void ObjectEnergyGun::AreaEntered(Collider* other) {
  if (m_actived || !IsHero(other)) return;
  // Sent before m_actived is set: guns already picked up destroy themselves on this event, and
  // this one must not count among them yet.
  energyGunActiveEvent();
  m_actived = true;
  m_target = other->Get<PlayerMovement>();
  GrowRange();
  if (m_isPow) Run(IPow());
  m_beam->shrink = false;
  GainEnergy();
}

void ObjectEnergyGun::GrowRange() {
  TweenValue(this, m_circleCollider->Radius(), m_attackRange, kRangeTime, [this](float radius) {
    m_circleCollider->SetRadius(radius);
    m_detectEnemyCollider->SetRadius(radius);
  });
}

Task ObjectEnergyGun::IPow() {
  co_await Seconds(m_powTime);
  // Cleared before CoolDown, so that the next GainEnergy reads the normal size and duration, and
  // no enemy can set off a shot while the gun restarts its loop.
  m_isPow = m_readyToShoot = false;
  object->SetLocalScale(m_normalSize);
  CoolDown(m_normalSize);
}

void ObjectEnergyGun::GainEnergy() {
  m_spark->Play();
  m_redBeam->SetLocalScale(Size());
  // The cool-down is part of the interval: 3 seconds from shot to shot make 2.9 of charging and
  // 0.1 of cooling. At the fast 0.1 nothing is left to charge, and max keeps rounding from going
  // below zero.
  float seconds = std::max(0.0f, (m_isPow ? m_powShootDuration : m_shootDuration) - kCoolTime);
  m_charge = ScaleTo(m_redBeam, Size() * kSwell, seconds).OnComplete([this] { Charged(); });
}

void ObjectEnergyGun::Charged() {
  // Without a target there is no cool-down, so the beam stays swollen while the gun waits.
  if (Shoot(FindNearestTarget()))
    CoolDown(Size());
  else
    m_readyToShoot = true;
}

void ObjectEnergyGun::CoolDown(Vec2 size) {
  // The old tween must go first, or it would pull at the same scale and its end would still call
  // Charged.
  m_charge.Kill();
  m_spark->Stop();
  m_charge = ScaleTo(m_redBeam, size, kCoolTime).OnComplete([this] { GainEnergy(); });
}

// Answers an enemy that comes in while the gun is waiting. During charging and cooling
// m_readyToShoot is false and the call does nothing.
void ObjectEnergyGun::EnemyInRange(Collider* collision) {
  auto* enemy = collision->Get<ObjectBase>();
  if (!enemy || !m_readyToShoot || enemy->IsDead()) return;
  Shoot(collision->object);
  CoolDown({1, 1});
}

// Gives null when no living enemy touches the range circle. Of two at the same distance the first
// one found stays.
Object* ObjectEnergyGun::FindNearestTarget() const {
  Object* nearest = nullptr;
  float shortest = std::numeric_limits<float>::infinity();
  for (Collider* touched : Overlapping(*m_circleCollider, m_enemyFilter)) {
    auto* enemy = touched->Get<ObjectBase>();
    if (!enemy || enemy->IsDead()) continue;
    float distance = Distance(touched->object->Position(), object->Position());
    if (distance >= shortest) continue;
    shortest = distance;
    nearest = touched->object;
  }
  return nearest;
}

bool ObjectEnergyGun::Shoot(Object* target) {
  if (!target) return false;
  SoundManager::PlaySound(object->id, m_audioShoot);
  m_readyToShoot = false;
  auto* bullet = Instantiate(m_bullet.Shared(), object->Position(), object->Parent())->Get<ObjectEnergyGunBullet>();
  // About four bullets in five bend clockwise, each by its own random width.
  bool clockwise = Random::Between(0, 100) < kClockwisePercent;
  bullet->Init(m_bulletSpeed, clockwise, Random::Between(0.0f, m_bulletCircularOffset), target);
  bullet->StartMove();
  return true;
}

// --- Bullet ---

void ObjectEnergyGunBullet::Created() {
  ArcBullet::Created();
  GameController::monsterDeadEvent.Listen(this, &ObjectEnergyGunBullet::OnMonsterDead);
}

void ObjectEnergyGunBullet::AreaEntered(Collider* other) {
  // Only the chosen target stops the bullet; it passes through other enemies on its way.
  if (!m_target || other->object != m_target) return;
  m_actived = false;
  Send(other->object, "OnHit", Ref<Component>(Get<Collider>()));
  Destroy(object);
}

// When something else kills the target first, the bullet goes too, since it would have nothing
// left to hit.
void ObjectEnergyGunBullet::OnMonsterDead(Object* monster) {
  if (m_target && monster == m_target) Destroy(object);
}
