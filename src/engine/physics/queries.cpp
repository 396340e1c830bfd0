/*
 * Answers casts, overlap questions and touch tests about the colliders in the world. Solids sit in
 * Box2D's broad phase and triggers in a tree of their own, so casts and overlap queries search
 * both, after a Flush. The trees only propose candidates: Cast::Meet walks its piece up to each,
 * and Overlaps::Meet tests it in place. Results are put in order by serial, for casts after
 * distance, so the order in which the trees report does not show. Touching measures nothing and
 * reads the pair records instead.
 */
#include "engine/physics/queries.h"

#include "engine/physics/pairs.h"

namespace {
constexpr float kFarthest = 10000;  // far beyond any level, and still exact
constexpr float kTouch = 1e-4f;     // a cast ends this near to a surface
constexpr float kOneSpot = 0.03f;   // sides this near to a hit share it
// A count and not a flag, so that several CastsSkipStart objects may exist at once.
int s_skipStart = 0;

bool Accepts(const ContactFilter& filter, const LiveCollider& collider) {
  return filter.layers.Has(collider.layer) && (filter.triggers || !collider.trigger);
}

// A piece that moves on a straight line, and what it meets.
class Cast {
 public:
  // The clamp turns an endless reach into kFarthest. The filter is held by reference and must
  // outlive the cast, which is why casts are built and run in one statement.
  Cast(Piece mover, Vec2 from, Vec2 direction, float reach, const ContactFilter& filter, bool nearestOnly)
      : m_mover(mover),
        m_from(from),
        m_direction(direction.Normalized()),
        m_reach(std::clamp(reach, 0.0f, kFarthest)),
        m_filter(filter),
        m_nearestOnly(nearestOnly) {}

  std::vector<Hit> Run();

  bool QueryCallback(int proxy) {
    Meet(*static_cast<Part*>(Physics().triggers.GetUserData(proxy)));
    return true;
  }
  // The tree cuts the ray to the share returned here, so what lies beyond the nearest hit is no
  // longer visited.
  float RayCastCallback(const b2RayCastInput&, int proxy) {
    QueryCallback(proxy);
    return Left();
  }

 private:
  struct Solids : b2QueryCallback {  // the same for what Box2D holds
    explicit Solids(Cast& cast) : cast(cast) {}
    Cast& cast;
    bool ReportFixture(b2Fixture* fixture) override {
      cast.Meet(PartOf(*fixture));
      return true;
    }
    // Asks the broad phase directly, where the user data is Box2D's fixture proxy. The exact test
    // is then left to Cast::Meet, as for triggers.
    float RayCastCallback(const b2RayCastInput&, int proxy) {
      ReportFixture(static_cast<b2FixtureProxy*>(Tree().GetUserData(proxy))->fixture);
      return cast.Left();
    }
    static const b2BroadPhase& Tree() { return Physics().box.GetContactManager().m_broadPhase; }
  };

  // The share of the ray still to be searched. Never 0: others may lie at the same distance.
  float Left() const { return std::max(m_reach / m_fullReach, 1e-6f); }
  void Meet(const Part& part);
  void Add(const Part& part, float distance, Vec2 point, std::optional<Vec2> normal);
  b2Transform At(float distance) const { return {ToBox(m_from + m_direction * distance), b2Rot(0)}; }

