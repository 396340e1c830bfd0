/*
 * Moves a heavy enemy by a coroutine that ties each hop to its clips: crouch, launch, flight,
 * landing. Init comes first, then Start; Step must run alongside to turn it at walls. Start and
 * Freeze share m_jumpTimer, while IDie stops that timer and runs in its caller's task. Freezing
 * switches the body's simulation off, so the ways out of it switch it on again.
 */
#include "enemies/monsters/hops.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "enemies/enemy_moves.h"
#include "enemies/object_base.h"

namespace {
constexpr float kFrozen = 0.25f;    // by a hit
constexpr float kWallReach = 0.3f;  // beyond its side
constexpr float kWallDrop = 0.5f;   // the ray runs that far below its middle
}  // namespace

void Hops::Init(ObjectBase* hopper, const Kind& kind, bool toRight) {
  m_hopper = hopper;
  m_kind = kind;
  Turn(toRight ? 1 : -1);
}

void Hops::Turn(int direction) {
  m_direction = direction;
  Vec2 velocity = m_kind.body->Velocity();
  // Keeps the speed and changes its sign: 4 becomes -4 for direction -1. Standing between hops it
  // stays 0, and the new direction counts from the next launch.
  m_kind.body->SetVelocity({std::abs(velocity.x) * static_cast<float>(direction), velocity.y});
  Face(m_hopper->object, direction * m_kind.looks);
}

void Hops::Start(float wait) {
  m_start = true;  // a hit before it hops leads to its hops too
  m_kind.body->SetSimulated(true);
  m_jumpTimer.Run(m_hopper, IHop(wait));
}

void Hops::Stop() {
  m_start = false;
  m_jumpTimer.Stop();
  // A freeze may have been cut short with the body still held in the air.
  m_kind.body->SetSimulated(true);
}

Task Hops::IHop(float wait) {
  if (wait > 0) co_await Seconds(wait);
  auto grounded = [this] { return Landed(*m_kind.body, *m_kind.box, m_kind.ground); };
  auto* spine = m_hopper->spine.Get();
  while (m_start) {
    co_await spine->Play("jump_1", false);
    PlayAtCenter(m_kind.jump);
    m_kind.body->SetVelocity({m_kind.moveSpeed * static_cast<float>(m_direction), m_kind.jumpPower});
    GameController::ShakeCameraWeak();
    // The ground is first looked for after this clip; right after the launch the feet are still
    // close enough to pass as landed.
    co_await spine->Play("jump_2", false);
    spine->Play("jump_3", true);
    co_await WaitUntil(grounded);
    // Without this it would slide on through the landing clips.
    m_kind.body->SetVelocity({0, m_kind.body->Velocity().y});
    PlayAtCenter(m_kind.landing);
    GameController::ShakeCamera();
    co_await spine->Play("jump_4", false);
    co_await spine->Play("jump_5", false);
  }
}

void Hops::PlayAtCenter(const Sound& sound) {
  SoundManager::PlaySound3D(m_hopper->object->id, sound, kHearing, false, m_hopper->center->Position());
}

void Hops::Step() {
  if (!m_start || m_hopper->IsDead()) return;
  Bounds box = m_kind.box->WorldBounds();
  Vec2 ahead{static_cast<float>(m_direction), 0};
  // The ray starts in the middle, so the half width is part of its length: a half width of 1 gives
  // 1.3.
  if (Raycast(box.center - Vec2{0, kWallDrop}, ahead, box.half.x + kWallReach, {m_kind.ground, false}))
    Turn(-m_direction);
}

// --- Hits ---

void Hops::Freeze() { m_jumpTimer.Run(m_hopper, IFreeze()); }

Task Hops::IFreeze() {
  m_kind.body->SetSimulated(false);
  co_await Seconds(kFrozen);
  co_await IFall();
  // Ends at once if m_start is false, so an enemy that wasn't hopping just falls.
  co_await IHop(0);
}

Task Hops::IFall() {
  auto grounded = [this] { return Landed(*m_kind.body, *m_kind.box, m_kind.ground); };
  m_kind.body->SetSimulated(true);
  // Drops the speed from before the freeze, so it comes straight down.
  m_kind.body->SetVelocity({});
  co_await WaitUntil(grounded);
}

Task Hops::IDie() {
  // Stops the hops first, or they would go on setting velocities and clips during the fall.
  m_jumpTimer.Stop();
  co_await IFall();
  // Holds the body where it landed while the death clip plays.
  m_kind.body->SetSimulated(false);
  co_await m_hopper->spine->Play("dead", false);
}
