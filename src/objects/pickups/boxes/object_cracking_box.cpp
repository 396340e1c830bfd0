/*
 * Breaks once, shortly after the ball's first bump: the collider goes off, the clip plays and the
 * rewards fly. The crate itself stays another second, so the clip can be seen.
 */
#include "objects/pickups/boxes/object_cracking_box.h"

#include "core/is_hero.h"
#include "core/sound_manager.h"

COMPONENT(ObjectCrackingBox, Component) {
  FIELDS(m_rewards, m_force, m_brokenDelay, m_spine, m_coinObj, m_heartObj, m_audiosBreak);
}

void ObjectCrackingBox::CollisionBegan(const Collision& collision) {
  if (IsHero(collision.object.Get()) && !std::exchange(m_broken, true)) Run(IBreak(), Until::Destroyed);
}

Task ObjectCrackingBox::IBreak() {
  co_await Seconds(m_brokenDelay);
  if (!m_audiosBreak.empty())
    SoundManager::PlaySound(object->id, PickRandom(m_audiosBreak));
  Get<BoxCollider>()->SwitchOn(false);
  m_spine->Play("broken2", false);
  auto pickupOf = [this](CrackingChestRewardType type) -> const TemplateAsset& {
    // Every type but Heart comes out as a coin.
    return type == CrackingChestRewardType::Heart ? m_heartObj : m_coinObj;
  };
  // One physics step turns the force into an impulse.
  ThrowRewards(object, m_rewards, pickupOf, m_force * kPhysicsStep);
  Destroy(object, 1);
}
