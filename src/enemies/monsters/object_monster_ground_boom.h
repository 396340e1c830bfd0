#pragma once
#include "enemies/monsters/fuse.h"
#include "enemies/monsters/ground_walker.h"

// Stands still until it sees the ball. Then it walks to that side, with a burning fuse.
class ObjectMonsterGroundBoom : public GroundWalker {
 public:
  float m_explosionTime = 5;  // until the fuse burns fast; 0: it never explodes
  Sound m_soundTiktok, m_soundTiktokFast, m_soundExplode;
  Ref<Object> vision;  // what it sees: a box
  Ref<MonsterBomb> bomb;

  void OnVision(std::shared_ptr<SharedRecord> seen);
  void UpdateVision(float range);  // for level data

  void Hurt(int hpToReduce) override;
  void StartBehaviour() override;

  void Created() override;

 protected:
  const WalkerKind& Kind() const override;
  bool Walks() const override { return m_active; }

 private:
  bool m_active = false;  // the fuse burns
  Fuse m_fuse;
};
