#pragma once
#include "objects/pickups/boxes/cracking_chest_reward.h"

// A crate that breaks when the ball bumps into it.
class ObjectCrackingBox : public Component {
 public:
  std::vector<CrackingChestReward> m_rewards;
  Vec2 m_force;  // of each thrown pickup: sideways at most, and upwards
  float m_brokenDelay = 0.02f;
  Ref<FigureView> m_spine;
  TemplateAsset m_coinObj, m_heartObj;
  std::vector<Sound> m_audiosBreak;  // one of them

  void Started() override { m_spine->Play("idle", true); }
  void CollisionBegan(const Collision& collision) override;

 private:
  Task IBreak();
  bool m_broken = false;
};
