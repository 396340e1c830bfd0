#pragma once
#include "play/hero/ball_movement.h"
#include "play/hero/tiny_planet_data.h"

// The ball of all modes with a single ball. Small planets hold it with a gravity of their own.
class PlayerMovement : public BallMovement {
 public:
  static inline Event<> jumpEvent;

  // Called by message: planets don't know what they pull.
  void ChangeGravityDirection(std::shared_ptr<TinyPlanetData> planetData);
  void ResetGravity();

 protected:
  void Jumped() override { jumpEvent(); }
  void MoveStep() override;
  void TakeOff() override;

 private:
  std::shared_ptr<TinyPlanetData> m_tinyPlanetData;
};
