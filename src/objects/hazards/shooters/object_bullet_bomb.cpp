/*
 * Spins the picture of a thrown bomb in each physics step and sets off its blast at a touch by
 * anything not tagged "monster". Both wait until Init has given a direction other than 0.
 */
#include "objects/hazards/shooters/object_bullet_bomb.h"

#include "core/sound_manager.h"
#include "enemies/monsters/monster_bomb.h"

COMPONENT(ObjectBulletBomb, Component) { FIELDS(m_bomb, m_rotateSpeed, m_spineHolder, m_audioExplode); }

void ObjectBulletBomb::Init(int direction) { m_direction = direction; }

void ObjectBulletBomb::PhysicsStep() {
  if (m_direction != 0)
    m_spineHolder->SetRotation(m_spineHolder->Rotation() + m_rotateSpeed * static_cast<float>(m_direction));
}

void ObjectBulletBomb::AreaEntered(Collider* other) {
  if (m_direction == 0 || other->object->tag == "monster") return;
  m_bomb->Explode();
  SoundManager::PlaySound(object->id, m_audioExplode);
  Destroy(object);
}
