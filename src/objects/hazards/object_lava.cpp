/*
 * Sinks a hero that falls into a pool and takes all its health after a delay. AreaEntered takes
 * hold of the ball and starts IPlayerDead, which runs IPlayerSank beside it. While m_killing is
 * set, a second entry starts nothing. Restore undoes it all, whether the ball died, the level
 * ended or the pool is leaving.
 */
#include "objects/hazards/object_lava.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/main_model.h"

COMPONENT(DeadlyPool, Component) { FIELDS(m_delayKillTime, m_audioSank); }
COMPONENT(ObjectLava, DeadlyPool) {}
COMPONENT(ObjectWaterGreen, DeadlyPool) { FIELDS(m_parentBox, m_box, m_bubble); }

namespace {
constexpr float kBallGravity = 3, kSinkingGravity = 0.5f;
constexpr Vec2 kSinkingVelocity{0, -1};
constexpr float kFloats = 0.5f;  // seconds before it grows heavier
}  // namespace

void DeadlyPool::Created() {
  GameController::finishEvent.Listen(this, &DeadlyPool::Restore);
  GameController::quitEvent.Listen(this, &DeadlyPool::Restore);
  GameController::ballHurtEvent.Listen(this, &DeadlyPool::OnBallHurt);
}

void DeadlyPool::AreaEntered(Collider* other) {
  if (!CanSink(other) || !(Kind().takesAll || IsHero(other))) return;
  Splash(this, m_audioSank, other);
  if (Kind().takesAll) SoakBox(other);
  if (!IsHero(other) || m_killing || MainModel::gameInfo->health < 1) return;
  m_killing = true;
  m_player.Take(other);
  // Less gravity and a set speed of 1 downwards replace the fall, so the ball sinks slowly however
  // fast it came.
  m_player.Get()->SetGravityScale(kSinkingGravity);
  m_player.Get()->SetVelocity(kSinkingVelocity);
  Run(IPlayerDead());
}

Task DeadlyPool::IPlayerDead() {
  // Lava has no warning and goes straight on; toxic water leaves the ball a second in which it
  // still answers.
  if (Kind().warning > 0) co_await Seconds(Kind().warning);
  Run(IPlayerSank());
  GameController::ActiveInput(false);
  if (Kind().blocksPause) MainModel::blockPause = true;
  co_await Seconds(m_delayKillTime);
  // A ball that was hurt a moment ago is still immune.
  while (MainModel::gameInfo->immortal()) co_await NextFrame();
  GameController::UpdateHealth(-MainModel::gameInfo->health);
}

// Of whatever it died: it must not be killed again when it comes back.
void DeadlyPool::OnBallHurt(bool isDead) {
  if (isDead) Restore();
}

Task DeadlyPool::IPlayerSank() {
  co_await Seconds(kFloats);
  while (m_player) {
    m_player.GrowHeavier();
    co_await NextFrame();
  }
}

void DeadlyPool::AreaLeft(Collider* other) {
  if (!CanSink(other)) return;
  // A hero that gets out while its death is pending makes no splash.
  if (!IsHero(other) || m_killing) Splash(this, m_audioSank, other);
}

void DeadlyPool::Leaving() {
  if (!m_killing) return;
  Restore();
  GameController::ActiveInput(true);
}

void DeadlyPool::Restore() {
  StopTasks();
  // Must come before m_killing is cleared: a pool that isn't killing leaves the block alone.
  if (m_killing && Kind().blocksPause) MainModel::blockPause = false;
  m_killing = false;
  if (m_player) m_player.Get()->SetGravityScale(kBallGravity);
  m_player.Release();
}

void ObjectWaterGreen::Started() {
  Vec2 offset = m_parentBox->Offset();
  float width = m_parentBox->Size().x;
  m_box->SetSize(m_parentBox->Size());
  m_box->SetOffset({offset.x, offset.y - 0.5f});
  if (!m_bubble) return;
  m_bubble->boxSize = {width, 0};
  // The rate grows with the width, so wide and narrow pools bubble equally densely.
  m_bubble->rate = width;
}