  Piece m_mover;
  Vec2 m_from, m_direction;
  // The full reach keeps the starting value while m_reach shrinks to the nearest hit: with a reach
  // of 10 and a hit at 4, Left is 0.4. It must be declared after m_reach, as it is initialised
  // from it.
  float m_reach, m_fullReach = m_reach;
  const ContactFilter& m_filter;
  bool m_nearestOnly;
  std::vector<Hit> m_hits;
};

std::vector<Hit> Cast::Run() {
  Flush();
  Solids solids(*this);
  // Box2D can't cast a ray without length, so very short ones and those without a direction go
  // through the area query. This also keeps Left from dividing by zero.
  bool isRay = m_mover.count == 1 && m_mover.radius == 0 && m_reach > kTouch && !(m_direction == Vec2{});
  if (isRay) {
    b2RayCastInput ray{ToBox(m_from), ToBox(m_from + m_direction * m_reach), 1};
    solids.Tree().RayCast(&solids, ray);
    // Solids may have shortened the reach already, so the triggers are searched only that far.
    ray.maxFraction = Left();
    Physics().triggers.RayCast(this, ray);
  } else {
    b2AABB area = m_mover.Box(At(0));
    // The box around the start and the end holds the whole straight path between them.
    area.Combine(m_mover.Box(At(m_reach)));
    Physics().box.QueryAABB(&solids, area);
    Physics().triggers.Query(this, area);
  }
  std::sort(m_hits.begin(), m_hits.end(), [](const Hit& a, const Hit& b) {
    if (a.distance != b.distance) return a.distance < b.distance;
    return PhysicsWorld::LiveOf(a.collider)->serial < PhysicsWorld::LiveOf(b.collider)->serial;
  });
  // Moves the hits out of the member, so a Cast is good for one Run.
  return std::move(m_hits);
}

// Goes ahead by the gap that is left, as long as there is one: that never jumps past a surface.
void Cast::Meet(const Part& part) {
  if (!Accepts(m_filter, *part.collider)) return;
  constexpr int kMostSteps = 40;
  float distance = 0;
  Vec2 normal;
  for (int step = 0; step < kMostSteps; ++step) {
    b2Transform at = At(distance);
    Gap gap = GapBetween({m_mover, at}, part.Placed());
    // The piece overlaps at the start. The point is the cast's own origin if that lies inside the
    // part, else the spot on the part nearest to it. The normal stays open for Add to find.
    if (gap.distance <= 0 && distance == 0) {
      if (s_skipStart > 0) return;
      Piece center{{{0, 0}}, 1, 0};
      Gap fromCenter = GapBetween({center, at}, part.Placed());
      return Add(part, 0, fromCenter.distance <= 0 ? m_from : FromBox(fromCenter.onSecond), {});
    }
    // Across the last hair's breadth the difference is mere rounding: the normal of the step before is the right one.
    if (gap.distance > (step ? kTouch : 0)) normal = (FromBox(gap.onFirst) - FromBox(gap.onSecond)) / gap.distance;
    float approach = -Dot(m_direction, normal);
    // Moving away from the surface or along it never closes the gap. A zero direction ends here
    // too, so such a cast reports only what it starts in.
    if (approach <= 1e-6f) return;
    if (gap.distance <= kTouch) return Add(part, distance, FromBox(gap.onSecond), normal);
    // The gap is measured along the normal, the step along the direction. With a gap of 2 and an
    // approach of 0.5 the piece can go 4 before it may touch.
    distance += gap.distance / approach;
    // In a nearest-only cast m_reach is the best distance so far, so farther parts drop out early.
    // An equal distance stays in, for the sort to settle by serial.
    if (distance > m_reach) return;
  }
}

void Cast::Add(const Part& part, float distance, Vec2 point, std::optional<Vec2> normal) {
  LiveCollider& collider = *part.collider;
  bool isRay = m_mover.count == 1 && m_mover.radius == 0;
  // Rays and casts that start inside take the normal from the whole collider, as one part alone
  // doesn't know the sides of its neighbours.
  if (!normal || isRay) normal = NormalAt(collider, point, m_direction);
  if (m_nearestOnly) m_reach = distance;
  Body* body = collider.body ? &collider.body->owner : nullptr;
  Hit hit{&collider.object, &collider.owner, body, point, *normal, distance};
  auto same =
      std::find_if(m_hits.begin(), m_hits.end(), [&](const Hit& each) { return each.collider == hit.collider; });
  // A collider of several parts gives one hit, the nearest of them.
  if (same == m_hits.end())
    m_hits.push_back(hit);
  else if (distance < same->distance)
    *same = hit;
}

std::optional<Hit> First(std::vector<Hit> hits) { return hits.empty() ? std::nullopt : std::optional(hits.front()); }

Piece BoxPiece(Vec2 size, float angle) {
  // The angle comes in degrees and is worked into the points, so the piece is later placed without
  // any rotation.
  PieceBuilder builder({{}, angle / kDegrees, {1, 1}});
  builder.Box({}, {std::max(size.x, kTinyShape), std::max(size.y, kTinyShape)}, 0);
  // If the builder makes nothing of the size, a single point is used, so callers always get a
  // piece with at least one point.
  return builder.Pieces().empty() ? Piece{{{0, 0}}, 1, 0} : builder.Pieces().front();
}

// Collects the colliders whose shapes overlap any of the pieces, in order of creation.
class Overlaps : public b2QueryCallback {
 public:
  explicit Overlaps(const ContactFilter& filter) : m_filter(filter) { Flush(); }

  Overlaps& Add(const Piece& piece, const b2Transform& at) {
    PlacedPiece placed{piece, at};
    // Points to a local, which is enough because both queries call Meet before Add returns.
    m_placed = &placed;
    b2AABB area = piece.Box(at);
    Physics().box.QueryAABB(this, area);
    Physics().triggers.Query(this, area);
    return *this;
  }

  std::vector<Collider*> Found(const Collider* without = nullptr) {
    std::erase_if(m_found, [&](const LiveCollider* each) { return &each->owner == without; });
    std::sort(m_found.begin(), m_found.end(),
              [](const LiveCollider* a, const LiveCollider* b) { return a->serial < b->serial; });
    std::vector<Collider*> colliders;
    for (LiveCollider* each : m_found) colliders.push_back(&each->owner);
    return colliders;
  }

  bool ReportFixture(b2Fixture* fixture) override { return Meet(PartOf(*fixture)); }
  bool QueryCallback(int proxy) { return Meet(*static_cast<Part*>(Physics().triggers.GetUserData(proxy))); }

