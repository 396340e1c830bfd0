/*
 * Lets effectors act on the dynamic bodies that touch them. RunEffectors goes through the
 * switched-on ones by kind; each finds its bodies through the touching pairs of its own colliders
 * and changes their velocity by impulses scaled with the step's seconds. Buoyancy works on each
 * collider and its parts, the two pushes on whole bodies. OneWayEffector and SurfaceSpeed are only
 * registered here, as they act while contacts are solved.
 */
#include "engine/physics/effectors.h"

#include "engine/physics/pairs.h"
#include "engine/physics/solve.h"
#include "engine/scene/registry.h"
#include "engine/scene/scene.h"

COMPONENT(OneWayEffector, Component) { FIELDS(arc); }
COMPONENT(BuoyancyEffector, Component) {
  FIELDS(surfaceLevel, density, linearDrag, angularDrag, flowAngle, flowStrength, layers);
}
COMPONENT(AreaPush, Component) { FIELDS(angle, strength, drag, localAngle, layers); }
COMPONENT(PointPush, Component) { FIELDS(strength, layers); }
COMPONENT(SurfaceSpeed, Component) { FIELDS(speed); }

namespace {
// The colliders of dynamic bodies that touch the effector's object.
std::vector<LiveCollider*> Inside(const Component& effector, LayerMask layers) {
  std::vector<LiveCollider*> inside;
  for (PhysicsPart* part : SceneLink::PhysicsParts(effector.object)) {
    auto* area = As<Collider>(part);
    LiveCollider* live = PhysicsWorld::LiveOf(area);
    if (!live || !live->Simulated() || !area->UsedByEffector()) continue;
    for (Pair* pair : live->pairs) {
      LiveCollider* other = pair->Other(live);
      bool reached = pair->touching && other->Dynamic() && other->Simulated() && layers.Has(other->layer);
      // A collider that touches two areas of the same effector is listed once, or it would be
      // pushed twice.
      if (reached && std::find(inside.begin(), inside.end(), other) == inside.end()) inside.push_back(other);
    }
  }
  return inside;
}

// Reduces the colliders to their bodies, so a body made of three colliders is pushed no harder
// than one with a single collider.
std::vector<b2Body*> BodiesInside(const Component& effector, LayerMask layers) {
  std::vector<b2Body*> bodies;
  for (LiveCollider* collider : Inside(effector, layers))
    if (std::find(bodies.begin(), bodies.end(), collider->frame) == bodies.end()) bodies.push_back(collider->frame);
  return bodies;
}

void Slow(b2Body& body, float linear, float angular, float seconds) {
  // Dividing instead of subtracting keeps strong drag from reversing the motion. Drag 1 over 0.02
  // seconds leaves 1 / 1.02, about 98 percent of the speed.
  body.SetLinearVelocity(1 / (1 + linear * seconds) * body.GetLinearVelocity());
  body.SetAngularVelocity(body.GetAngularVelocity() / (1 + angular * seconds));
}

struct Share {  // of a shape below a surface
  float area = 0;
  b2Vec2 center{0, 0};
};

// Gives a polygon's corners as they are. Pieces of one or two points, circles and capsules, become
// 16 corners placed at their radius.
std::vector<b2Vec2> OutlineOf(const PlacedPiece& placed) {
  constexpr int kRoundCorners = 16;
  const Piece& piece = placed.piece;
  std::vector<b2Vec2> outline;
  if (piece.count > 2) {
    for (int i = 0; i < piece.count; ++i) outline.push_back(b2Mul(placed.at, piece.points[i]));
    return outline;
  }
  for (int i = 0; i < kRoundCorners; ++i) {
    // The half step puts the first corner at 11.25 degrees and the others 22.5 apart,
    // counter-clockwise, which gives Below a positive area.
    b2Vec2 out = ToBox(FromAngle((i + 0.5f) * 360 / kRoundCorners));
    b2Vec2 along = piece.count == 2 ? piece.points[1] - piece.points[0] : b2Vec2_zero;
    // In a capsule each direction starts from the end it points towards. With a single point
    // `along` is zero, so index 0 is taken.
    b2Vec2 core = piece.points[b2Dot(along, out) > 0 ? 1 : 0];
    outline.push_back(b2Mul(placed.at, core + piece.radius * out));
  }
  return outline;
}

// Cuts the outline at the surface line, keeps what lies below and measures it.
Share Below(const std::vector<b2Vec2>& outline, b2Vec2 surface, b2Vec2 up) {
  std::vector<b2Vec2> wet;
  for (std::size_t i = 0; i < outline.size(); ++i) {
    b2Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
    float depthA = b2Dot(surface - a, up), depthB = b2Dot(surface - b, up);
    if (depthA >= 0) wet.push_back(a);
    // An edge that crosses the surface adds the crossing point. Depths 1 and -3 give 1 / 4, a
    // quarter of the way from a to b. The signs differ, so the divisor is never zero.
    if ((depthA >= 0) != (depthB >= 0)) wet.push_back(a + depthA / (depthA - depthB) * (b - a));
  }
  Share share;
  // Adds up a fan of triangles from the first point, each weighting its middle by its area. Fewer
  // than three points leave the area at 0.
  for (std::size_t i = 2; i < wet.size(); ++i) {
    float area = b2Cross(wet[i - 1] - wet[0], wet[i] - wet[0]) / 2;
    share.area += area;
    share.center += area / 3 * (wet[0] + wet[i - 1] + wet[i]);
  }
  if (share.area > 0) share.center *= 1 / share.area;
  return share;
}

void Run(const BuoyancyEffector& liquid, float seconds) {
  b2Vec2 surface = ToBox(liquid.object->ToWorld(Vec2{0, liquid.surfaceLevel})), up = ToBox(liquid.object->Up());
  b2Vec2 flow = ToBox(FromAngle(liquid.flowAngle) * liquid.flowStrength);
  for (LiveCollider* collider : Inside(liquid, liquid.layers)) {
    b2Body& body = *collider->frame;
    for (const Part& part : collider->parts) {
      std::vector<b2Vec2> outline = OutlineOf(part.Placed());
      // Raising the surface by 1000 puts the outline wholly below it, so the same function also
      // yields the full area.
      Share wet = Below(outline, surface, up), whole = Below(outline, surface + 1000 * up, up);
      // Also keeps the division below away from a zero area.
      if (wet.area <= 0) continue;
      // Weight of the liquid that it takes the place of, under the same pull as the body itself.
      b2Vec2 lift = -liquid.density * wet.area * body.GetGravityScale() * Physics().box.GetGravity();
      float share = wet.area / whole.area;
      // Applied at the middle of the wet part and not at the body's centre, so uneven lift also
      // turns the body. Half under, a part gets half the flow and half the drag.
      body.ApplyLinearImpulse(seconds * (lift + share * flow), wet.center, true);
      Slow(body, share * liquid.linearDrag, share * liquid.angularDrag, seconds);
    }
  }
}

void Run(const AreaPush& push, float seconds) {
  Vec2 force = FromAngle(push.angle + (push.localAngle ? push.object->Rotation() : 0)) * push.strength;
  for (b2Body* body : BodiesInside(push, push.layers)) {
    // Without strength the push doesn't wake anything, so bodies can fall asleep in an area that
    // only has drag.
    body->ApplyLinearImpulseToCenter(ToBox(force * seconds), push.strength != 0);
    Slow(*body, push.drag, 0, seconds);
  }
}

void Run(const PointPush& push, float seconds) {
  for (b2Body* body : BodiesInside(push, push.layers)) {
    // Only the direction counts, not the distance. A negative strength pulls towards the object.
    Vec2 away = (FromBox(body->GetWorldCenter()) - Vec2(push.object->Position())).Normalized();
    body->ApplyLinearImpulseToCenter(ToBox(away * push.strength * seconds), push.strength != 0);
  }
}

template <class Effector>
void RunAll(float seconds) {
  for (Effector* effector : FindAll<Effector>())
    if (effector->SwitchedOn()) Run(*effector, seconds);
}
}  // namespace

void RunEffectors(float seconds) {
  RunAll<BuoyancyEffector>(seconds);
  RunAll<AreaPush>(seconds);
  RunAll<PointPush>(seconds);
}
