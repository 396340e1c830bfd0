/*
 * Breaks the crate in two strands that start together in Dead: the base plays the death clip,
 * while a task waits briefly and then throws the rewards. The clip has to outlast m_brokenDelay,
 * because OnDeadFinish destroys the crate.
 */
#include "modes/stick/objects/st_cracking_box.h"

COMPONENT(STCrackingBox, STObjectInteractive) {
  FIELDS(m_rewards, m_force, m_brokenDelay, m_effectBroken, m_coinObj, m_heartObj, m_healPotionMini, m_healPotionLarge,
         m_audiosBreak);
}

void STCrackingBox::Dead() {
  STObjectInteractive::Dead();
  Run(DelayDropItem());
  InitEffectBroken();
}

// Away from who struck it.
void STCrackingBox::InitEffectBroken() {
  if (!m_effectBroken) return;
  Object* debris = Instantiate(m_effectBroken.Shared(), object->Position(), object->Parent());
  const Object* attacker = AttackerCache()->attackerTransform;
  // The debris flies right and up by itself, so a quarter turn sends it left and up when the
  // attacker stands on the right.
  if (attacker && attacker->Position().x > object->Position().x) debris->SetRotation(90);
}

Task STCrackingBox::DelayDropItem() {
  co_await Seconds(m_brokenDelay);
  if (!m_audiosBreak.empty()) SoundManager::PlaySound(object->id, PickRandom(m_audiosBreak));
  // Switched off before the pickups appear, so they don't collide with the crate.
  Get<BoxCollider>()->SwitchOn(false);
  auto pickupOf = [this](CrackingChestRewardType type) -> const TemplateAsset& { return PickupOf(type); };
  ThrowRewards(object, m_rewards, pickupOf, m_force);
}

const TemplateAsset& STCrackingBox::PickupOf(CrackingChestRewardType type) const {
  switch (type) {
    case CrackingChestRewardType::Heart:
      return m_heartObj;
    case CrackingChestRewardType::HealPotionMini:
      return m_healPotionMini;
    case CrackingChestRewardType::HealPotionLarge:
      return m_healPotionLarge;
    // Any type without a case of its own becomes a coin.
    default:
      return m_coinObj;
  }
}
