/*
 * Frame counts time and makes a bubble whenever the spawn duration has passed. SpawnLuma grows the
 * bubble from nothing, tells it when it is ready and tries to put one item in it, within the
 * counts of items that are out or taken.
 */
#include "objects/movers/object_luma_spawner.h"

#include "objects/movers/object_luma_bubble.h"

COMPONENT(ObjectLumaSpawner, Component) { FIELDS(m_spawnDuration, m_lumaPrefab, m_startSpeed, m_coinItem, m_starItem); }

namespace {
constexpr float kRegrowTime = 1;
}

void ObjectLumaSpawner::Frame() {
  m_timer += Time::Delta();
  if (m_timer < m_spawnDuration) return;
  m_timer = 0;
  SpawnLuma();
}

void ObjectLumaSpawner::SpawnLuma() {
  Object* made = Instantiate(m_lumaPrefab.Shared(), object->Position(), object->Parent());
  auto* bubble = made->Get<ObjectLumaBubble>();
  bubble->SetSpawner(this);
  bubble->m_moveUpSpeed = m_startSpeed;
  made->SetLocalScale(0);
  ScaleTo(made, 1, kRegrowTime).Ease(Ease::OutBack).OnComplete([bubble] { bubble->SetReady(); });
  // The star goes first, and a coin is tried only if the star's rule refuses.
  if (!AddItem(bubble, m_starItem, LumaItemType::Star)) AddItem(bubble, m_coinItem, LumaItemType::Coin);
}

bool ObjectLumaSpawner::AddItem(ObjectLumaBubble* bubble, const Item& rule, LumaItemType type) {
  Count& count = CountOf(type);
  // With a maxAppearAtATime of 1, a second star is refused until ItemGone lowers the count.
  if (rule.itemType == LumaItemType::None || count.appear >= rule.maxAppearAtATime || count.taken >= rule.maxGetable)
    return false;
  ++count.appear;
  bubble->AddItem(type);
  return true;
}
