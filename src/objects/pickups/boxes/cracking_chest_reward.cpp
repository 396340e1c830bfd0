/*
 * Draws every reward row once and throws the resulting pickups from just above the crate, giving a
 * push to those that have a body.
 */
#include "objects/pickups/boxes/cracking_chest_reward.h"

namespace {
void Throw(const Object* crate, const TemplateAsset& pickup, Vec2 impulse) {
  Object* thrown = Instantiate(pickup.Shared(), crate->Position() + Vec3(0, 1, 0), crate->Parent());
  if (!thrown) return;
  thrown->SetActive(true);
  if (auto* body = thrown->Get<Body>()) body->AddImpulse({Random::Between(-impulse.x, impulse.x), impulse.y});
}
}  // namespace

void ThrowRewards(Object* crate, const std::vector<CrackingChestReward>& rewards, const PickupOfReward& pickupOf,
                  Vec2 impulse) {
  // Roll runs only as the inner loop starts, so a value of 3 gives three pickups or none.
  for (const auto& reward : rewards)
    for (int left = reward.Roll(); left > 0; --left) Throw(crate, pickupOf(reward.rewardType), impulse);
}
