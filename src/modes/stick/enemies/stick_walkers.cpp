/*
 * Drives walkers by physics steps and by the ends of their clips. PhysicsStep handles the sound,
 * the attack timer and the walking. GoOn picks patrol or facing the fighter whenever something
 * ends; it does nothing for one that is dead, held back, hit or attacking, so callers clear those
 * states first. Near the fighter, the end of a looped clip starts ReadyAttackMoveStepComplete,
 * which chooses the next step. Events of the attack clip call Throw, which asks the subclass for
 * its Target.
 */
#include "modes/stick/enemies/stick_walkers.h"

#include "core/sound_manager.h"
#include "enemies/enemy_moves.h"
#include "modes/stick/enemies/st_enemy_bullet.h"

COMPONENT(StickWalker, StickMonster) {
  FIELDS(m_bulletDamage, m_moveSpeed, m_attackDuration, m_groundLayer, m_wallLayer, m_maxBulletHeight);
  FIELDS(m_attackAreaSize, m_followAreaSize, m_activeRange, m_followRange, m_bullet, m_shotPoint);
  FIELDS(m_audioShoot, m_audioDead, m_audioWalk);
  METHODS(FollowPlayer, UnFollowPlayer);
}
COMPONENT(STMonsterSkeleton, StickWalker) { FIELDS(m_minAttackRange); }
COMPONENT(STMonsterStaffens, StickWalker) { FIELDS(m_attackRange); }

namespace {
constexpr float kWallMargin = 0.2f, kEdgeMargin = 1;
constexpr int kRests = 20, kTurns = 49;  // in how many of a hundred steps

// The velocity of a free flight that rises that far above its target, or only falls if it starts higher.
Vec2 ThrowTo(Vec2 way, float height, float gravity) {
  float rise = way.y + height;
  // Time up to the peak plus time down to the target. With gravity 10, height 5 and a target 10 to
  // the right on the same level, that is 1 + 1 seconds, and the velocity is {5, 10}. If even the
  // peak would lie below the start, only the fall counts, and the upward speed comes out as 0.
  float time =
      rise >= 0 ? std::sqrt(2 * rise / gravity) + std::sqrt(2 * height / gravity) : std::sqrt(-2 * way.y / gravity);
  return {way.x / time, way.y / time + gravity * time / 2};
}
}  // namespace

void StickWalker::Created() {
  StickMonster::Created();
  m_collider = Get<BoxCollider>();
  m_direction = object->LocalScale().x < 0 ? -1 : 1;
  m_activeRange->SetSize(m_attackAreaSize);
  m_followRange->SetSize(m_followAreaSize);
}

void StickWalker::Started() {
  StickMonster::Started();
  if (m_moveSpeed != 0) GoOn();
}

// --- What it is about ---

void StickWalker::GoOn() {
  if (IsDead() || !startBehaviour || m_hitting || bodyState == State::Attacking) return;
  m_lookAtPlayer ? ReadyAttack() : Patrol();
}

void StickWalker::Patrol() {
  Face(object, m_direction);
  Loop("walk");
}

void StickWalker::ReadyAttack() {
  StopMove();
  FaceFighter();
  Loop("walk");
}

void StickWalker::FollowPlayer() {
  m_lookAtPlayer = true;
  GoOn();
}

void StickWalker::UnFollowPlayer() {
  m_lookAtPlayer = false;
  GoOn();
}

void StickWalker::StartBehaviour() {
  StickMonster::StartBehaviour();
  m_activeRange->object->SetActive(true);
  m_followRange->object->SetActive(true);
  // Only after the base call, which sets startBehaviour; GoOn would return without it.
  GoOn();
}

void StickWalker::PauseBehaviour() {
  StickMonster::PauseBehaviour();
  // The base has replaced the hit's clip with idle. Left set, this would block GoOn after the next
  // StartBehaviour.
  m_hitting = false;
  m_activeRange->object->SetActive(false);
  m_followRange->object->SetActive(false);
  m_soundWalk.Release();
}

// --- Its ways ---

void StickWalker::PhysicsStep() {
  if (IsDead() || !startBehaviour) return;
  UpdateSoundWalk();
  if (bodyState == State::Attacking) return;
  // Also counts while the fighter is away, so one who comes late may be attacked at once.
  m_attackTimer += Time::Delta();
  if (m_canAttack && m_attackTimer >= m_attackDuration) return Attack();
  if (m_moveSpeed != 0 && IsGrounded()) Move();
}

void StickWalker::Move() {
  if (m_lookAtPlayer && spine->ClipOn(0) == "idle") return;
  bool blocked = Blocked(m_direction);
  bool waits = blocked && Blocked(-m_direction);  // on a narrow place
  // Turns round only if the other way is free. Blocked on both sides, it keeps its direction and
  // stands still.
  if (blocked && !waits) {
    m_direction = -m_direction;
    m_lookAtPlayer ? UpdateMoveAnimation() : Face(object, m_direction);
  }
  myRigidbody->SetVelocity({waits ? 0 : m_moveSpeed * static_cast<float>(m_direction), myRigidbody->Velocity().y});
}

