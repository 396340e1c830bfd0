#pragma once
#include "objects/movers/platforms/path_platform.h"

constexpr float kPointReached = 0.1f;

// A kinematic body that travels along points placed in the level. Which point comes next is for the derived classes.
class WaypointPlatform : public PathPlatform {
 public:
  void Init();
  void MoveForward() override { TurnAround(1); }
  void MoveBackward() override { TurnAround(-1); }
  void ResetPlatform() override;
  void StartMoving() { m_started = true; }
  void StopMoving() { m_started = false; }
  void UpdateVelocity(float ratio) { m_slowSpeedRatio = ratio; }

  bool Moving() const { return m_started; }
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
