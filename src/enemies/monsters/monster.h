#pragma once
#include "enemies/object_base.h"

class MonsterBomb;

// How a monster goes.
struct MonsterDeath {
  const char* clip = "dead";
  const char* clipBefore = nullptr;
  bool keysFirst = false;  // fires its death keys at once, not when the clip has ended
  bool drops = false;      // leaves its items behind
  bool paysFirst = false;  // the coins come at once
  float rest = 0;          // how long it lies there after its clip
  bool silent = false;
};

// What monsters have in common beyond the enemy base: the gold form, the big ball that runs them over, and their death.
class Monster : public ObjectBase {
 public:
  Ref<Collider> m_collider;            // the big ball passes through it
  TemplateAsset m_goldForm;            // what the gold potion makes of it
  bool m_isGold = false;               // this is such a form: it stands still and hurts nobody
  float m_friction1 = 1;               // of a gold form
  TemplateAsset m_coinExplode;         // shown when it pays
  Sound m_audioDead, m_audioDeadCoin;  // the second for a gold form
  bool m_updateEventSkin = false;      // dresses up during an event

  void BlowUp(MonsterBomb* blast, int scale);  // dies at once, and pays nothing
  bool Transform() override;

  void Created() override;
  void Started() override;

 protected:
  void Die(const MonsterDeath& death);  // once
  void Leave();                         // pays, and goes; by itself at the end of its death clip
  virtual void Left() {}                // leaves something behind
  virtual Vec2 GoldOffset() const { return {}; }
  virtual const char* EventSkin() const { return "7"; }
  virtual bool LetsBallThrough() const { return false; }  // whatever its size; other parts feel it
  virtual void TurnedInto(Monster* gold) {}
  virtual const Sound& DeathSound() const { return m_isGold ? m_audioDeadCoin : m_audioDead; }
  void TriggerDead();  // fires its death keys
  void ShowAtCenter(const TemplateAsset& effect);

 private:
  void OnPlayerActiveZazEror();
  void LetBigBallThrough();
  void Pay();
  Task ILeave();
  std::optional<MonsterDeath> m_death;  // it is dying
};
