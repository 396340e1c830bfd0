/*
 * Runs turrets on a timer. While m_canAttack is set, Frame lets the subclass aim, counts up to
 * m_shotDuration and calls Attack; the events of the attack clip call Shoot, and its end leads to
 * AttackComplete, which lets the timer run again.
 */
#include "modes/stick/enemies/stick_turrets.h"

#include "modes/stick/enemies/st_enemy_bullet.h"

COMPONENT(StickTurret, StickMonster) {
  FIELDS(m_bulletDamage, m_bullet, m_bulletSpeed, m_shotDuration, m_attackRange, m_attackAreaOffset);
  FIELDS(m_attackRangeCollider, m_audioAttack, m_audioDead);
}
COMPONENT(STMonsterPlinky, StickTurret) { FIELDS(m_bulletPerShoot, m_firstShootDirection); }
COMPONENT(STMonsterScout, StickTurret) { FIELDS(m_lerpTime); }

namespace {
constexpr Vec2 kDrawnTowards{-1, 0};  // turrets and their bullets
constexpr Vec2 kChest{0, 1};          // of the fighter, from his feet
}  // namespace

void StickTurret::Created() {
  StickMonster::Created();
  m_attackRangeCollider->SetRadius(m_attackRange);
  m_attackRangeCollider->SetOffset(m_attackAreaOffset);
}

void StickTurret::Frame() {
  if (IsDead() || !m_canAttack || !startBehaviour) return;
  LookAtPlayer();
  // The count is kept when the fighter leaves: if he goes after 2 of 3 seconds, only 1 is left on
  // his return.
  m_shotTimer += Time::Delta();
  if (m_shotTimer < m_shotDuration) return;
  m_shotTimer = 0;
  Attack();
}

void StickTurret::Attack() {
  StickMonster::Attack();
  // Frame returns early while this is false, so timer and aim rest during the clip.
  m_canAttack = false;
  spine->Play(AttackClip(), false).OnEvent([this](std::string_view) { Shoot(); }).OnComplete([this] {
    AttackComplete();
  });
}

void StickTurret::AttackComplete() {
  StickMonster::AttackComplete();
  spine->Play("idle", true);
  m_canAttack = true;
}

void StickTurret::ShootTowards(Vec2 direction, float ahead) const {
  auto* bullet = NewBullet(m_bullet, m_bulletDamage, Vec2(object->Position()) + direction * ahead);
  bullet->object->SetRotation(SignedAngle(kDrawnTowards, direction));
  bullet->Init(direction, m_bulletSpeed);
  SoundManager::PlaySound(object->id, m_audioAttack);
}

void StickTurret::OnDeadFinish() {
  SoundManager::PlaySound(object->id, m_audioDead);
  StickMonster::OnDeadFinish();
}

void STMonsterPlinky::Shoot() {
  if (m_bulletPerShoot <= 0) return;
  // In whole degrees: 4 bullets fly 90 apart, while 7 fly 51 apart and leave 54 between the last
  // and the first.
  int step = 360 / m_bulletPerShoot;
  float first = AngleOf(m_firstShootDirection);
  for (int i = 0; i < m_bulletPerShoot; ++i) ShootTowards(FromAngle(first + static_cast<float>(step * i)));
}

void STMonsterScout::LookAtPlayer() {
  // Shots use this direction itself, not the angle of the eye, which still lags behind.
  m_lookDirection = (FighterPosition() + kChest - Vec2(object->Position())).Normalized();
  Object* eye = spine->object;
  float way = DeltaAngle(eye->Rotation(), SignedAngle(kDrawnTowards, m_lookDirection));
  // With 0.3, a gap of 100 degrees shrinks to 70 in one frame and to 49 in the next.
  eye->SetRotation(eye->Rotation() + way * m_lerpTime);
}
