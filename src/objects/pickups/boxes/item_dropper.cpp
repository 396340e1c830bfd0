/*
 * Drops one item for each row of the list, hands it the row's keys and video flag if it is a
 * Dropable, and pushes it if it has a body.
 */
#include "objects/pickups/boxes/item_dropper.h"

COMPONENT(Dropable, Component) { FIELDS(keyTrigger, secondKeyTrigger, hasAds); }
COMPONENT(ItemDropper, Component) { FIELDS(itemList); }

namespace {
constexpr float kForceRange = 100;  // upwards
}

void Dropable::SetKey(std::string key, std::string secondKey) {
  keyTrigger = std::move(key);
  secondKeyTrigger = std::move(secondKey);
}

void ItemDropper::Drop(const Vec3& startPos, Object* collector) {
  for (const ItemToDrop& row : itemList) {
    Object* item = Instantiate(row.itemPrefab.Shared(), startPos + Vec3(0, 1, 0), object->Parent());
    if (!item) continue;
    if (auto* dropped = item->Get<Dropable>()) {
      dropped->SetKey(row.keyTrigger, row.secondKeyTrigger);
      dropped->hasAds = row.hasAds;
      // Without a collector the item keeps the one it came with.
      if (collector) dropped->collector = collector;
    }
    if (auto* body = item->Get<Body>()) {
      float x = Random::Between(-row.xForce, row.xForce);
      // A yForce of 300 gives an upward push between 200 and 300.
      body->AddForce({x, Random::Between(row.yForce - kForceRange, row.yForce)});
    }
  }
}