bool StickWalker::Blocked(int direction) const {
  Bounds body = m_collider->WorldBounds();
  return WalkProbe{body, kWallMargin, m_wallLayer}.Wall(direction) ||
         WalkProbe{body, kEdgeMargin, m_groundLayer}.Edge(direction);
}

bool StickWalker::IsGrounded() const { return OnGround(*m_collider, m_groundLayer); }

void StickWalker::StopMove() { myRigidbody->SetVelocity({0, myRigidbody->Velocity().y}); }

int StickWalker::SideOfFighter() const { return FighterPosition().x > object->Position().x ? 1 : -1; }

void StickWalker::FaceFighter() {
  m_direction = SideOfFighter();
  Face(object, m_direction);
}

// Looks at the fighter whichever way it walks: with him on the right and m_direction at -1, it
// backs off in "walk_back".
void StickWalker::UpdateMoveAnimation() {
  int side = SideOfFighter();
  Face(object, side);
  if (!m_hitting) Loop(m_direction == side ? "walk" : "walk_back");
}

void StickWalker::Loop(const char* clip) {
  spine->Play(clip, true).OnComplete([this] {
    // Read when the clip ends, not when it starts, so a walk begun on patrol also leads to a
    // choice once the fighter is near.
    if (m_lookAtPlayer) m_moveStep.Run(this, ReadyAttackMoveStepComplete());
  });
}

// Near the fighter, each of its steps ends with a new choice.
Task StickWalker::ReadyAttackMoveStepComplete() {
  co_await WaitUntil([this] { return !m_hitting && IsGrounded(); });
  // Checked after the wait, during which an attack may have begun or the fighter may have gone.
  if (bodyState == State::Attacking || !m_lookAtPlayer || !startBehaviour) co_return;
  if (Random::Between(0, 100) < kRests) {
    StopMove();
    FaceFighter();
    Loop("idle");
    co_return;
  }
  // Drawn only for the 80 of 100 steps that don't rest, so about 39 turn round and 41 go on.
  if (Random::Between(0, 100) < kTurns) m_direction = -m_direction;
  UpdateMoveAnimation();
}

void StickWalker::UpdateSoundWalk() {
  if (std::abs(myRigidbody->Velocity().x) < m_moveSpeed / 2 || bodyState == State::Attacking)
    m_soundWalk.Release();
  else if (AudioHelper* playing = m_soundWalk.Get())
    playing->SetPosition(object->Position(), false);
  else
    m_soundWalk = SoundManager::PlaySound3D(object->id, m_audioWalk, kHearing, true, object->Position());
}

// --- The fight ---

void StickWalker::Attack() {
  StickMonster::Attack();
  StopMove();
  FaceFighter();
  SoundManager::PlaySound(object->id, m_audioShoot);
  m_attackTimer = 0;
  spine->Play(AttackClip(), false).OnEvent([this](std::string_view) { Throw(); }).OnComplete([this] {
    AttackComplete();
  });
}

void StickWalker::AttackComplete() {
  StickMonster::AttackComplete();
  m_hitting = false;
  GoOn();
}

void StickWalker::Throw() {
  auto* bullet = NewBullet(m_bullet, m_bulletDamage, m_shotPoint->Position());
  auto* body = bullet->Get<Body>();
  // Gravity points down, so its sign is turned; the body's own scale keeps the arc right for
  // lighter or heavier bullets.
  body->SetVelocity(ThrowTo(Target() - body->Position(), m_maxBulletHeight, -Gravity().y * body->GravityScale()));
  bullet->Init({}, 0);
}

void StickWalker::OnHit(Blow attackerInfor) {
  if (IsDead()) return;
  // A hit during an attack doesn't count here, as AttackComplete will lead on from there.
  m_hitting = bodyState != State::Attacking;
  StickMonster::OnHit(attackerInfor);
}

void StickWalker::OnResumeAfterHit() {
  m_hitting = false;
  GoOn();
}

void StickWalker::Dead() {
  StickMonster::Dead();
  // Otherwise a choice still waiting could start a walking clip after the death.
  m_moveStep.Stop();
  m_soundWalk.Release();
  SoundManager::PlaySound(object->id, m_audioDead);
}

// --- Where the shots land ---

Vec2 STMonsterSkeleton::Target() {
  Vec2 me = object->Position();
  float target = FighterPosition().x;
  // Attack has turned it to the fighter, so this adds distance beyond him: one who stands 1 unit
  // ahead gets a throw that lands 4 ahead.
  if (std::abs(target - me.x) < m_minAttackRange) target += m_minAttackRange * static_cast<float>(m_direction);
  return {target, me.y};
}

Vec2 STMonsterStaffens::Target() {
  // Set by the first throw and kept until AttackComplete clears it, so the next attack measures
  // afresh from where the monster then stands.
  if (!m_targetPos) m_targetPos = Vec2(object->Position()) + Vec2{m_attackRange * static_cast<float>(m_direction), 0};
  return *m_targetPos;
}

void STMonsterStaffens::AttackComplete() {
  m_targetPos.reset();
  StickWalker::AttackComplete();
}
