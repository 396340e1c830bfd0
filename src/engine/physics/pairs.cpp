/*
 * Keeps a record for two colliders from their first touch to the last and decides after a solve
 * who enters, stays or exits. BeginPair lists a record with both colliders and in begun;
 * JudgePairs takes begun into the world's pairs, judges them and fills entering and staying, while
 * TellExit queues the exits. A finished pair is only marked gone and taken off both colliders'
 * lists. Its memory goes at the next JudgePairs, after entering and staying were cleared, so
 * pointers in those lists hold until then.
 */
#include "engine/physics/pairs.h"

#include <tuple>

#include "engine/physics/layers.h"

namespace {
// Solid bodies rest a little apart; that still counts for a solid pair whose sides can no longer push each other.
constexpr float kRestingGap = 0.025f;

bool AnyOverlap(const LiveCollider& a, const LiveCollider& b, float tolerance) {
  for (const Part& first : a.parts) {
    // The box grows by the tolerance too, or it would reject parts that the exact test still
    // accepts.
    b2AABB box = first.piece.Box(a.frame->GetTransform());
    b2Vec2 margin{tolerance, tolerance};
    box.lowerBound -= margin;
    box.upperBound += margin;
    for (const Part& second : b.parts)
      if (b2TestOverlap(box, second.piece.Box(b.frame->GetTransform())) &&
          Overlap(first.Placed(), second.Placed(), tolerance))
        return true;
  }
  return false;
}

bool Touches(const Pair& pair) {
  const LiveCollider &a = *pair.a, &b = *pair.b;
  if (pair.contacts > 0) return !pair.passing;
  // Box2D makes contacts between solids only if one of them is dynamic; for such a pair, no
  // contacts means no touch. The other pairs are measured here.
  bool boxWouldTell = !a.trigger && !b.trigger && (a.Dynamic() || b.Dynamic());
  if (boxWouldTell) return false;
  int solve = Physics().solve;
  if (!a.MovedIn(solve) && !b.MovedIn(solve)) return pair.touching;
  return MayMeet(a, b) && AnyOverlap(a, b, pair.solid ? kRestingGap : 0);
}

void TellExit(Pair& pair, bool a, bool b) {
  // Only a side whose told flag is set gets an exit. The flags are cleared below, so a second call
  // adds nothing.
  auto& exits = Physics().exits;
  if (a && pair.toldA) exits.push_back({&pair.a->owner, &pair.b->owner, pair.solid});
  if (b && pair.toldB) exits.push_back({&pair.b->owner, &pair.a->owner, pair.solid});
  pair.entered = pair.toldA = pair.toldB = false;
}

// New ones are sorted, as Box2D finds them in an order that says nothing.
void TakeBegunPairs() {
  auto &pairs = Physics().pairs, &begun = Physics().begun;
  // Gone pairs leave before the sort, which reads serials through a and b: those colliders may be
  // destroyed by now.
  for (auto* list : {&pairs, &begun}) std::erase_if(*list, [](const auto& pair) { return pair->gone; });
  std::sort(begun.begin(), begun.end(), [](const auto& one, const auto& other) {
    return std::tie(one->a->serial, one->b->serial) < std::tie(other->a->serial, other->b->serial);
  });
  std::move(begun.begin(), begun.end(), std::back_inserter(pairs));
  begun.clear();
}

void Forget(Pair& pair) {
  pair.gone = true;
  std::erase(pair.a->pairs, &pair);
  std::erase(pair.b->pairs, &pair);
}
}  // namespace

Pair* FindPair(const LiveCollider& a, const LiveCollider& b) {
  // Both sides list the pair, so the shorter list is enough to search.
  const LiveCollider& fewer = a.pairs.size() < b.pairs.size() ? a : b;
  const LiveCollider& other = &fewer == &a ? b : a;
  for (Pair* pair : fewer.pairs)
    if (pair->Other(&fewer) == &other) return pair;
  return nullptr;
}

