/*
 * Leaves the hopping to m_hops and tells it when to start, step, freeze, stop and die. The boss
 * itself decides whether a call matters at all: before the fight and after death, hurts and the
 * ball's loss or return are ignored.
 */
#include "enemies/bosses/object_boss_rock.h"

COMPONENT(ObjectBossRock, ObjectBoss) {
  FIELDS(m_isRight, m_moveSpeed, m_jumpPower, m_box, m_layerGround, m_body, m_audioJump, m_audioLanding);
}

namespace {
constexpr float kAfterRevival = 1;  // for the player to find back into the game
}

BossAppearance ObjectBossRock::Appearance() const { return {.portalWait = 0.5f, .body = BossAppearance::Grows}; }

void ObjectBossRock::Init() {
  m_hops.Init(this,
              {.body = m_rigidbody,
               .box = m_box,
               .ground = m_layerGround,
               .moveSpeed = m_moveSpeed,
               .jumpPower = m_jumpPower,
               .jump = m_audioJump,
               .landing = m_audioLanding},
              m_isRight);
}

void ObjectBossRock::StartBoss() { m_hops.Start(); }

void ObjectBossRock::PhysicsStep() {
  ObjectBoss::PhysicsStep();
  m_hops.Step();
}

void ObjectBossRock::OnHurt() {
  if (!FightBegan() || IsDead()) return;
  ObjectBoss::OnHurt();
  // Asked again because the base call may have taken the last of its health, and a dying boss must
  // not be frozen.
  if (!IsDead()) m_hops.Freeze();
}

void ObjectBossRock::Dead() {
  // Has to come before Run, or it would stop the death task as well.
  StopTasks();
  Run(IDead());
}

Task ObjectBossRock::IDead() {
  // Goes first, so that the body can't hurt the ball while the death plays out.
  m_body->SetActive(false);
  co_await m_hops.IDie();
  OnDeadFinish(true);
  Destroy(object);
}

// --- The ball is lost, and comes back ---

void ObjectBossRock::OnFinish(bool) {
  if (!FightBegan() || IsDead()) return;
  m_hops.Stop();
  spine->Play("idle", true);
}

void ObjectBossRock::OnResetSavePoint(std::optional<Vec2>) {
  if (FightBegan() && !IsDead()) m_hops.Start(kAfterRevival);
}
