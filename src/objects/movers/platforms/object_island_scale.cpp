/*
 * Balances two floors by the number of things on them. Each physics step compares the counts: a
 * difference makes Tip move the floors in opposite directions, and equal counts let Revert bring
 * each back to the height noted in Started. Ropes and pulleys are then placed anew from where the
 * floors are.
 */
#include "objects/movers/platforms/object_island_scale.h"

#include "objects/movers/platforms/platform_catcher.h"
#include "objects/movers/platforms/waypoint_platform.h"

COMPONENT(ObjectIslandScaleFloor, Component) { FIELDS(m_layerMask, m_collider, m_offset); }
COMPONENT(ObjectIslandScale, Component) {
  FIELDS(m_leftSize, m_rightSize, m_moveSpeed, m_revertSpeed, m_leftFloor, m_rightFloor, m_leftRope, m_rightRope,
         m_centerRope, m_leftCircle, m_rightCircle);
  METHODS(UpdateSizes);
}

namespace {
constexpr float kHighest = -0.5f;  // below the pulleys
constexpr float kAtRest = 0.01f;
constexpr float kFloorEnd = 1;
constexpr float kRopeWidth = 0.109375f;
constexpr float kPulleyRadius = 0.15f;
constexpr float kPulleyTurn = 10;  // degrees for a unit of speed
}  // namespace

int ObjectIslandScaleFloor::childCount() const {
  // Every hit counts as one, whatever its mass.
  return static_cast<int>(HitsAbove(*m_collider, m_offset, m_layerMask).size());
}

void ObjectIslandScale::UpdateSizes() {
  for (auto [floor, size] : {std::pair{m_leftFloor, m_leftSize}, std::pair{m_rightFloor, m_rightSize}}) {
    // A size of 3 gives a width of 5, with one unit for each end.
    float width = size + 2 * kFloorEnd;
    floor->m_collider->SetSize({width, floor->m_collider->Size().y});
    if (auto* picture = floor->Get<Sprite>()) picture->size = {width, picture->DrawnSize().y};
  }
}

void ObjectIslandScale::Started() {
  // World heights, read before anything moves: the floors must begin at their rest.
  float left = m_leftFloor->object->Position().y, right = m_rightFloor->object->Position().y;
  // Left must come first: PhysicsStep picks sides by index, and Revert turns the pulleys by the
  // first.
  m_sides = {{m_leftFloor->Get<Body>(), m_leftRope, m_leftCircle, left, 1},
             {m_rightFloor->Get<Body>(), m_rightRope, m_rightCircle, right, -1}};
  UpdateRopes();
}

void ObjectIslandScale::PhysicsStep() {
  // With 2 against 1 it is 1, so side 0 sinks and side 1 rises. Only the sign matters: a larger
  // difference tips no faster.
  int weightRate = m_leftFloor->childCount() - m_rightFloor->childCount();
  if (weightRate == 0)
    Revert();
  else
    Tip(m_sides[weightRate < 0], m_sides[weightRate > 0]);
  UpdateRopes();
}

void ObjectIslandScale::Tip(const Side& sinking, const Side& rising) {
  // Once the rising floor is at the top, both stop, as they hang on one rope.
  if (rising.body->object->LocalPosition().y >= kHighest) return;
  Vec2 way{0, m_moveSpeed * Time::Delta() * kShareOfStep};
  sinking.body->MoveTo(sinking.body->Position() - way);
  rising.body->MoveTo(rising.body->Position() + way);
  // Positive when the left floor sinks, negative when the right one does; both pulleys turn the
  // same way.
  RotatePulley(m_moveSpeed * sinking.inward);
}

void ObjectIslandScale::Revert() {
  for (const Side& side : m_sides) {
    Vec2 place = side.body->Position();
    if (std::abs(place.y - side.restHeight) < kAtRest) continue;
    float step = m_revertSpeed * Time::Delta() * kShareOfStep;
    // Stops exactly at the rest height instead of swinging past it.
    side.body->MoveTo({place.x, MoveTowards(place.y, side.restHeight, step)});
    // For the left floor only, or the two sides would turn the pulleys twice in one step.
    if (&side == &m_sides.front()) RotatePulley(place.y > side.restHeight ? m_revertSpeed : -m_revertSpeed);
  }
}

void ObjectIslandScale::RotatePulley(float speed) {
  for (const Side& side : m_sides)
    side.circle->SetRotation(side.circle->Rotation() + speed * kPulleyTurn * Time::Delta());
}

void ObjectIslandScale::UpdateRopes() {
  Vec2 ends[2];
  for (std::size_t i = 0; i < m_sides.size(); ++i) {
    const Side& side = m_sides[i];
    // Local heights, with 0 at the centre rope: a floor at -4 gets a rope 4 long, centred on -2.
    ends[i] = side.body->object->LocalPosition();
    side.rope->size = {kRopeWidth, std::abs(ends[i].y)};
    side.rope->object->SetLocalPosition(Vec2{ends[i].x, ends[i].y / 2});
    side.circle->SetLocalPosition(Vec2{ends[i].x + side.inward * kPulleyRadius, -kPulleyRadius});
  }
  m_centerRope->size = {std::abs(ends[1].x - ends[0].x), kRopeWidth};
  m_centerRope->object->SetLocalPosition(Vec2{(ends[0].x + ends[1].x) / 2, 0});
}
