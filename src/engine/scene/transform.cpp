// Where objects stand. Poses in the world are worked out when somebody asks and kept until an ancestor moves.
#include "engine/app/modules.h"
#include "engine/physics/link.h"
#include "engine/scene/object.h"

namespace {
// Starts above 0, which in a Way means that the object never came from a solve.
unsigned s_solve = 1;
float s_share = 1;  // of the way through the latest solve

float Divided(float value, float scale, float otherwise) { return scale == 0 ? otherwise : value / scale; }
}  // namespace

void Object::UpdateWorldPose() const {
  m_poseStale = m_poseTold = false;
  // Becomes the nearest object, from this one upwards, that has ever come from a solve.
  m_mover = m_way.solve ? this : nullptr;
  if (!m_parent) {
    m_pose = {m_position, WrapAngle(m_rotation), m_scale, FromAngle(m_rotation)};
    return;
  }
  // Asked before m_mover is read below, since it brings the parent's m_mover up to date too. With
  // an unturned parent at (10, 0) and scale 2, a local (1, 0) lands at (12, 0); z is added
  // unscaled.
  const Pose& parent = m_parent->WorldPose();
  if (!m_mover) m_mover = m_parent->m_mover;
  m_pose.position = parent.position + Vec3(parent.Turn(Vec2(m_position) * parent.scale), m_position.z);
  m_pose.scale = parent.scale * m_scale;
  if (m_rotation == 0) {
    m_pose.rotation = parent.rotation;
    m_pose.right = parent.right;
  } else {
    // A mirrored parent turns its children the other way: 30 with a local 10 gives 20. LocalFor
    // undoes it as 30 - 20.
    m_pose.rotation = WrapAngle(parent.rotation + (parent.Mirrored() ? -m_rotation : m_rotation));
    m_pose.right = FromAngle(m_pose.rotation);
  }
}

void Object::PoseChanged(bool tellPhysics) {
  // Can stop here: working out a child's pose refreshes its ancestors, so everything below a stale
  // object is stale already. The second flag is needed because changes from physics mark poses
  // stale without telling the parts; a later write must still get through to them.
  if (tellPhysics ? m_poseTold : m_poseStale) return;
  m_poseStale = true;
  if (tellPhysics) {
    m_poseTold = true;
    for (PhysicsPart* part : m_physicsParts) part->PlaceWritten();
  }
  for (Object* child : m_children) child->PoseChanged(tellPhysics);
}

void Object::SetLocalPosition(const Vec3& position) {
  if (position == m_position) return;
  m_position = position;
  PoseChanged();
}

void Object::SetLocalPosition(Vec2 position) { SetLocalPosition(Vec3(position, m_position.z)); }

void Object::SetLocalRotation(float degrees) {
  // Wrapped before the comparison, so 370 on an object at 10 changes nothing.
  degrees = WrapAngle(degrees);
  if (degrees == m_rotation) return;
  m_rotation = degrees;
  PoseChanged();
}

void Object::SetLocalScale(Vec2 scale) {
  if (scale == m_scale) return;
  m_scale = scale;
  PoseChanged();
}

Vec3 Object::LocalFor(const Vec3& world) const {
  if (!m_parent) return world;
  const Pose& parent = m_parent->WorldPose();
  Vec3 offset = world - parent.position;
  Vec2 turned = parent.TurnBack(offset);
  // Where the parent's scale is 0, no local value can reach the world one, so the object keeps its
  // own.
  return {Divided(turned.x, parent.scale.x, m_position.x), Divided(turned.y, parent.scale.y, m_position.y), offset.z};
}

float Object::LocalFor(float degrees) const {
  if (!m_parent) return WrapAngle(degrees);
  const Pose& parent = m_parent->WorldPose();
  return WrapAngle(parent.Mirrored() ? parent.rotation - degrees : degrees - parent.rotation);
}

void Object::SetPosition(const Vec3& position) { SetLocalPosition(LocalFor(position)); }

void Object::SetPosition(Vec2 position) { SetPosition(Vec3(position, Position().z)); }

void Object::SetRotation(float degrees) { SetLocalRotation(LocalFor(degrees)); }

const std::vector<PhysicsPart*>& SceneLink::PhysicsParts(const Object* object) { return object->m_physicsParts; }

void SceneLink::PlaceFromPhysics(Object* object, Vec2 position, float degrees) {
  Vec3 local = object->LocalFor(Vec3(position, object->Position().z));
  float turn = object->LocalFor(degrees);
  if (local == object->m_position && turn == object->m_rotation) return;
  object->m_position = local;
  object->m_rotation = turn;
  object->PoseChanged(false);
}

// Puts all Ways of earlier solves out of date at once, since DrawnPose accepts none but the
// latest.
void SceneLink::BeginWays() { ++s_solve; }

void SceneLink::CameFrom(Object* object, Vec2 position, float degrees) {
  if (std::exchange(object->m_way.solve, s_solve) == 0)
    object->PoseChanged(false);  // all below learn whom they move with
  // The way leads back from the present pose, so the object must have its new place by now. Its
  // local position and rotation are stored to notice a later write.
  const Object::Pose& now = object->WorldPose();
  object->m_way = {s_solve, position - Vec2(now.position), DeltaAngle(now.rotation, degrees), Vec2(object->m_position),
                   object->m_rotation};
}

void SceneModule::DrawBetweenSteps(float share) { s_share = Clamp01(share); }

Object::Pose Object::DrawnPose() const {
  Pose pose = WorldPose();
  const Object* mover = s_share < 1 ? m_mover : nullptr;
  // Passes over movers that did not come from the latest solve or were moved since, and tries the
  // next one above. After WorldPose, m_mover and m_pose are up to date all the way up.
  while (mover && !(mover->m_way.solve == s_solve && mover->m_way.position == Vec2(mover->m_position)))
    mover = mover->m_parent->m_mover;
  if (!mover) return pose;

  const Way& way = mover->m_way;
  Vec2 center = mover->m_pose.position, arm = Vec2(pose.position) - center;
  if (way.turnBack != 0 && way.rotation == mover->m_rotation) {
    float turn = way.turnBack * (1 - s_share);
    arm = Rotated(arm, turn);
    pose.right = Rotated(pose.right, turn);
    pose.rotation = WrapAngle(pose.rotation + turn);
  }
  // For a mover that went from x 0 to 10, back is -10: at a share of 0.25 its center is drawn at
  // 10 - 7.5 = 2.5.
  pose.position = Vec3(center + way.back * (1 - s_share) + arm, pose.position.z);
  return pose;
}

Vec3 Object::ToWorld(const Vec3& local) const {
  const Pose& pose = WorldPose();
  return pose.position + Vec3(pose.Turn(Vec2(local) * pose.scale), local.z);
}

Vec3 Object::ToLocal(const Vec3& world) const {
  const Pose& pose = WorldPose();
  Vec3 offset = world - pose.position;
  Vec2 turned = pose.TurnBack(offset);
  return {Divided(turned.x, pose.scale.x, 0), Divided(turned.y, pose.scale.y, 0), offset.z};
}

// From (3, 0), 180 degrees around (1, 0) lead to (-1, 0). The same turn is added to the rotation,
// so the object keeps the same side towards the center.
void Object::RotateAround(Vec2 center, float degrees) {
  SetPosition(center + Rotated(Position() - Vec3(center), degrees));
  SetRotation(Rotation() + degrees);
}
