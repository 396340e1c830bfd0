#pragma once
// Who touches whom: records from the first touch to the last, whatever happens to the shapes in between.
#include "engine/physics/world.h"

Pair* FindPair(const LiveCollider& a, const LiveCollider& b);
Pair& BeginPair(LiveCollider& a, LiveCollider& b);
void EndPairs(LiveCollider& collider);  // it leaves: both sides hear the exit, a destroyed one doesn't
std::uint64_t PairKey(const Collider& a, const Collider& b);
bool MayMeet(const LiveCollider& a, const LiveCollider& b);

void FindOverlaps();  // the new pairs with a trigger
void JudgePairs();    // after a solve: which began, go on or ended
Collision CollisionSeenBy(Collider& self, Collider& other);

// The side of the collider nearest to the point; where several are, the one that the question's line runs along.
Vec2 NormalAt(const LiveCollider& collider, Vec2 point, Vec2 direction);
