#pragma once
#include "core/game_controller.h"
#include "enemies/portal_entrance.h"

// A wave of monsters. They stand hidden in the level until its key comes, and step out of portals then. When the last
// one is dead the next wave's key follows.
template <class Monster>
class MonsterWave : public Component {
 public:
  std::string m_key, m_nextWaveKey;
  float m_readySpawnTime = 2;  // half for the portal to open, half for the monster to grow
  std::vector<Ref<Object>> m_monsters;
  TemplateAsset m_portalPrefab;

  const std::vector<Ref<Object>>& RealMonsters() const { return m_realMonsters; }  // those yet to beat

  void Created() override {
    for (auto& member : m_monsters) {
      if (!member) continue;
      member->SetActive(false);
      if (member->template Get<Monster>()) m_realMonsters.push_back(member);
    }
    if (m_monsters.empty()) return;
    GameController::triggerEvent.Listen(this, &MonsterWave::OnTrigger);
    GameController::monsterDeadEvent.Listen(this, &MonsterWave::OnMonsterDead);
    GameController::monsterTransformEvent.Listen(this, &MonsterWave::OnMonsterTransform);
  }

 protected:
  virtual Vec3 PortalPlace(const Monster& monster) const { return monster.object->Position(); }

 private:
  static constexpr float kPortalCloses = 0.2f;

  void OnTrigger(std::string key, bool state, Object* triggerSource) {
    if (m_actived || key != m_key || !state) return;
    m_actived = true;
    for (auto& member : m_monsters) {
      if (!member) continue;
      if (auto* monster = member->template Get<Monster>())
        LetOut(monster);
      else
        member->SetActive(true);
    }
  }

  void LetOut(Monster* monster) {
    Object* portal = Instantiate(m_portalPrefab.Shared(), PortalPlace(*monster), object->Parent());
    Run(EnterThroughPortal(Ref(monster), Ref(portal), {1, 1}, m_readySpawnTime, kPortalCloses));
  }

  void OnMonsterDead(Object* monster) {
    if (std::erase(m_realMonsters, monster) == 0) return;
    std::erase(m_monsters, monster);
    if (m_realMonsters.empty()) GameController::DoTrigger(m_nextWaveKey, true, nullptr);
  }

  void OnMonsterTransform(Object* oldMonster, Object* goldMonster) {
    std::ranges::replace(m_realMonsters, Ref(oldMonster), Ref(goldMonster));
  }

  std::vector<Ref<Object>> m_realMonsters;
  bool m_actived = false;
};