 private:
  bool Meet(const Part& part) {
    LiveCollider* collider = part.collider;
    // Checked first, so a collider with several parts is listed once and spared further exact
    // tests.
    bool known = std::find(m_found.begin(), m_found.end(), collider) != m_found.end();
    if (!known && Accepts(m_filter, *collider) && Overlap(*m_placed, part.Placed())) m_found.push_back(collider);
    return true;
  }

  const ContactFilter& m_filter;
  const PlacedPiece* m_placed = nullptr;
  std::vector<LiveCollider*> m_found;
};
}  // namespace

// So a line just above a platform finds the underside of the box that stands there.
Vec2 NormalAt(const LiveCollider& collider, Vec2 point, Vec2 direction) {
  std::vector<Surface> sides;
  for (const Part& part : collider.parts) AddSurfaces(part.Placed(), point, direction, sides);
  // Happens when the parts offer no outer side; the normal then simply faces the direction.
  if (sides.empty()) return -direction;
  auto best = std::min_element(sides.begin(), sides.end(),
                               [](const Surface& a, const Surface& b) { return a.distance < b.distance; });
  // The point is not close to any side, as deep inside a shape, so the nearest one decides alone.
  if (best->distance > kOneSpot) return best->normal;
  // Among the sides at the spot, the one most parallel to the direction wins. A ray going right
  // that meets a box at its lower left corner finds the left side with a product of 1 and the
  // underside with 0, and takes the underside. The small margin keeps rounding from swapping
  // equals.
  for (auto side = sides.begin(); side != sides.end(); ++side)
    if (side->distance <= kOneSpot &&
        std::abs(Dot(side->normal, direction)) < std::abs(Dot(best->normal, direction)) - 1e-4f)
      best = side;
  return best->normal;
}

std::optional<Hit> Raycast(Vec2 from, Vec2 direction, float distance, const ContactFilter& filter) {
  return First(Cast({{{0, 0}}, 1, 0}, from, direction, distance, filter, true).Run());
}

std::optional<Hit> CircleCast(Vec2 from, float radius, Vec2 direction, float distance, const ContactFilter& filter) {
  return First(Cast({{{0, 0}}, 1, std::max(radius, 0.0f)}, from, direction, distance, filter, true).Run());
}

std::optional<Hit> BoxCast(Vec2 from, Vec2 size, float angle, Vec2 direction, float distance,
                           const ContactFilter& filter) {
  return First(Cast(BoxPiece(size, angle), from, direction, distance, filter, true).Run());
}

std::vector<Hit> LineHits(Vec2 from, Vec2 to, const ContactFilter& filter) {
  // Not nearest-only: the reach stays whole, so every collider along the line is found. The
  // constructor normalizes the direction.
  return Cast({{{0, 0}}, 1, 0}, from, to - from, Distance(from, to), filter, false).Run();
}

std::vector<Collider*> Overlapping(const Collider& area, const ContactFilter& filter) {
  Overlaps overlaps(filter);
  // These pieces are in world coordinates already, so they are placed without a further transform.
  for (const Piece& piece : area.PiecesInWorld()) overlaps.Add(piece, kWorldSpace);
  return overlaps.Found(&area);
}

std::vector<Collider*> OverlappingBox(Vec2 center, Vec2 size, float angle, const ContactFilter& filter) {
  return Overlaps(filter).Add(BoxPiece(size, angle), {ToBox(center), b2Rot(0)}).Found();
}

std::vector<Collider*> OverlappingCircle(Vec2 center, float radius, const ContactFilter& filter) {
  return Overlaps(filter).Add({{{0, 0}}, 1, std::max(radius, 0.0f)}, {ToBox(center), b2Rot(0)}).Found();
}

bool Touching(const Collider* a, const Collider* b) {
  const LiveCollider *first = PhysicsWorld::LiveOf(a), *second = PhysicsWorld::LiveOf(b);
  // A frozen pair keeps its touching flag, so the flag alone can't be relied on while a side is
  // out of the simulation.
  if (!first || !second || !first->Simulated() || !second->Simulated()) return false;
  const Pair* pair = FindPair(*first, *second);
  return pair && pair->touching;
}

void IgnorePair(Collider* a, Collider* b, bool ignore) {
  if (!a || !b) return;
  auto& ignored = Physics().ignored;
  // PairKey is the same both ways round, so the order of a and b doesn't matter. Only a real
  // change to the set makes the colliders refilter.
  bool changed = ignore ? ignored.insert(PairKey(*a, *b)).second : ignored.erase(PairKey(*a, *b)) > 0;
  if (!changed) return;
  for (Collider* side : {a, b})
    if (LiveCollider* live = PhysicsWorld::LiveOf(side)) live->Refilter();
}

CastsSkipStart::CastsSkipStart() { ++s_skipStart; }
CastsSkipStart::~CastsSkipStart() { --s_skipStart; }
