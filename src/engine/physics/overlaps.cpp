// Finds the pairs in which a trigger takes part. Only what moved or changed looks around, so resting things cost
// nothing.
#include "engine/physics/pairs.h"

namespace {
void Meet(Part& a, Part& b) {
  LiveCollider &first = *a.collider, &second = *b.collider;
  // Two colliders without a body do not count as being on the same one, hence the null check.
  bool sameBody = &first == &second || (first.body && first.body == second.body);
  if (sameBody || (first.Static() && second.Static()) || !MayMeet(first, second)) return;
  // When both sides moved, each finds the other; the first find has put the pair into both
  // colliders' lists, so the second stops here.
  if (FindPair(first, second) || !Overlap(a.Placed(), b.Placed())) return;
  // Touches returns this flag as it stands when neither side moved in the solve, so it has to
  // start as true.
  BeginPair(first, second).touching = true;
}

struct AmongTriggers {
  Part& part;
  bool QueryCallback(int proxy) {
    Meet(part, *static_cast<Part*>(Physics().triggers.GetUserData(proxy)));
    return true;
  }
};

struct AmongSolids : b2QueryCallback {
  explicit AmongSolids(Part& part) : part(part) {}
  Part& part;
  bool ReportFixture(b2Fixture* fixture) override {
    Meet(part, PartOf(*fixture));
    return true;
  }
};

void LookAround(Part& part, const b2AABB& box) {
  AmongTriggers triggers{part};
  Physics().triggers.Query(&triggers, box);
  if (!part.collider->trigger) return;
  AmongSolids solids(part);
  Physics().box.QueryAABB(&solids, box);
}

void LookAround(LiveCollider& collider) {
  for (Part& part : collider.parts) LookAround(part, part.piece.Box(collider.frame->GetTransform()));
}
}  // namespace

void FindOverlaps() {
  PhysicsWorld& world = Physics();
  // Triggers on moved bodies take their proxies along before anyone looks around, or a query could
  // miss them at the new place.
  for (LiveBody* body : world.moved)
    if (body->triggers > 0)
      for (LiveCollider* collider : body->colliders)
        if (collider->trigger) collider->MoveProxies();
  for (LiveBody* body : world.moved)
    for (LiveCollider* collider : body->colliders) LookAround(*collider);
  // A collider without a frame has no transform to place its parts by.
  for (LiveCollider* collider : world.changedColliders)
    if (collider->frame && collider->Simulated()) LookAround(*collider);
  world.changedColliders.clear();
}
