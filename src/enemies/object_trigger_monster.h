#pragma once
#include "engine/engine.h"

class ObjectBase;

// A wave of monsters. They stand hidden in the level until its key comes, and step out of portals then. When the last
// one is dead the next wave's key follows.
class ObjectTriggerMonster : public Component {
 public:
  std::string m_key, m_nextWaveKey;
  float m_readySpawnTime = 2;  // half for the portal to open, half for the monster to grow
  std::vector<Ref<Object>> m_monsters;
  TemplateAsset m_portalPrefab;

  const std::vector<Ref<Object>>& RealMonsters() const { return m_realMonsters; }  // those yet to beat

  void Created() override;

 private:
  void OnTrigger(std::string key, bool state, Object* triggerSource);
  void OnMonsterDead(Object* monster);
  void OnMonsterTransform(Object* oldMonster, Object* goldMonster);
  void LetOut(ObjectBase* monster);

  std::vector<Ref<Object>> m_realMonsters;
  bool m_actived = false;
};
