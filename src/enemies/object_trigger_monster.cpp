/*
 * Opens the wave's settings to level data; MonsterWave does the work.
 */
#include "enemies/object_trigger_monster.h"

COMPONENT(ObjectTriggerMonster, Component) {
  FIELDS(m_key, m_nextWaveKey, m_readySpawnTime, m_monsters, m_portalPrefab);
}
