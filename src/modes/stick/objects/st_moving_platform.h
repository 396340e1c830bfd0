#pragma once
#include "objects/movers/platforms/path_platform.h"

// Travels along its points by one sequence of tweens: always at full speed, and exactly to each point. All kinds rest
// until they are told to move, unless they play by themselves.
class STMovingPlatform : public PathPlatform {
 public:
  bool autoPlay = false;

  void MoveForward() override { m_sequence.PlayForwards(); }
  void MoveBackward() override { m_sequence.PlayBackwards(); }
  void StopMove() { m_sequence.Pause(); }
  void ResumeMove() { m_sequence.Resume(); }
  void RestartMove();
  void ResetPlatform() override { RestartMove(); }

  void Created() override;
  void Started() override { BuildSequence(); }

 private:
  void BuildSequence();

  Vec2 m_start;
  Tween m_sequence;  // none for a platform without a way
};
