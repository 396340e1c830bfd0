/*
 * Two vehicles driven by the left, right and release events of the controls. ObjectCar moves its
 * trolley itself: Drive stores a direction while the ball is inside, and PhysicsStep applies it
 * until release or exit. ObjectCarGround never sets itself going; it strengthens the movement of a
 * ball touching one of its sides and lets physics do the rest.
 */
#include "objects/movers/object_car.h"

#include "core/is_hero.h"
#include "play/display/input_controller.h"

COMPONENT(ObjectCar, Component) {
  FIELDS(m_speed, m_startPoint, m_endPoint, m_startPointObj, m_endPointObj, m_line, m_truckle);
  METHODS(UpdateLine, InitPoint, OnPlayerTriggerEnter, OnPlayerTriggerExit);
}
COMPONENT(ObjectCarGround, Component) {
  FIELDS(m_speed, m_rigidbody, m_wheelLeft, m_wheelRight);
  METHODS(OnLeftEnter, OnLeftExit, OnRightEnter, OnRightExit);
}

namespace {
constexpr float kTrolleyLength = 2.3f;
constexpr float kMaxTilt = 45;
constexpr float kWheelTurn = -2;  // degrees per step and unit of speed
constexpr float kSlopeHelp = 1.2f;
}  // namespace

void ObjectCar::Created() {
  InputController::leftAction.Listen(this, &ObjectCar::OnMoveLeft);
  InputController::rightAction.Listen(this, &ObjectCar::OnMoveRight);
  InputController::releaseMove.Listen(this, &ObjectCar::OnStopMove);
}

void ObjectCar::UpdateLine() {
  if (m_startPointObj) m_startPointObj->SetLocalPosition(m_startPoint);
  if (m_endPointObj) m_endPointObj->SetLocalPosition(m_endPoint);
  // From (0, 0) to (3, 4) the rail gets a length of 5 and its centre at (1.5, 2). Its height stays
  // as drawn.
  Vec2 way = m_endPoint - m_startPoint;
  m_line->size = {way.Length(), m_line->DrawnSize().y};
  m_line->object->SetLocalPosition((m_startPoint + m_endPoint) / 2);
  m_line->object->SetLocalRotation(AngleOf(way));
}

void ObjectCar::UpdatePos(Vec2 startPos, Vec2 endPos) {
  m_startPoint = object->ToLocal(startPos);
  m_endPoint = object->ToLocal(endPos);
  UpdateLine();
}

void ObjectCar::InitPoint() {
  m_startPoint = m_startPointObj->LocalPosition();
  m_endPoint = m_endPointObj->LocalPosition();
}

void ObjectCar::OnPlayerTriggerEnter(Collider* other) {
  if (IsHero(other)) m_manned = true;
}

void ObjectCar::OnPlayerTriggerExit(Collider* other) {
  if (!IsHero(other)) return;
  m_manned = false;
  // Without this the trolley would drive on empty when the ball leaves with a direction still
  // held.
  m_direction = 0;
}

void ObjectCar::Drive(int direction) {
  if (m_manned) m_direction = direction;
}

void ObjectCar::PhysicsStep() {
  if (m_direction == 0) return;
  Object* trolley = m_truckle->object;
  Vec3 place = trolley->LocalPosition();
  // The trolley's own length is taken off the rail: starting at x = 0 on a rail of 10, it stops at
  // 7.7.
  float end = m_startPos.x + m_line->DrawnSize().x - kTrolleyLength;
  place.x = std::clamp(place.x + m_speed * Time::Delta() * m_direction, m_startPos.x, end);
  // The clamping is done in the parent's space, so the result is turned into world space for the
  // body.
  m_truckle->MoveTo(trolley->Parent()->ToWorld(place));
}

void ObjectCarGround::Created() {
  InputController::leftAction.Listen(this, &ObjectCarGround::OnMoveLeft);
  InputController::rightAction.Listen(this, &ObjectCarGround::OnMoveRight);
  InputController::releaseMove.Listen(this, &ObjectCarGround::OnStopMove);
}

void ObjectCarGround::PhysicsStep() {
  LimitTilt();
  for (Object* wheel : {m_wheelLeft.Get(), m_wheelRight.Get()})
    if (wheel) wheel->SetRotation(wheel->Rotation() + kWheelTurn * m_rigidbody->Velocity().x);
  if (m_player) PushBall();
}

void ObjectCarGround::LimitTilt() {
  Object* car = m_rigidbody->object;
  // DeltaAngle gives a signed tilt, so a rotation of 350 counts as -10 and both sides share one
  // limit. A tilt of -60 is set to -45.
  float tilt = DeltaAngle(0, car->LocalRotation());
  if (std::abs(tilt) > kMaxTilt) car->SetLocalRotation(Sign(tilt) * kMaxTilt);
}

void ObjectCarGround::PushBall() {
  float tilt = std::abs(DeltaAngle(0, m_rigidbody->object->Rotation()));
  // The push grows with the tilt: at m_speed 2 it is 2 on level ground and 2 + 2 * 45 / 90 * 1.2 =
  // 3.2 at 45 degrees. A side that isn't touched gets the neutral factor 1.
  float push = m_speed + m_speed * tilt / 90 * kSlopeHelp;
  m_player->BuffMoveLeft(m_activeLeft ? push : 1);
  m_player->BuffMoveRight(m_activeRight ? push : 1);
}

// The side is a reference to the flag of the trigger that called. Leaving one side while still
// touching the other keeps the ball as the driver; its torque comes back only when both flags are
// off.
void ObjectCarGround::Touch(Collider* other, bool& side, bool touches) {
  auto* ball = IsHero(other) ? other->Get<BallMovement>() : nullptr;
  if (!ball) return;
  side = touches;
  bool driven = m_activeLeft || m_activeRight;
  m_player = driven ? ball : nullptr;
  ball->ActiveTorque(!driven);
  ball->ResetMove();
  if (driven) PushBall();
}

void ObjectCarGround::Turn(int direction, bool pushing) {
  if (!pushing) return;
  // A car rolling right at 3 while the ball pushes left gives -3, so it rolls back. It is then
  // stopped, once per press, so the push needn't brake it first.
  bool rollsBack = m_rigidbody->Velocity().x * direction < 0;
  if (!m_moving && rollsBack) m_rigidbody->SetVelocity({});
  m_moving = true;
}

// Gives a ball at one of the sides its torque and normal movement back, as no exit may come once
// the car is gone.
void ObjectCarGround::Leaving() {
  if (!m_player) return;
  m_player->ActiveTorque(true);
  m_player->ResetMove();
  m_player = nullptr;
  m_activeLeft = m_activeRight = false;
}
