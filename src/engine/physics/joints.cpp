/*
 * Creates and destroys the Box2D joints behind the Joint components. TieJoints has the joints
 * compare what they want with what exists; Tie then makes a joint through the subclass's Make,
 * unties, or leaves things alone. m_joint is null while nothing is tied, so the setters store
 * their value first and pass it on only if there is a joint.
 */
#include "engine/physics/joints.h"

#include "engine/physics/effectors.h"
#include "engine/physics/solve.h"
#include "engine/physics/world.h"
#include "engine/scene/registry.h"
#include "engine/scene/scene.h"

COMPONENT(Joint, Component) { FIELDS(other, anchor); }
COMPONENT(HingeJoint, Joint) {
  builder.Property("limits", &HingeJoint::LimitPair, &HingeJoint::SetLimitPair);
  builder.Property("useLimits", &HingeJoint::UsesLimits, &HingeJoint::UseLimits);
  builder.Property("motorSpeed", &HingeJoint::MotorSpeed, &HingeJoint::SetMotorSpeed);
  builder.Property("maxTorque", &HingeJoint::MaxTorque, &HingeJoint::SetMaxTorque);
  builder.Property("useMotor", &HingeJoint::UsesMotor, &HingeJoint::UseMotor);
}
COMPONENT(DistanceJoint, Joint) { FIELDS(otherAnchor, distance, onlyLimitsMax); }

void TieJoints() {
  for (Joint* joint : FindAll<Joint>()) joint->Tie();
}

// Box2D calls this for a joint that it destroys along with a body, not after DestroyJoint. With
// m_joint cleared, Untie can't destroy it a second time and Tie may make a new one.
void JointLoss::SayGoodbye(b2Joint* joint) {
  reinterpret_cast<Joint*>(joint->GetUserData().pointer)->m_joint = nullptr;
}

void Joint::Disabled() {
  Component::Disabled();
  Untie();
}

void Joint::Untie() {
  if (m_joint) Physics().box.DestroyJoint(std::exchange(m_joint, nullptr));
}

void Joint::Tie() {
  // Once tied to a body, an empty other means that the body is lost; without this check the joint
  // would be tied to the world instead.
  bool lostOther = m_hadOther && !other;
  if (!SwitchedOn() || lostOther) return Untie();
  if (m_joint) return;
  LiveBody* own = BodyAbove(object);
  LiveBody* far = PhysicsWorld::LiveOf(other.Get());
  if (!own || (other && !far)) return;
  m_hadOther = far != nullptr;
  m_joint = Make({far ? far->box : Physics().still, own->box, object->ToWorld(anchor)});
  if (m_joint) m_joint->GetUserData().pointer = reinterpret_cast<uintptr_t>(this);
}

b2Joint* HingeJoint::Make(const Ends& ends) {
  b2RevoluteJointDef def;
  def.Initialize(ends.other, ends.own, ToBox(ends.anchor));
  // The angle of the first tie stays the zero point: tied again after a turn of 30 degrees, the
  // hinge reads 30 and its limits stay where they were.
  if (!m_start) m_start = def.referenceAngle;
  def.referenceAngle = *m_start;
  // Set before Tie does it, since Apply reaches the joint through m_joint.
  m_joint = Physics().box.CreateJoint(&def);
  Apply();
  return m_joint;
}

void HingeJoint::Apply() {
  auto* joint = static_cast<b2RevoluteJoint*>(m_joint);
  if (!joint) return;
  // Box2D wants the lower limit first: a pair of 90 and -45 becomes -45 to 90.
  auto [low, high] = std::minmax(m_limits.x, m_limits.y);
  joint->SetLimits(low / kDegrees, high / kDegrees);
  joint->EnableLimit(m_useLimits);
  joint->SetMotorSpeed(m_motorSpeed / kDegrees);
  joint->SetMaxMotorTorque(m_maxTorque);
  joint->EnableMotor(m_useMotor);
}

void HingeJoint::SetLimitPair(Vec2 limits) {
  m_limits = limits;
  Apply();
}

void HingeJoint::UseLimits(bool on) {
  m_useLimits = on;
  Apply();
}

void HingeJoint::SetMotor(float degreesPerSecond, float maxTorque) {
  m_motorSpeed = degreesPerSecond;
  m_maxTorque = maxTorque;
  Apply();
}

void HingeJoint::UseMotor(bool on) {
  m_useMotor = on;
  Apply();
}

float HingeJoint::Angle() const {
  return m_joint ? static_cast<const b2RevoluteJoint*>(m_joint)->GetJointAngle() * kDegrees : 0;
}

b2Joint* DistanceJoint::Make(const Ends& ends) {
  Vec2 far = other ? other->object->ToWorld(otherAnchor) : otherAnchor;
  b2DistanceJointDef def;
  def.Initialize(ends.other, ends.own, ToBox(far), ToBox(ends.anchor));
  // Written back, so that a later tie keeps the first length rather than measuring anew.
  if (distance <= 0) distance = def.length;
  def.length = def.maxLength = distance;
  def.minLength = onlyLimitsMax ? 0 : distance;
  return Physics().box.CreateJoint(&def);
}
