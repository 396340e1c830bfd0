/*
 * Turns the walking boss round at walls and, once its death clip is over, sets its children free
 * to fight.
 */
#include "enemies/bosses/object_boss_viking_mother.h"

#include "enemies/bosses/object_boss_viking_child.h"

COMPONENT(ObjectBossVikingMother, VikingBoss) { FIELDS(m_collider, m_wallCheckDistance, m_childs); }

void ObjectBossVikingMother::LookAhead() {
  Vec2 ahead{static_cast<float>(m_moveDirection), 0};
  float reach = 2 * m_collider->WorldBounds().half.x + m_wallCheckDistance;
  if (Raycast(center->Position(), ahead, reach, {m_wallLayer, false})) MoveHorizontal(-m_moveDirection);
}

void ObjectBossVikingMother::SpawnChildren() {
  for (auto& child : m_childs) {
    child->SetActive(true);
    // VikingBoss::IDead destroys her right after this, and children still attached would go with
    // her.
    child->SetParent(object->Parent());
    if (auto* viking = child->Get<ObjectBossVikingChild>())
      viking->Init();
    else
      LogError("{}: {} is no viking child", object->name, child->name);
  }
}
