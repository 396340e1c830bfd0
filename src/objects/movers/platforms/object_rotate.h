#pragma once
#include "engine/engine.h"

// Turns its object between two directions or all the way round.
class ObjectRotate : public Component {
 public:
  std::string m_key;       // each time it fires, the rotation starts or pauses; none: it runs from the start on
  float m_timeRotate = 1;  // seconds from limit to limit, or for a full turn
  bool m_useLimits = true;
  Vec2 m_minAngle, m_maxAngle;        // world points in the directions where it begins and ends
  Vec2 localMinAngle, localMaxAngle;  // the same from the object's view; a template has only these
  bool m_clockwise = false;
  bool m_loop = false;
  Loop m_loopType = Loop::Yoyo;
  bool m_canInvert = false;  // once started, the key turns it back instead of pausing it

  void Play() { m_state = true; }
  void Stop() { m_state = false; }
  void UpdateLocalPosition(Vec2 localMin, Vec2 localMax);
  void OnTrigger(std::string key, bool state, Object* source);

  void Created() override;
  void Started() override;
  void PhysicsStep() override;
  void Frame() override;

 private:
  float Advance();  // gives the new angle
  float Share() const;

  Ref<Body> m_rig;                      // none: the object itself is turned
  float m_startAngle = 0, m_way = 360;  // of one run
  float m_runs = 0;                     // since the start
  int m_direction = 1;                  // -1: back
  bool m_state = false;                 // turning
};
