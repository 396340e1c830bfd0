/*
 * Drops a hanging spike once a hero enters the area below it, and breaks it on what it then meets.
 * A ray at the start fits that area to the height of the drop. Entering it sets m_fall, which the
 * tip needs before it heeds any contact, and the body turns dynamic after the delay.
 */
#include "objects/hazards/object_flax_fall.h"

#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "objects/hazards/strike.h"

COMPONENT(ObjectFlaxFall, Component) { FIELDS(m_timeDelay, m_bodyRigid, m_bodyBox, m_layerGround, m_audio); }
COMPONENT(SpikeTip, Component) { FIELDS(m_flax, m_effectDead, m_audio); }
COMPONENT(ObjectFlaxFallChild, SpikeTip) {}

void ObjectFlaxFall::Started() {
  auto ground = Raycast(object->Position(), -object->Up(), kEndlessRay, m_layerGround);
  if (!ground || !m_bodyBox) return;
  m_bodyBox->SetSize({m_bodyBox->Size().x, ground->distance});
  // With the ground 6 away the box is 6 tall and its middle 3 down, so it spans the whole drop.
  m_bodyBox->SetOffset({0, -ground->distance / 2});
}

void ObjectFlaxFall::AreaEntered(Collider* other) {
  if (m_fall || !IsHero(other)) return;
  if (m_bodyBox) m_bodyBox->SwitchOn(false);
  m_fall = true;
  Run(DelayFall());
}

Task ObjectFlaxFall::DelayFall() {
  co_await Seconds(m_timeDelay);
  if (!m_bodyRigid) co_return;
  SoundManager::PlaySound3D(object->id, m_audio, kHearing, false, m_bodyRigid->Position());
  m_bodyRigid->SetType(BodyType::Dynamic);
}

void SpikeTip::AreaEntered(Collider* other) {
  if (m_stop || !m_flax || !m_flax->IsFall() || !Meets(other)) return;
  m_stop = true;
  Break();
}

bool ObjectFlaxFallChild::Meets(Collider* other) {
  Strike(other, 1);
  return true;
}

void SpikeTip::Break() {
  SoundManager::PlaySound3D(object->id, m_audio, kHearing, false, object->Position());
  // Goes under the spike's parent, since the spike itself is destroyed next.
  if (m_effectDead) Instantiate(m_effectDead.Shared(), object->Position(), m_flax->object->Parent());
  Destroy(m_flax->object);
}
