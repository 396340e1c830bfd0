#pragma once
#include "engine/engine.h"

constexpr float kShareOfStep = 0.1f;  // platforms cover a tenth of their speed: the levels are tuned to it
constexpr float kPointReached = 0.1f;

enum class MovingPlatformType {
  PingPong,  // back and forth, from the start on
  Elevator,  // moves when told and stops at either end
  Loop,      // moves when told, then round and round
};

// A kinematic body that travels along points placed in the level. Which point comes next is for the derived classes.
class WaypointPlatform : public Component {
 public:
  float speed = 1;
  MovingPlatformType platformType = MovingPlatformType::PingPong;
  std::vector<Vec3> localNodes{Vec3()};  // from where the platform stands in the level
  std::vector<float> waitTimes{0};       // at each point

  void Init();
  void MoveForward() { TurnAround(1); }
  void MoveBackward() { TurnAround(-1); }
  void ResetPlatform();  // back to the first point
  void StartMoving() { m_started = true; }
  void StopMoving() { m_started = false; }
  void UpdateVelocity(float ratio) { m_slowSpeedRatio = ratio; }

  bool Moving() const { return m_started; }
  const std::vector<Vec3>& worldNode() const { return m_worldNode; }
  Vec2 velocity() const { return m_velocity; }

  void Created() override;
  void Started() override { Init(); }
  void PhysicsStep() override;

 protected:
  virtual void Travel(float step) = 0;  // one physics step's way, when it neither waits nor stands
  void MoveTowards(int point, float amount);
  bool Reached(int point) const;
  int LastPoint() const { return static_cast<int>(m_worldNode.size()) - 1; }
  void RestAt(int point);

  std::vector<Vec3> m_worldNode;  // never empty
  int m_current = 0, m_next = 0;  // the point reached last, and the one ahead
  int m_dir = 1;
  float m_waitTime = -1;
  bool m_started = false;

 private:
  void TurnAround(int direction);

  Ref<Body> m_rigibody;
  float m_slowSpeedRatio = 1;
  Vec2 m_velocity;  // of the last step
};
