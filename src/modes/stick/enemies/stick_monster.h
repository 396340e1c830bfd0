#pragma once
#include "modes/stick/enemies/st_object_monster.h"

class STEnemyBullet;
class STObjectDealDamage;

// What the fighter's monsters share: he runs through them and is hurt by it, and they go at the end of their death
// clip.
class StickMonster : public STObjectMonster {
 public:
  int m_bodyDamage = 10;
  Ref<STObjectDealDamage> m_bodyDamageDealer;  // on a child, which is hidden while it can't hurt

  void OnBounce(Vec2 velocity);  // off a spring

  void Dead() override;
  void OnDeadFinish() override;
  void StartBehaviour() override;
  void PauseBehaviour() override;

  void Created() override;
  void Started() override;

 protected:
  Vec2 FighterPosition() const;  // its own without a fighter
  STEnemyBullet* NewBullet(const TemplateAsset& bullet, int damage, Vec2 place) const;
};
