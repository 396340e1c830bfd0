#pragma once
#include "play/hero/ball_movement.h"

// A trolley on a straight rail. The ball in it drives it with the controls.
class ObjectCar : public Component {
 public:
  float m_speed = 10;
  Vec2 m_startPoint, m_endPoint;               // of the rail, local
  Ref<Object> m_startPointObj, m_endPointObj;  // markers there
  Ref<Sprite> m_line;                          // the rail; as wide as it is long
  Ref<Body> m_truckle;                         // the trolley

  // For laying out levels.
  void UpdateLine();                           // puts rail and markers between the points
  void UpdatePos(Vec2 startPos, Vec2 endPos);  // in the world
  void InitPoint();                            // takes the points from the markers
  Vec2 GetStartPoint() const { return m_startPointObj->Position(); }
  Vec2 GetEndPoint() const { return m_endPointObj->Position(); }

  void OnPlayerTriggerEnter(Collider* other);
  void OnPlayerTriggerExit(Collider* other);

  void Created() override;
  void Started() override { m_startPos = m_truckle->object->LocalPosition(); }
  void PhysicsStep() override;

 private:
  void OnMoveLeft() { Drive(-1); }
  void OnMoveRight() { Drive(1); }
  void OnStopMove() { m_direction = 0; }
  void Drive(int direction);

  Vec3 m_startPos;  // of the trolley, local
  int m_direction = 0;
  bool m_manned = false;
};

// A car that rolls freely. The ball drives it by pushing at one of its sides, harder the steeper the way.
class ObjectCarGround : public Component {
 public:
  float m_speed = 2;  // what a push counts on level ground
  Ref<Body> m_rigidbody;
  Ref<Object> m_wheelLeft, m_wheelRight;

  // The sides' triggers tell these.
  void OnLeftEnter(Collider* other) { Touch(other, m_activeLeft, true); }
  void OnLeftExit(Collider* other) { Touch(other, m_activeLeft, false); }
  void OnRightEnter(Collider* other) { Touch(other, m_activeRight, true); }
  void OnRightExit(Collider* other) { Touch(other, m_activeRight, false); }

  void Created() override;
  void Leaving() override;
  void PhysicsStep() override;

 private:
  void OnMoveLeft() { Turn(-1, m_activeLeft); }
  void OnMoveRight() { Turn(1, m_activeRight); }
  void OnStopMove() { m_moving = false; }
  void Turn(int direction, bool pushing);
  void Touch(Collider* other, bool& side, bool touches);
  void PushBall();
  void LimitTilt();

  Ref<BallMovement> m_player;  // while it is at a side
  bool m_activeLeft = false, m_activeRight = false;
  bool m_moving = false;  // a direction is held
};
