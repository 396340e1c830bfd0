/*
 * Fits a seesaw's collider, and the lights at its ends, to the length set in m_size. The picture
 * is stretched first, and the solid part is derived from it. The lit seesaw does this when it
 * starts; UpdateSize and UpdateLightSize can also be called singly.
 */
#include "objects/movers/platforms/object_seesaws.h"

COMPONENT(ObjectSeesaw, Component) {
  FIELDS(m_size, m_floor, m_box);
  METHODS(UpdateSize);
}
COMPONENT(ObjectSeeSawLight, Component) {
  FIELDS(m_size, m_floor, m_floorCollider, m_lightInner, m_lightOutter, m_leftLight, m_rightLight);
  METHODS(UpdateSize, UpdateLightSize);
}

namespace {
constexpr float kRoundEnds = 0.18f;  // of the picture, beyond the solid part
constexpr float kSoftEdges = 0.25f;  // above and below it
constexpr float kLightInset = 0.5f;
}  // namespace

void ObjectSeesaw::UpdateSize() {
  m_floor->size = {m_size, m_floor->DrawnSize().y};
  m_box->SetSize({m_size - kRoundEnds, m_box->Size().y});
}

void ObjectSeeSawLight::Started() {
  UpdateSize();
  UpdateLightSize();
}

void ObjectSeeSawLight::UpdateSize() {
  m_floor->size = {m_size, m_floor->DrawnSize().y};
  m_floorCollider->SetSize(m_floor->size - Vec2{kRoundEnds, kSoftEdges});
  // Half the solid length less the inset: a size of 5 gives a collider of 4.82, so the lights sit
  // at -1.91 and 1.91. They are placed from the middle, so the collider must be sized first.
  float end = m_floorCollider->Size().x / 2 - kLightInset;
  m_leftLight->object->SetLocalPosition(Vec2{-end, 0});
  m_rightLight->object->SetLocalPosition(Vec2{end, 0});
}

void ObjectSeeSawLight::UpdateLightSize() {
  for (const auto& light : {m_leftLight, m_rightLight}) {
    light->innerRadius = m_lightInner;
    light->outerRadius = m_lightOutter;
  }
}
