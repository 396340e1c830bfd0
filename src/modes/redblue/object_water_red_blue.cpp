/*
 * Decides by hero type who splashes and who drowns, on top of what Water does, and keeps the
 * collider that hears visitors as large as the one that lifts.
 */
#include "modes/redblue/object_water_red_blue.h"

#include "modes/redblue/red_blue_hero.h"

COMPONENT(ObjectWaterRedBlue, Water) {
  FIELDS(m_type);
  builder.Field("m_size3", &Class::m_size);
  builder.Field("m_collider", &Class::m_boxCollider);
  builder.Field("m_audioPlayerIn", &Class::m_soundFall);
}

void ObjectWaterRedBlue::AdjustComponentSizes() {
  Water::AdjustComponentSizes();
  // Copied after the base call, so that both boxes match once it has made its own adjustments.
  auto* area = Get<BoxCollider>();
  area->SetSize(m_boxCollider->Size());
  area->SetOffset(m_boxCollider->Offset());
}

void ObjectWaterRedBlue::Started() {
  Water::Started();
  if (auto* own = RedBlueHero::Find(m_type)) IgnorePair(own->Get<CircleCollider>(), m_boxCollider);
}

Water::Effect ObjectWaterRedBlue::On(const Collider* thing) const {
  auto* hero = RedBlueHero::Of(thing);
  if (!hero) return Effect::None;
  // In red liquid Red gets Splash and Blue gets Drown.
  return hero->playerType == m_type ? Effect::Splash : Effect::Drown;
}
