/*
 * Waits idle until the ball enters its observer circle, then lights its fuse and flies in a
 * straight line. The fuse does the counting, and the physics step asks it whether the figure
 * should turn.
 */
#include "enemies/monsters/object_monster_boom_universe.h"

#include "core/is_hero.h"
#include "enemies/monsters/monster_bomb.h"

COMPONENT(ObjectMonsterBoomUniverse, BubbleMonster) {
  FIELDS(m_explosionTime, m_observerRange, m_moveSpeed, m_effBubbleExplode, m_observer, m_rotateSpeed, m_spineHolder,
         m_audioTiktok, m_audioTiktokFast, m_audioExplode, bomb);
  METHODS(OnPlayerIn);
}

namespace {
constexpr int kBlastScale = 2;
}

void ObjectMonsterBoomUniverse::Created() {
  BubbleMonster::Created();
  m_observer->Get<CircleCollider>()->SetRadius(m_observerRange);
}

void ObjectMonsterBoomUniverse::Started() {
  BubbleMonster::Started();
  spine->Play("idle", true);
}

void ObjectMonsterBoomUniverse::OnPlayerIn(Collider* other) {
  // The exchange stands last, so that a touch by something else does not use up the one
  // activation.
  if (IsDead() || !IsHero(other) || std::exchange(m_actived, true)) return;
  m_fuse.Light(this, {m_explosionTime, m_audioTiktok, m_audioTiktokFast, m_audioExplode, bomb, kBlastScale});
  if (m_explosionTime <= 0) return;
  m_moveDirection = Vec2(other->object->Position() - object->Position()).Normalized();
  Get<Body>()->SetVelocity(m_moveDirection * m_moveSpeed);
}

void ObjectMonsterBoomUniverse::PhysicsStep() {
  BubbleMonster::PhysicsStep();
  if (!m_fuse.RunsOut()) return;
  // Flying right it turns by a negative angle, flying left or straight up by a positive one, as if
  // rolling forward.
  float turn = m_moveDirection.x > 0 ? -m_rotateSpeed : m_rotateSpeed;
  m_spineHolder->SetLocalRotation(m_spineHolder->LocalRotation() + turn);
}
