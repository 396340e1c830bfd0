/*
 * Adds leaps between two floors to the walk of VikingBoss. While the boss walks, the base calls
 * LookAhead in each physics step; a missing floor or a wall ahead hands control to IJump in
 * m_interlude, and its end gives it back through MoveHorizontal. A blow takes over the same slot
 * and so cuts a leap short.
 */
#include "enemies/bosses/object_boss_viking.h"

#include "enemies/enemy_moves.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossViking, VikingBoss) {
  FIELDS(m_box, m_layerWall, m_landingCheckDistance, m_wallCheckDistance, m_groundCheckDistance, m_bottomLeft,
         m_bottomRight, m_topLeft, m_topRight);
}

namespace {
constexpr float kApexUp = 6, kApexDown = 3;  // above the place where it lands
constexpr float kSunk = 0.1f;                // a foot may stand that deep in its ground

// The start of a throw that comes down at `to`, after its highest point so far above it.
Vec2 ThrowTo(Vec2 from, Vec2 to, float apex, float gravity) {
  // Needs gravity above 0. From (0, 0) to (6, 18) with apex 6 and gravity 12 it rises 24 in 2 s
  // and falls 6 in 1 s, so it starts with (2, 24). If the start is higher than the apex, the
  // vertical parts cancel out and it leaves level.
  float rise = to.y + apex - from.y;
  float time = rise >= 0 ? std::sqrt(2 * rise / gravity) + std::sqrt(2 * apex / gravity)
                         : std::sqrt(2 * (from.y - to.y) / gravity);
  return (to - from) / time + Vec2{0, gravity * time / 2};
}
}  // namespace

void ObjectBossViking::LookAhead() {
  Bounds box = m_box->WorldBounds();
  bool left = m_moveDirection < 0;
  Vec2 ahead{static_cast<float>(m_moveDirection), 0};
  float reach = box.half.x + m_wallCheckDistance + PushedBallWidth(m_rigidbody, m_playerMovement);
  if (!GroundBelow(m_moveDirection, m_groundCheckDistance, m_layerWall))
    Jump(left ? m_bottomLeft : m_bottomRight, false, m_moveDirection);
  else if (Raycast(box.center, ahead, reach, {m_layerWall, false}))
    Jump(left ? m_topLeft : m_topRight, true, -m_moveDirection);
}

bool ObjectBossViking::GroundBelow(int side, float reach, LayerMask ground) const {
  Bounds box = m_box->WorldBounds();
  // The ray starts 0.1 above the sole and is 0.1 longer, so it still ends `reach` below the foot.
  Vec2 foot = box.center + Vec2{box.half.x * static_cast<float>(side), kSunk - box.half.y};
  return Raycast(foot, {0, -1}, kSunk + reach, {ground, false}).has_value();
}

void ObjectBossViking::Jump(Object* target, bool up, int direction) {
  // Must be cleared here: the base asks again after LookAhead, and would otherwise overwrite the
  // velocity with walking speed.
  m_moving = false;
  m_moveDirection = direction;
  m_rigidbody->SetVelocity({});
  Face(object, direction);
  m_interlude.Run(this, IJump(target, up));
}

// A leap down turns it back; after one up it walks on, away from the wall.
Task ObjectBossViking::IJump(Ref<Object> target, bool up) {
  auto landing = [this] { return Landing(); };
  co_await spine->Play("jump_1", false);
  float gravity = -Gravity().y * m_rigidbody->GravityScale();
  m_rigidbody->SetVelocity(ThrowTo(object->Position(), target->Position(), up ? kApexUp : kApexDown, gravity));
  co_await spine->Play("jump_2", false);
  spine->Play("jump_3", true);
  co_await WaitUntil(landing);
  // Drops only the sideways speed, so it doesn't slide during "jump_4" but can still settle.
  m_rigidbody->SetVelocity({0, m_rigidbody->Velocity().y});
  co_await spine->Play("jump_4", false);
  MoveHorizontal(up ? m_moveDirection : -m_moveDirection);
}

bool ObjectBossViking::Landing() const {
  auto near = [this](int side) { return GroundBelow(side, m_landingCheckDistance, m_wallLayer); };
  // The speed test keeps a rising body from counting as landed; one foot over ground is enough.
  return m_rigidbody->Velocity().y < 0.1f && (near(-1) || near(1) || Stands());
}
