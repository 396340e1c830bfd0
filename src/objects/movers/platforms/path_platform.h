#pragma once
#include "engine/engine.h"

constexpr float kShareOfStep = 0.1f;  // platforms cover a tenth of their speed: the levels are tuned to it

enum class MovingPlatformType {
  PingPong,  // back and forth, from the start on
  Elevator,  // moves when told and stops at either end
  Loop,      // moves when told, then round and round
};

// The base of the platforms that travel along points placed in the level.
class PathPlatform : public Component {
 public:
  float speed = 1;
  MovingPlatformType platformType = MovingPlatformType::PingPong;
  std::vector<Vec3> localNodes{Vec3()};  // from where the platform stands in the level
  std::vector<float> waitTimes{0};       // at each point

  virtual void MoveForward() = 0;
  virtual void MoveBackward() = 0;
  virtual void ResetPlatform() = 0;  // back to the start
  const std::vector<Vec3>& worldNode() const { return m_worldNode; }

  void Created() override;

 protected:
  std::vector<Vec3> m_worldNode;  // never empty
};
