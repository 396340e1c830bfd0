/*
 * Destroys a body's whole object when its picture leaves the view while falling faster than 0.1
 * units a second.
 */
#include "modes/stick/enemies/st_object_auto_destroy_bullet.h"

COMPONENT(STObjectAutoDestroyBullet, Component) { FIELDS(m_parentRigidbody); }

namespace {
constexpr float kFalling = -0.1f;
}

void STObjectAutoDestroyBullet::Created() {
  if (!m_parentRigidbody) m_parentRigidbody = object->GetInParents<Body>();
}

void STObjectAutoDestroyBullet::Unseen() {
  if (m_parentRigidbody && m_parentRigidbody->Velocity().y < kFalling) Destroy(m_parentRigidbody->object);
}
