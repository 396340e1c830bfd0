/*
 * Shares walking, blows and death between the viking bosses. PhysicsStep drives the body only
 * while m_moving is set; everything else runs in m_interlude, where a new task replaces the old
 * one, so whoever starts one clears m_moving first and ends with MoveHorizontal, unless it is
 * dying.
 */
#include "enemies/bosses/viking_boss.h"

#include "enemies/enemy_moves.h"
#include "enemies/mace_blow.h"

COMPONENT(VikingBoss, ObjectBoss) { FIELDS(m_movementSpeed); }

namespace {
constexpr float kStunned = 1;      // by a blow
constexpr float kLastBlow = 0.5f;  // from the last blow to its death
}  // namespace

BossAppearance VikingBoss::Appearance() const { return {.portalWait = 0.5f, .body = BossAppearance::Grows}; }

// --- Walking ---

void VikingBoss::StartBoss() { MoveHorizontal(object->LocalScale().x > 0 ? 1 : -1); }

void VikingBoss::MoveHorizontal(int direction) {
  m_moving = true;
  m_moveDirection = direction;
  Face(object, direction);
  spine->Play("walk", true);
}

bool VikingBoss::Stands() const { return Landed(*m_rigidbody, *Box(), m_wallLayer); }

void VikingBoss::PhysicsStep() {
  ObjectBoss::PhysicsStep();
  if (m_moving) LookAhead();
  // Asked a second time because LookAhead may have started a jump.
  if (m_moving) m_rigidbody->SetVelocity({m_movementSpeed * static_cast<float>(m_moveDirection), 0});
}

// --- Blows ---

void VikingBoss::CollisionBegan(const Collision& collision) {
  // TakeMaceBlow comes first, so it runs for every collision, even before the fight.
  if (!TakeMaceBlow(this, collision) || !FightBegan() || IsDead()) return;
  m_moving = false;
  m_rigidbody->SetVelocity({});
  Hurt(1);
  if (!IsDead()) m_interlude.Run(this, IDelayResumeMove());
}

// A blow in the air ends its jump; it falls first.
Task VikingBoss::IDelayResumeMove() {
  auto stands = [this] { return Stands(); };
  spine->Play("hit", false);
  spine->Queue(0, "idle", true);
  co_await Seconds(kStunned);
  co_await WaitUntil(stands);
  MoveHorizontal(m_moveDirection);
}

void VikingBoss::Dead() {
  m_moving = false;
  m_interlude.Run(this, IDead());
}

Task VikingBoss::IDead() {
  auto stands = [this] { return Stands(); };
  spine->Play(LastClip(), false);
  co_await Seconds(kLastBlow);
  co_await WaitUntil(stands);
  // Only once it stands, or it would hang in the air during "dead".
  m_rigidbody->SetSimulated(false);
  co_await spine->Play("dead", false);
  Died();
  OnDeadFinish(true);
  // Comes last, since this coroutine belongs to the object it destroys.
  Destroy(object);
}
