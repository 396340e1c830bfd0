/*
 * Lays out a strip of spikes as two colliders side by side under one tiled picture, and strikes
 * what comes into either half. The halves find their strip once, when they are created, but read
 * its instant-kill switch at each contact.
 */
#include "objects/hazards/object_flax.h"

#include "objects/hazards/strike.h"

COMPONENT(SpikeStrip, Component) {
  FIELDS(m_width, m_forceMagnitude, m_left, m_right, m_item);
  METHODS(ResizeWidth, UpdateForce);
}
COMPONENT(ObjectFlax, SpikeStrip) { FIELDS(m_instantKill); }
COMPONENT(ObjectFlaxChild, Component) {}

void SpikeStrip::ResizeWidth() {
  float y = m_left->object->LocalPosition().y;
  float side = -1;
  for (const auto& half : {m_left, m_right}) {
    half->SetSize({m_width / 2, half->Size().y});
    // With a width of 8, each half is 4 wide and they sit at x = -2 and 2, so they meet at 0.
    half->object->SetLocalPosition(Vec2{side * m_width / 4, y});
    side = 1;
  }
  m_item->size = {m_width, m_item->DrawnSize().y};
}

void SpikeStrip::UpdateForce() {
  for (const auto& half : {m_left, m_right})
    if (auto* push = half->Get<AreaPush>()) push->strength = static_cast<float>(m_forceMagnitude);
}

void ObjectFlaxChild::Created() {
  if (object->Parent()) m_flax = object->Parent()->Get<ObjectFlax>();
}

void ObjectFlaxChild::AreaEntered(Collider* other) {
  if (m_flax) Strike(other, m_flax->InstantKill() ? 10 : 1);
}
