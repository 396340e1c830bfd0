#include "enemies/object_trigger_monster.h"

#include "core/game_controller.h"
#include "enemies/portal_entrance.h"

COMPONENT(ObjectTriggerMonster, Component) {
  FIELDS(m_key, m_nextWaveKey, m_readySpawnTime, m_monsters, m_portalPrefab);
}

namespace {
constexpr float kPortalCloses = 0.2f;
}

void ObjectTriggerMonster::Created() {
  for (auto& member : m_monsters) {
    if (!member) continue;
    member->SetActive(false);
    if (member->Get<ObjectBase>()) m_realMonsters.push_back(member);
  }
  if (m_monsters.empty()) return;
  GameController::triggerEvent.Listen(this, &ObjectTriggerMonster::OnTrigger);
  GameController::monsterDeadEvent.Listen(this, &ObjectTriggerMonster::OnMonsterDead);
  GameController::monsterTransformEvent.Listen(this, &ObjectTriggerMonster::OnMonsterTransform);
}

void ObjectTriggerMonster::OnTrigger(std::string key, bool state, Object*) {
  if (m_actived || key != m_key || !state) return;
  m_actived = true;
  for (auto& member : m_monsters) {
    if (!member) continue;
    if (auto* monster = member->Get<ObjectBase>())
      LetOut(monster);
    else
      member->SetActive(true);
  }
}

void ObjectTriggerMonster::LetOut(ObjectBase* monster) {
  Object* portal = Instantiate(m_portalPrefab.Shared(), monster->object->Position(), object->Parent());
  Run(EnterThroughPortal(monster, portal, {1, 1}, m_readySpawnTime, kPortalCloses));
}

void ObjectTriggerMonster::OnMonsterDead(Object* monster) {
  if (std::erase(m_realMonsters, monster) == 0) return;
  std::erase(m_monsters, monster);
  if (m_realMonsters.empty()) GameController::DoTrigger(m_nextWaveKey, true, nullptr);
}

void ObjectTriggerMonster::OnMonsterTransform(Object* oldMonster, Object* goldMonster) {
  std::ranges::replace(m_realMonsters, Ref(oldMonster), Ref(goldMonster));
}
