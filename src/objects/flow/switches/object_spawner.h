#pragma once
#include "engine/engine.h"

// Makes copies of a template: one each time its key comes on, or one every few seconds without a key.
class ObjectSpawner : public Component {
 public:
  std::string m_key;
  int m_maxAmount = 3;  // at a time
  float m_spawnDuration = 5;
  TemplateAsset m_objectToSpawn;
  Ref<Object> m_spawnPoint;

  std::vector<Ref<Object>>& SpawnedObjectList() { return m_spawnedObjects; }  // those that still take a place

  void Started() override;
  void Frame() override;

 private:
  void OnTrigger(std::string key, bool state, Object* triggerSource);
  void OnMonsterDead(Object* monster) { std::erase(m_spawnedObjects, monster); }
  void SpawnObject();

  float m_timer = 0;
  std::vector<Ref<Object>> m_spawnedObjects;
};

// Removes what its spawner made, but for monsters: these leave by dying.
class ObjectSpawnerDestroyer : public Component {
 public:
  void Created() override { m_spawner = object->GetInParents<ObjectSpawner>(); }
  void AreaEntered(Collider* other) override;

 private:
  Ref<ObjectSpawner> m_spawner;
};