Pair& BeginPair(LiveCollider& a, LiveCollider& b) {
  bool inOrder = a.serial < b.serial;
  // The lower serial becomes a, whichever way round the call came. The record has its own
  // allocation, so its address survives the move from begun to pairs.
  auto pair = std::make_unique<Pair>(Pair{inOrder ? &a : &b, inOrder ? &b : &a, !a.trigger && !b.trigger});
  a.pairs.push_back(pair.get());
  b.pairs.push_back(pair.get());
  Physics().begun.push_back(std::move(pair));
  return *Physics().begun.back();
}

void EndPairs(LiveCollider& collider) {
  // Forget takes the pair off this list, which is what ends the loop.
  while (!collider.pairs.empty()) {
    Pair& pair = *collider.pairs.back();
    bool hears = !collider.destroyed;
    // The side that stays always may hear. If the collider is b and destroyed, the flags are true
    // for a and false for b.
    TellExit(pair, &collider != pair.a || hears, &collider != pair.b || hears);
    Forget(pair);
  }
}

void JudgePairs() {
  PhysicsWorld& world = Physics();
  world.entering.clear();
  world.staying.clear();
  TakeBegunPairs();
  for (auto& each : world.pairs) {
    Pair& pair = *each;
    // Without contacts and with a side out of the simulation, a pair is frozen: no stay, no exit,
    // and its flags keep until both are back.
    bool held = pair.contacts == 0 && !(pair.a->Simulated() && pair.b->Simulated());
    if (held) continue;
    pair.touching = Touches(pair);
    // A pair that was struck but no longer touches still enters now; the next judging finds it
    // entered and not touching, and tells the exit.
    bool struck = std::exchange(pair.struck, false);
    if (pair.touching && pair.entered) {
      world.staying.push_back(&pair);
    } else if (pair.touching || (struck && !pair.entered)) {
      pair.entered = true;
      world.entering.push_back(&pair);
    } else {
      TellExit(pair, true, true);
      // A pair that still has contacts, such as a passing one, stays on record and can enter
      // again.
      if (pair.contacts == 0) Forget(pair);
    }
  }
}

std::uint64_t PairKey(const Collider& a, const Collider& b) {
  // Sorted, so both orders give one key: numbers 7 and 3 make 7 in the high half and 3 in the low.
  auto [low, high] = std::minmax(a.m_number, b.m_number);
  return std::uint64_t{high} << 32 | low;
}

bool MayMeet(const LiveCollider& a, const LiveCollider& b) {
  const auto& ignored = Physics().ignored;
  return LayersMeet(a.layer, b.layer) && (ignored.empty() || !ignored.contains(PairKey(a.owner, b.owner)));
}

Collision CollisionSeenBy(Collider& self, Collider& other) {
  Collision collision{&other, other.object, other.AttachedBody(), &self, {}, {}};
  const LiveCollider *own = PhysicsWorld::LiveOf(&self), *far = PhysicsWorld::LiveOf(&other);
  if (!own || !far) return collision;
  b2Body* crowdless = own->Static() ? far->frame : own->frame;  // the ground may touch hundreds
  for (b2ContactEdge* edge = crowdless->GetContactList(); edge; edge = edge->next) {
    b2Contact& contact = *edge->contact;
    const LiveCollider *a = PartOf(*contact.GetFixtureA()).collider, *b = PartOf(*contact.GetFixtureB()).collider;
    bool ours = (a == own && b == far) || (a == far && b == own);
    if (!ours || !contact.IsTouching() || !contact.IsEnabled()) continue;
    b2WorldManifold manifold;
    contact.GetWorldManifold(&manifold);
    for (int i = 0; i < contact.GetManifold()->pointCount; ++i) collision.points.push_back(FromBox(manifold.points[i]));
    // Box2D's normal points from fixture A to B; turned where needed, it points from the other
    // collider towards self.
    collision.normal = FromBox(b == own ? manifold.normal : -manifold.normal);
  }
  if (collision.points.empty()) {  // one is a trigger by now, or neither could be pushed
    Vec2 center = self.WorldBounds().center;
    collision.normal = NormalAt(*far, center, Vec2(other.object->Position()) - center);
  }
  return collision;
}
