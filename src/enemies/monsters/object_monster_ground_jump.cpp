/*
 * Keeps a walker within a span fixed at the start, by answering Blocked at its borders, while a
 * task of its own makes it hop.
 */
#include "enemies/monsters/object_monster_ground_jump.h"

COMPONENT(ObjectMonsterGroundJump, GroundWalker) { FIELDS(m_jumpTime, m_jumpForce, m_borderLenght, m_borderOffset); }

namespace {
constexpr WalkerKind kJumper{.killed = {.drops = true}, .goldOffset = 2};
}

const WalkerKind& ObjectMonsterGroundJump::Kind() const { return kJumper; }

void ObjectMonsterGroundJump::Started() {
  GroundWalker::Started();
  // Begun at x 10 with length 5 and offset 2, it paces from 9.5 to 14.5.
  float middle = object->Position().x + m_borderOffset;
  m_leftBorder = middle - m_borderLenght / 2;
  m_righBorder = middle + m_borderLenght / 2;
  if (m_moveSpeed == 0) Get<Body>()->Freeze(Constraints::Rotation);
  if (m_jumpTime > 0) Run(IJump());
}

bool ObjectMonsterGroundJump::Blocked(int direction) const {
  float x = object->Position().x;
  // Only the border ahead counts, so it can still walk back from one it has passed.
  return direction > 0 ? x >= m_righBorder : x <= m_leftBorder;
}

Task ObjectMonsterGroundJump::IJump() {
  while (true) {
    co_await Seconds(m_jumpTime);
    if (IsDead()) co_return;
    auto* body = Get<Body>();
    // Keeps the sideways speed. A hop that falls into a pause is left out, not made up for.
    if (!Paused()) body->SetVelocity({body->Velocity().x, m_jumpForce});
  }
}
