/*
 * Places copies of a template when its key comes on, or by a timer if the key is empty. The list
 * of copies serves as the limit: a place becomes free when the death event names a copy or when
 * the destroyer's area takes it out.
 */
#include "objects/flow/switches/object_spawner.h"

#include "core/game_controller.h"
#include "enemies/object_base.h"

COMPONENT(ObjectSpawner, Component) { FIELDS(m_key, m_maxAmount, m_spawnDuration, m_objectToSpawn, m_spawnPoint); }
COMPONENT(ObjectSpawnerDestroyer, Component) {}

void ObjectSpawner::Started() {
  GameController::monsterDeadEvent.Listen(this, &ObjectSpawner::OnMonsterDead);
  GameController::triggerEvent.Listen(this, &ObjectSpawner::OnTrigger);
}

void ObjectSpawner::OnTrigger(std::string key, bool state, Object*) {
  if (state && key == m_key && !m_key.empty()) SpawnObject();
}

void ObjectSpawner::Frame() {
  if (!m_key.empty()) return;
  m_timer += Time::Delta();
  if (m_timer < m_spawnDuration) return;
  m_timer = 0;
  SpawnObject();
}

void ObjectSpawner::SpawnObject() {
  // A full list drops the request without saving it. On the timer, which was already set back to
  // 0, the next attempt comes a whole m_spawnDuration later.
  if (std::ssize(m_spawnedObjects) >= m_maxAmount || !m_objectToSpawn) return;
  // The spawn point lends only its position; the copy becomes a sibling of the spawner either way.
  const Object* place = m_spawnPoint ? m_spawnPoint.Get() : object;
  Object* made = Instantiate(m_objectToSpawn.Shared(), place->Position(), object->Parent());
  made->SetActive(true);
  m_spawnedObjects.push_back(made);
}

void ObjectSpawnerDestroyer::AreaEntered(Collider* other) {
  if (!m_spawner || other->Get<ObjectBase>()) return;
  // The erase also tells whether the object was on the list, so things that this spawner didn't
  // make are left alone.
  if (std::erase(m_spawner->SpawnedObjectList(), other->object)) Destroy(other->object);
}
