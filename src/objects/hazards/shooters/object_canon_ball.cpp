/*
 * Takes a living ball in, hides it for some frames, slides it to the mouth and waits for a
 * control; the event of the clip "attack" then shoots it along m_direction until it is walled.
 * m_active keeps the barrel closed from the touch to the control, and m_ready lets controls count
 * only once the ball is at the mouth. The dynamic barrel goes through the same stages but aims
 * anew in each physics step.
 */
#include "objects/hazards/shooters/object_canon_ball.h"

#include "core/game_controller.h"
#include "objects/hazards/shooters/turns.h"
#include "play/display/input_controller.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectCanonBall, BallHolder) { FIELDS(m_speed, m_spine, m_target, m_audioSwallow, m_audioShoot); }
COMPONENT(ObjectCanonBallDynamic, ObjectCanonBall) { FIELDS(m_shotPoint); }
COMPONENT(ObjectCanonBallRotate, Component) { FIELDS(m_spine, m_target); }

namespace {
constexpr int kHiddenFrames = 3;
constexpr float kPushTime = 0.5f;
constexpr float kProbePerSpeed = 0.025f;
}  // namespace

void ObjectCanonBall::Created() {
  BallHolder::Created();
  InputController::leftAction.Listen(this, &ObjectCanonBall::OnInteraction);
  InputController::rightAction.Listen(this, &ObjectCanonBall::OnInteraction);
  InputController::jumpAction.Listen(this, &ObjectCanonBall::OnInteraction);
  GameController::loadSavePointEvent.Listen(this, &ObjectCanonBall::OnRevive);
}

Task ObjectCanonBall::IStart() {
  co_await NextFrame();
  Aim();
  co_await NextFrame();
  TakeDirection();
}

void ObjectCanonBall::Aim() { AimAt(m_spine, m_target->Position()); }

void ObjectCanonBall::TakeDirection() { m_direction = (Vec2(m_target->Position()) - Chamber()).Normalized(); }

void ObjectCanonBall::AreaEntered(Collider* other) {
  auto* ball = LivingBall(other);
  if (m_active || !ball) return;
  Take(ball);
  // Set before the task starts, so another touch can't take the ball a second time.
  m_active = true;
  Run(IPrepare());
}

Task ObjectCanonBall::IPrepare() {
  m_soundSwallow = SoundManager::PlaySound(object->id, m_audioSwallow);
  auto* view = m_player->Get<HeroView>();
  view->Visible(false);
  m_player->SetWallCheck(false);
  // The barrel must be its parent before the push, because Mouth() is given in the barrel's own
  // space.
  m_player->object->SetParent(object);
  m_player->object->SetPosition(Chamber());
  co_await Frames(kHiddenFrames);
  view->Visible(true);
  m_push = LocalMoveTo(m_player->object, Mouth(), kPushTime);
  co_await m_push;
  // Back on before the shot, whose flight ends only by this check.
  m_player->SetWallCheck(true);
  m_ready = true;
}

void ObjectCanonBall::OnInteraction() {
  if (!m_ready || !Holding()) return;
  // Cleared at the press, so that another press during the clip doesn't start it again.
  m_active = m_ready = false;
  m_spine->Play("attack", false)
      .OnEvent([this](std::string_view event) {
        // The ball may have been lost between the press and this event, so it is asked again.
        if (event == "attack" && Holding()) Run(IShoot());
      })
      .OnComplete([this] { m_spine->Play("idle", true); });
}

Task ObjectCanonBall::IShoot() {
  m_soundShoot = SoundManager::PlaySound(object->id, m_audioShoot);
  m_player->object->SetParent(m_player->firstParent());
  m_player->SetTrigger(true);
  m_player->ImproveWallCheckDistance(WallProbe(), m_direction);
  m_player->playerRigidbody->SetVelocity(m_direction * m_speed);
  // A shot straight up, with x 0, counts as -1.
  m_player->SetFaceDirection(m_direction.x > 0 ? 1 : -1);
  while (!m_player->isWalled()) {
    GameController::UpdateTargetYCamera(m_player->object->Position().y);
    co_await NextFrame();
  }
  GiveBack();
}

void ObjectCanonBall::Lost() {
  // Ends whichever stage the ball was in, so that no task or push goes on with a ball that is no
  // longer held.
  StopTasks();
  m_push.Kill();
  m_active = m_ready = false;
}

// A barrel whose ball was hurt inside stays closed until the next revival.
void ObjectCanonBall::OnBallHurt(bool isDead) {
  // Read before the ball is let go. After the press it is already false, so a ball hurt in flight
  // leaves the barrel open.
  bool closed = m_active;
  GiveBack();
  m_active = closed;
}

Task ObjectCanonBallDynamic::IStart() {
  co_await ObjectCanonBall::IStart();
  // One unit ahead of the chamber, as the direction has length 1.
  m_shotPoint->SetPosition(Chamber() + m_direction);
  co_await NextFrame();
  m_start = true;
}

void ObjectCanonBallDynamic::PhysicsStep() {
  if (!m_start) return;
  Aim();
  TakeDirection();
}

// Grows with the speed: 0.125 at speed 5, and 1, the base's value, at 40.
float ObjectCanonBallDynamic::WallProbe() const { return m_speed * kProbePerSpeed; }

void ObjectCanonBallRotate::Frame() { AimAt(m_spine, m_target->Position()); }
