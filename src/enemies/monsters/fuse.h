#pragma once
#include "core/sound_manager.h"
#include "enemies/monsters/monster.h"

// What makes a monster blow up some time after it was lit: it ticks, then shows "danger" and ticks fast, then "dead".
class Fuse {
 public:
  struct Kind {
    float seconds;  // until the danger; 0: it ticks for ever
    Sound tick, fastTick, explosion;
    Ref<MonsterBomb> blast;
    int blastScale = 1;
  };

  void Light(Monster* monster, const Kind& kind);
  void PutOut();
  bool RunsOut() const { return m_routine.Running(); }

 private:
  Task IBurn();

  Ref<Monster> m_monster;
  Kind m_kind;
  HeldSound m_ticking;
  TaskSlot m_routine;
};
