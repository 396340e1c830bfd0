/*
 * Brings colliders into the physics world and turns their settings into shapes. Join makes the
 * LiveCollider, whose existence means taking part; disabling, switching off or destroying drops
 * it. Changes while it lives are only noted on it. The world queries build their pieces afresh
 * from the settings, so they work without a LiveCollider.
 */
#include "engine/physics/collider.h"

#include "engine/physics/world.h"
#include "engine/scene/registry.h"

COMPONENT(Collider, PhysicsPart) {
  builder.Property("isTrigger", &Collider::IsTrigger, &Collider::SetTrigger);
  builder.Property("offset", &Collider::Offset, &Collider::SetOffset);
  builder.Property("usedByEffector", &Collider::UsedByEffector, &Collider::SetUsedByEffector);
  builder.Property("friction", &Collider::Friction, &Collider::SetFriction);
  builder.Property("bounciness", &Collider::Bounciness, &Collider::SetBounciness);
}
COMPONENT(CircleCollider, Collider) { builder.Property("radius", &CircleCollider::Radius, &CircleCollider::SetRadius); }
COMPONENT(BoxCollider, Collider) {
  builder.Property("size", &BoxCollider::Size, &BoxCollider::SetSize);
  builder.Property("edgeRadius", &BoxCollider::EdgeRadius, &BoxCollider::SetEdgeRadius);
}
COMPONENT(CapsuleCollider, Collider) {
  builder.Property("size", &CapsuleCollider::Size, &CapsuleCollider::SetSize);
  builder.Property("vertical", &CapsuleCollider::Vertical, &CapsuleCollider::SetVertical);
}
COMPONENT(PolygonCollider, Collider) { builder.Property("paths", &PolygonCollider::Paths, &PolygonCollider::SetPaths); }
COMPONENT(EdgeCollider, Collider) { builder.Property("points", &EdgeCollider::Points, &EdgeCollider::SetPoints); }

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::Enabled() {
  PhysicsPart::Enabled();
  Join();
}

void Collider::Disabled() {
  PhysicsPart::Disabled();
  m_live.reset();
}

void Collider::SwitchWritten() {
  if (SwitchedOn())
    Join();
  else
    m_live.reset();
}

void Collider::DestroyCalled() {
  // Marked before the reset, because the reset destroys the LiveCollider and it could not be told
  // afterwards.
  if (m_live) m_live->destroyed = true;
  m_live.reset();
}

void Collider::Join() {
  // Enabled and SwitchWritten both come here, in either order, so this checks the whole condition
  // and does nothing if already joined.
  if (!m_live && ActiveAndOn() && !Doomed()) m_live = std::make_unique<LiveCollider>(*this);
}

void Collider::Changed() {
  if (m_live) m_live->Note();
}

// For changes to the shape or material; a new place, parent or layer goes through Changed and
// leaves the flag alone.
void Collider::ShapeChanged() {
  if (!m_live) return;
  m_live->shapeChanged = true;
  m_live->Note();
}

// Starts at the collider's own object and climbs, so the nearest body wins. Doomed bodies are
// passed over, and the search goes on to the parents.
Body* Collider::AttachedBody() const {
  for (const Object* at = object; at; at = at->Parent())
    for (PhysicsPart* part : SceneLink::PhysicsParts(at))
      if (auto* body = As<Body>(part); body && !body->Doomed()) return body;
  return nullptr;
}

std::vector<Piece> Collider::PiecesInWorld() const {
  PieceBuilder builder({object->Position(), object->Rotation() / kDegrees, object->Scale()});
  Build(builder);
  return std::move(builder.Pieces());
}

Bounds Collider::WorldBounds() const {
  std::vector<Piece> pieces = PiecesInWorld();
  // Without pieces the answer is a box of no size at the offset point.
  if (pieces.empty()) return {object->ToWorld(m_offset), {}};
  // Starts from the first piece, since a zeroed box would stretch the bounds to the origin.
  b2AABB all = pieces[0].Box(kWorldSpace);
  for (const Piece& piece : pieces) all.Combine(piece.Box(kWorldSpace));
  return Bounds::Between(FromBox(all.lowerBound), FromBox(all.upperBound));
}

bool Collider::Contains(Vec2 world) const {
  // The point becomes a piece with a single corner and no radius, so the ordinary overlap test can
  // be used. Touching one piece is enough.
  Piece point{{ToBox(world)}, 1, 0};
  std::vector<Piece> pieces = PiecesInWorld();
  return std::any_of(pieces.begin(), pieces.end(), [&](const Piece& piece) {
    return Overlap({piece, kWorldSpace}, {point, kWorldSpace});
  });
}

void CircleCollider::Build(PieceBuilder& builder) const { builder.Circle(Offset(), m_radius); }
void BoxCollider::Build(PieceBuilder& builder) const { builder.Box(Offset(), m_size, m_edgeRadius); }
void CapsuleCollider::Build(PieceBuilder& builder) const { builder.Capsule(Offset(), m_size, m_vertical); }

PolygonCollider::PolygonCollider() = default;
PolygonCollider::~PolygonCollider() = default;

void PolygonCollider::SetPaths(std::vector<std::vector<Vec2>> paths) {
  m_paths = std::move(paths);
  // The cutting is done once here, so Build only has to shift the ready hulls. The old ones must
  // go first, or they would stay part of the shape.
  m_hulls.clear();
  for (const auto& path : m_paths)
    for (Hull& hull : CutIntoHulls(path)) m_hulls.push_back(std::move(hull));
  ShapeChanged();
}

void PolygonCollider::Build(PieceBuilder& builder) const {
  for (const Hull& hull : m_hulls) {
    // Shifts a copy; the stored hulls stay without the offset, which may change later.
    std::vector<Vec2> points = hull.points;
    for (Vec2& point : points) point += Offset();
    builder.Polygon(points, hull.inner);
  }
}

void EdgeCollider::Build(PieceBuilder& builder) const {
  // Three points give two lines, and the end isn't joined to the start. Fewer than two points give
  // none.
  for (std::size_t i = 1; i < m_points.size(); ++i) builder.Line(m_points[i - 1] + Offset(), m_points[i] + Offset());
}
