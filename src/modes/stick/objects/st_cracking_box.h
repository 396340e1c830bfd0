#pragma once
#include "modes/stick/objects/st_object_interactive.h"
#include "objects/pickups/boxes/cracking_chest_reward.h"

// A crate that the fighter's blade breaks. It needs a health bar and a death clip.
class STCrackingBox : public STObjectInteractive {
 public:
  std::vector<CrackingChestReward> m_rewards;
  Vec2 m_force;  // the impulse of each thrown pickup: sideways at most, and upwards
  float m_brokenDelay = 0.02f;
  TemplateAsset m_effectBroken;  // flies to the right and up
  TemplateAsset m_coinObj, m_heartObj, m_healPotionMini, m_healPotionLarge;
  std::vector<Sound> m_audiosBreak;  // one of them

  void Started() override { spine->Play("idle", true); }
  void Dead() override;
  void OnDeadFinish() override { Destroy(object); }

 private:
  void InitEffectBroken();
  Task DelayDropItem();
  const TemplateAsset& PickupOf(CrackingChestRewardType type) const;
};
