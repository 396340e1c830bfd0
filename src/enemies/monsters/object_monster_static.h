#pragma once
#include "enemies/object_base.h"

// Stays where it is, and hurts at every touch. A weapon beats it.
class ObjectMonsterStatic : public ObjectBase {
 public:
  int m_ballHitTimes = -1;  // how many touches beat it too; negative: none do
  TemplateAsset m_effectDead;
  Sound m_audioHurt;

  void Hurt(int hpToReduce) override;
  void Dead() override;

  void AreaEntered(Collider* other) override;

 private:
  int m_count = 0;  // touches
};

class ObjectMonsterStaticBody : public Component {  // where weapons hit it
 public:
  Ref<ObjectMonsterStatic> m_monster;
  Sound m_audioHit;

  void AreaEntered(Collider* other) override;
};
