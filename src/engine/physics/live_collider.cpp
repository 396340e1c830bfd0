/*
 * Turns a collider into pieces, and those into what can touch: Box2D fixtures for solid colliders,
 * boxes in a separate tree for triggers. Refresh does the least that is enough: refilter, reshape
 * in place, build the parts anew, or change the body too. While attached, frame is the b2Body that
 * carries the parts, that of body or, if body is null, a shared ground. Detached, both are null
 * and there are no parts.
 */
#include "engine/physics/pairs.h"
#include "engine/physics/world.h"

namespace {
// Bare static colliders share a few fixed bodies, so that thousands of them cost a solve nothing.
constexpr int kMostOnOneGround = 32;

// Looks from the newest ground backwards and makes another when all are full, as for the 33rd
// collider if none has left. Grounds stand unturned at the origin, so a placement in world
// coordinates fits them as it is.
b2Body* TakeGround() {
  auto& grounds = Physics().grounds;
  auto ground = std::find_if(grounds.rbegin(), grounds.rend(),
                             [](const Ground& each) { return each.colliders < kMostOnOneGround; });
  if (ground == grounds.rend()) {
    b2BodyDef def;
    grounds.push_back({Physics().box.CreateBody(&def), 0});
    // push_back may have moved the grounds, so the old iterator is no longer valid.
    ground = grounds.rbegin();
  }
  ++ground->colliders;
  return ground->box;
}

// Only the count drops; the body stays for colliders to come.
void GiveBackGround(const b2Body* box) {
  for (Ground& ground : Physics().grounds)
    if (ground.box == box) --ground.colliders;
}

// The Box2D shapes of a piece: one, or three for a capsule.
struct BoxShapes {
  b2CircleShape circles[2];
  b2EdgeShape line;
  b2PolygonShape polygon;
  // Points into this object, so it must not be copied. The places match those of Part::fixtures,
  // which is how Reshape finds the shape for a fixture.
  std::array<b2Shape*, 3> used{};

  explicit BoxShapes(const Piece& piece) {
    if (piece.count == 2 && piece.radius == 0) {
      line.SetTwoSided(piece.points[0], piece.points[1]);
      used = {&line};
      return;
    }
    if (piece.count <= 2) {
      for (int i = 0; i < piece.count; ++i) {
        circles[i].m_p = piece.points[i];
        circles[i].m_radius = piece.radius;
        used[i] = &circles[i];
      }
      if (piece.count == 1) return;
      // A capsule is a circle at each end and a box between them. From (0, 0) to (2, 0) with
      // radius 0.5, out is (0, -0.5), and the corners run counter-clockwise from (0, -0.5) to (0,
      // 0.5).
      b2Vec2 side = piece.points[1] - piece.points[0];
      side.Normalize();
      b2Vec2 out = b2Cross(side, piece.radius);
      const b2Vec2 corners[] = {piece.points[0] + out, piece.points[1] + out, piece.points[1] - out,
                                piece.points[0] - out};
      SetPolygon(corners, 4);
      used[2] = &polygon;
      return;
    }
    SetPolygon(piece.points, piece.count);
    polygon.m_radius += piece.radius;
    used = {&polygon};
  }

 private:
  // Box2D's own Set would stop the program over points that it finds too close.
  void SetPolygon(const b2Vec2* points, int count) {
    // The points must run counter-clockwise, or the normals would face inwards: the lower side of
    // a box runs along (1, 0) and gets (0, -1).
    polygon.m_count = count;
    polygon.m_centroid.SetZero();
    for (int i = 0; i < count; ++i) {
      polygon.m_vertices[i] = points[i];
      polygon.m_normals[i] = b2Cross(points[(i + 1) % count] - points[i], 1.0f);
      polygon.m_normals[i].Normalize();
      polygon.m_centroid += (1.0f / count) * points[i];
    }
  }
};

// Two points make a line without a radius and a capsule with one, so the count alone doesn't tell
// whether the fixtures fit.
bool SameKind(const Piece& a, const Piece& b) {
  return a.count == b.count && (a.count != 2 || (a.radius == 0) == (b.radius == 0));
}

// Both must be of the same type, as the casts don't check it; SameKind sees to that.
void CopyShape(const b2Shape& from, b2Shape& to) {
  switch (from.GetType()) {
    case b2Shape::e_circle:
      static_cast<b2CircleShape&>(to) = static_cast<const b2CircleShape&>(from);
      break;
    case b2Shape::e_edge:
      static_cast<b2EdgeShape&>(to) = static_cast<const b2EdgeShape&>(from);
      break;
    default:
      static_cast<b2PolygonShape&>(to) = static_cast<const b2PolygonShape&>(from);
      break;
  }
}
}  // namespace

