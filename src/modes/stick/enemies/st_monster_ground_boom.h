#pragma once
#include "modes/stick/enemies/stick_monster.h"

class STObjectBomb;

// Does nothing until it is struck. That lights its fuse, and only the fuse can kill it.
class STMonsterGroundBoom : public StickMonster {
 public:
  float m_explosionTime = 5;  // the fuse's
  int m_bombDamage = 40;
  Ref<STObjectBomb> bomb;  // on an inactive child
  Sound m_audioTiktok, m_audioExplode;

  void OnHit(Blow attackerInfor) override;
  void OnResumeAfterHit() override {}  // what it showed goes on
  void OnDeadFinish() override;

 private:
  Task IActive();
  TaskSlot m_fuse;
};
