#pragma once
#include "play/hero/ball_movement.h"

// The base of what catches the ball, carries it and gives it back: bubbles, pipes, barrels. The ball has one holder at
// a time, and a holder that is hidden or destroyed gives it back first.
class BallHolder : public Component {
 public:
  bool Holding() const { return m_player != nullptr; }
  static void Free(const BallMovement* ball);   // whoever holds it gives it back
  static bool Holds(const BallMovement* ball);  // anyone does

  void Created() override;
  void Leaving() override { GiveBack(); }

 protected:
  static BallMovement* LivingBall(const Collider* other);  // none when something else came, or a dead ball
  void Take(BallMovement* ball);                           // takes it out of physics and out of the player's control
  void GiveBack();                                         // at rest, under its first parent
  virtual void Lost() {}                                   // given back, or taken by the next holder
  virtual void OnBallHurt(bool isDead);

  Ref<BallMovement> m_player;  // the ball held
};
