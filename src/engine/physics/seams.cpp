#include <algorithm>
#include <optional>

#include "engine/physics/box_events.h"
#include "engine/physics/shapes.h"

namespace {
constexpr float kFlush = 0.03f;     // a step this low doesn't count
constexpr float kSameWay = 0.999f;  // normals this alike push the same way

// One shape of the level touching a moving body, seen from the level.
struct Footing {
  b2Fixture* ground;
  b2Vec2 normal;  // towards the body
  b2Vec2 point;

  Footing(b2Contact& contact, const b2Body& body) {
    bool second = contact.GetFixtureB()->GetBody() == &body;
    b2WorldManifold manifold;
    contact.GetWorldManifold(&manifold);
    ground = second ? contact.GetFixtureA() : contact.GetFixtureB();
    normal = second ? manifold.normal : -manifold.normal;
    point = manifold.points[0];
  }
};

bool RisesAbove(const b2Fixture& fixture, const Footing& carrier) {
  const b2Transform& at = fixture.GetBody()->GetTransform();
  auto above = [&](const b2Vec2* points, int count) {
    return std::any_of(points, points + count, [&](const b2Vec2& point) {
      return b2Dot(b2Mul(at, point) - carrier.point, carrier.normal) > kFlush;
    });
  };
  if (fixture.GetType() == b2Shape::e_polygon) {
    auto& polygon = static_cast<const b2PolygonShape&>(*fixture.GetShape());
    return above(polygon.m_vertices, polygon.m_count);
  }
  if (fixture.GetType() == b2Shape::e_edge) {
    auto& edge = static_cast<const b2EdgeShape&>(*fixture.GetShape());
    const b2Vec2 ends[] = {edge.m_vertex1, edge.m_vertex2};
    return above(ends, 2);
  }
  return true;
}
}  // namespace

bool TripsOnSeam(b2Contact& contact) {
  b2Body* first = contact.GetFixtureA()->GetBody();
  b2Body* body = first->GetType() == b2_dynamicBody ? first : contact.GetFixtureB()->GetBody();
  b2ContactEdge* edge = body->GetContactList();
  if (!edge || !edge->next) return false;
  std::optional<Footing> here;
  for (; edge; edge = edge->next) {
    b2Contact& other = *edge->contact;
    // Of two that could carry, the one that was left out doesn't.
    if (&other == &contact || edge->other->GetType() == b2_dynamicBody || !other.IsTouching() || !other.IsEnabled())
      continue;
    if (!here) here.emplace(contact, *body);
    Footing carrier(other, *body);
    if (b2Dot(here->normal, carrier.normal) < kSameWay && !RisesAbove(*here->ground, carrier)) return true;
  }
  return false;
}
