#pragma once
#include "enemies/monsters/fire_breather.h"

class ObjectMonsterFire : public FireBreather {  // a turret
 public:
  TemplateAsset m_effectDead;

  void DeadEffect() override { ShowAtCenter(m_effectDead); }
};

class ObjectMonsterFireChild : public Component {  // a further part of it that burns
 public:
  void AreaEntered(Collider* other) override;
};
