#pragma once
#include "core/running_level.h"
#include "enemies/object_base.h"

class ObjectBoss : public ObjectBase {
 public:
  // What the player may buy before the fight.
  std::shared_ptr<BoostDamageItem> itemDamage = std::make_shared<BoostDamageItem>();
  std::shared_ptr<BoostHealthItem> itemHealth = std::make_shared<BoostHealthItem>();

  void Created() override;
};
