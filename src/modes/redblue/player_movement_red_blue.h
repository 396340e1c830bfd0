#pragma once
#include "play/hero/ball_movement.h"

// One of the two heroes. The player drives the one in control; the other falls, slides and is carried.
class PlayerMovementRedBlue : public BallMovement {
 public:
  BoundCalls m_jumpEvent;  // at every take-off

 protected:
  void Jumped() override { CallAll(m_jumpEvent); }
  bool InControl() const override;
  void MoveStep() override;
  bool StandsOnGround() override;  // or on the other hero

 private:
  bool StandsOn(const PlayerMovementRedBlue& other) const;
};
