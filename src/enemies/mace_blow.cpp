/*
 * Recognises a mace head in a collision and then switches off the contact between that head and
 * the enemy. A task on the enemy waits for the head to drop again and come clear before it
 * restores the contact.
 */
#include "enemies/mace_blow.h"

#include "objects/hazards/object_mace.h"

namespace {
bool Overlap(const Bounds& a, const Bounds& b) {
  Vec2 apart = a.center - b.center;
  return std::abs(apart.x) < a.half.x + b.half.x && std::abs(apart.y) < a.half.y + b.half.y;
}

Task ILetPass(Ref<Collider> enemy, Ref<Collider> head, Ref<ObjectMace> mace) {
  int drops = mace->Drops();
  auto over = [=] {
    // Struck at a count of 3, it waits for at least 4 and for the boxes to be apart. Restoring the
    // contact while they overlap would press the two against each other.
    return !mace || !head || (mace->Drops() > drops && !Overlap(enemy->WorldBounds(), head->WorldBounds()));
  };
  IgnorePair(enemy, head);
  co_await WaitUntil(over);
  if (head) IgnorePair(enemy, head, false);
}
}  // namespace

bool TakeMaceBlow(Component* enemy, const Collision& collision) {
  auto* blow = collision.body ? collision.body->object->GetInChildren<ObjectMaceChild>() : nullptr;
  if (!blow) return false;
  enemy->Run(ILetPass(collision.own, collision.collider, blow->m_parent), Until::Destroyed);
  return true;
}
