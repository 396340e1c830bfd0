/*
 * Hands the ball from holder to holder and back to normal play. Take() first frees it from whoever
 * has it, then makes it kinematic; GiveBack() restores parent, collision, wall check and body, and
 * ends with Lost() for the derived class. A ball's death makes its holder give it back too.
 */
#include "play/hero/ball_holder.h"

#include "core/game_controller.h"
#include "play/hero/hero_view.h"

COMPONENT(BallHolder, Component) {}

void BallHolder::Created() { GameController::ballHurtEvent.Listen(this, &BallHolder::OnBallHurt); }

void BallHolder::Free(const BallMovement* ball) {
  for (auto* holder : FindAll<BallHolder>())
    if (holder->m_player == ball) holder->GiveBack();
}

bool BallHolder::Holds(const BallMovement* ball) {
  return std::ranges::any_of(FindAll<BallHolder>(), [ball](auto* holder) { return holder->m_player == ball; });
}

BallMovement* BallHolder::LivingBall(const Collider* other) {
  auto* view = other->Get<HeroView>();
  return view && !view->isDead() ? other->Get<BallMovement>() : nullptr;
}

void BallHolder::Take(BallMovement* ball) {
  Free(ball);
  m_player = ball;
  ball->KinematicBody(true);
}

void BallHolder::GiveBack() {
  if (!m_player) return;
  BallMovement* ball = m_player;
  // Cleared first, so a second GiveBack() during the calls below returns at once.
  m_player = nullptr;
  ball->SetIsInLuma(false);
  ball->SetParent(ball->firstParent());
  ball->SetTrigger(false);
  ball->SetWallCheck(true);
  ball->ImproveWallCheckDistance(0, {});
  ball->DynamicBody();
  auto* view = ball->Get<HeroView>();
  if (view && view->isDead())
    ball->ActiveMove(false);  // until it is back at its checkpoint
  else if (view)
    view->Visible(true);
  Lost();
}

void BallHolder::OnBallHurt(bool isDead) {
  if (isDead) GiveBack();
}