PlacedPiece Part::Placed() const { return {piece, collider->frame->GetTransform()}; }

LiveCollider::LiveCollider(Collider& owner) : owner(owner), object(*owner.object), serial(owner.m_number) { Note(); }

LiveCollider::~LiveCollider() {
  EndPairs(*this);
  Leave();
  // Both lists hold bare pointers, which must not outlive the collider.
  std::erase(Physics().notedColliders, this);
  std::erase(Physics().changedColliders, this);
}

void LiveCollider::Note() {
  if (noted) return;
  noted = true;
  Physics().notedColliders.push_back(this);
}

// Its pairs are tested anew by the next solve, and new ones are looked for.
void LiveCollider::Moved() {
  // The proxies follow at once, even when the collider is already on the list for this solve.
  if (trigger) MoveProxies();
  if (changedAt == Physics().solve) return;
  changedAt = Physics().solve;
  Physics().changedColliders.push_back(this);
}

// For a body that goes: the collider is noted, so that its next Refresh finds another body or a
// ground.
void LiveCollider::Detach() {
  if (!frame) return;
  Leave();
  Note();
}

void LiveCollider::Leave() {
  if (!frame) return;
  RemoveParts();
  if (body) {
    std::erase(body->colliders, this);
    // Takes back what Attach added, so trigger must not change while attached. Refresh sets it
    // between Leave and Attach for this reason.
    body->triggers -= trigger;
  } else {
    GiveBackGround(frame);
  }
  body = nullptr;
  frame = nullptr;
}

void LiveCollider::Attach(LiveBody* to) {
  body = to;
  frame = body ? body->box : TakeGround();
  if (!body) return;
  body->colliders.push_back(this);
  body->triggers += trigger;
}

void LiveCollider::Refresh() {
  noted = false;
  LiveBody* above = BodyAbove(&object);
  bool stays = frame && above == body && trigger == owner.IsTrigger();
  // Reads the object's place on every path, even when nothing else is left to do, because only
  // then is the next write told.
  Placement placement = PlacementIn(above);
  if (stays && !shapeChanged && placement.Near(m_placement)) {
    if (object.Layer() != layer) Refilter();
    return;
  }

  shapeChanged = false;
  m_placement = placement;
  PieceBuilder builder(placement);
  owner.Build(builder);
  layer = object.Layer();
  // A collider that stays keeps its contacts if Reshape succeeds. Otherwise its parts are
  // replaced, and Leave and Attach are needed only for another body or a change of trigger.
  if (!stays || !Reshape(builder.Pieces())) {
    if (stays) {
      RemoveParts();
    } else {
      Leave();
      trigger = owner.IsTrigger();
      Attach(above);
    }
    AddParts(builder.Pieces());
  }
  // Reshape doesn't go through RemoveParts, so the change of area has to be noted here.
  if (body) body->NoteMass();
  Moved();
}

