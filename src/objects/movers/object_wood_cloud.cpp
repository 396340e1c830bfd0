/*
 * Fits the end pieces and the collider to the middle sprite's width, which UpdateSize cuts to a
 * whole number first because both other steps read it.
 */
#include "objects/movers/object_wood_cloud.h"

COMPONENT(ObjectWoodCloud, Component) {
  FIELDS(m_leftPart, m_rightPart, m_refSizeRenderer, m_collider, m_colliderOffset);
  METHODS(UpdateSize, UpdateBorderPos, UpdateColliderSize);
}

namespace {
constexpr float kSurfaceHeight = 0.8f;
}

void ObjectWoodCloud::UpdateSize() {
  if (!m_refSizeRenderer) return;
  m_refSizeRenderer->size = {std::trunc(m_refSizeRenderer->DrawnSize().x), 1};
  UpdateBorderPos();
  UpdateColliderSize();
}

void ObjectWoodCloud::UpdateBorderPos() {
  // A middle 4 wide puts the ends at 2.5 on either side, half a unit past its edges.
  float end = (m_refSizeRenderer->size.x + 1) / 2;
  m_leftPart->object->SetLocalPosition(Vec2{-end, 0});
  m_rightPart->object->SetLocalPosition(Vec2{end, 0});
}

void ObjectWoodCloud::UpdateColliderSize() {
  m_collider->SetSize({m_refSizeRenderer->size.x + m_colliderOffset, kSurfaceHeight});
}