// The place relative to the body, or in the world without one; the scale stays that of the world.
// For a body at (10, 0) turned by 90 degrees, a collider at (10, 2) with the same turn lies at (2,
// 0) with angle 0.
Placement LiveCollider::PlacementIn(const LiveBody* above) const {
  Placement placement{object.Position(), object.Rotation() / kDegrees, object.Scale()};
  if (!above) return placement;
  // On the body's own object the offset is exactly zero, so moving the body can't change the
  // shapes through rounding.
  if (&above->object == &object) return {{}, 0, placement.scale};
  float turn = above->object.Rotation();
  placement.position = Rotated(placement.position - Vec2(above->object.Position()), -turn);
  placement.angle -= turn / kDegrees;
  return placement;
}

// Changing the shapes in place keeps the contacts and all that the solver knows about them.
bool LiveCollider::Reshape(const std::vector<Piece>& pieces) {
  // All pieces are checked before the first is changed, so that false leaves the collider as it
  // was.
  if (pieces.size() != parts.size()) return false;
  for (std::size_t i = 0; i < parts.size(); ++i)
    if (!SameKind(pieces[i], parts[i].piece)) return false;
  for (std::size_t i = 0; i < parts.size(); ++i) {
    parts[i].piece = pieces[i];
    if (trigger) continue;
    BoxShapes shapes(pieces[i]);
    for (std::size_t k = 0; k < shapes.used.size(); ++k)
      if (b2Fixture* fixture = parts[i].fixtures[k]) {
        CopyShape(*shapes.used[k], *fixture->GetShape());
        fixture->SetFriction(owner.Friction());
        fixture->SetRestitution(owner.Bounciness());
      }
  }
  if (trigger) return true;
  // Box2D doesn't notice a shape that is changed in place, so the search for contacts has to be
  // started by hand.
  FindContactsAgain(frame);
  StirContacts(frame, this);
  return true;
}

// Needs frame and body, so Leave clears them only afterwards.
void LiveCollider::RemoveParts() {
  if (body) body->NoteMass();
  for (Part& part : parts) {
    for (b2Fixture* fixture : part.fixtures)
      if (fixture) frame->DestroyFixture(fixture);
    if (part.proxy != b2_nullNode) Physics().triggers.DestroyProxy(part.proxy);
  }
  parts.clear();
}

// parts must be empty here, since the room reserved is just enough for the new pieces.
void LiveCollider::AddParts(const std::vector<Piece>& pieces) {
  parts.reserve(pieces.size());  // fixtures and proxies point to their part
  for (const Piece& piece : pieces) parts.push_back({this, piece});
  // Triggers get no fixtures, so the solver never pushes anything out of them.
  if (trigger) return MoveProxies();
  for (Part& part : parts) {
    BoxShapes shapes(part.piece);
    for (std::size_t k = 0; k < shapes.used.size(); ++k) {
      if (!shapes.used[k]) continue;
      b2FixtureDef def;
      // CreateFixture copies the shape, so shapes may end with this round.
      def.shape = shapes.used[k];
      def.friction = owner.Friction();
      def.restitution = owner.Bounciness();
      def.userData.pointer = reinterpret_cast<uintptr_t>(&part);
      part.fixtures[k] = frame->CreateFixture(&def);
    }
  }
}

// Without simulation a trigger has no boxes in the tree; b2_nullNode marks that. A detached
// collider has no parts, so the missing frame isn't touched.
void LiveCollider::MoveProxies() {
  b2DynamicTree& tree = Physics().triggers;
  for (Part& part : parts) {
    if (!Simulated()) {
      if (part.proxy != b2_nullNode) tree.DestroyProxy(std::exchange(part.proxy, b2_nullNode));
      continue;
    }
    b2AABB box = part.piece.Box(frame->GetTransform());
    if (part.proxy == b2_nullNode)
      part.proxy = tree.CreateProxy(box, &part);
    else
      tree.MoveProxy(part.proxy, box, b2Vec2_zero);
  }
}

void LiveCollider::Refilter() {
  // The new layer is stored first, so that what is filtered from here on goes by it.
  layer = object.Layer();
  for (Part& part : parts)
    for (b2Fixture* fixture : part.fixtures)
      if (fixture) fixture->Refilter();
  if (frame) FindContactsAgain(frame);
  Moved();
}
