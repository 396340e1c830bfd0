#pragma once
#include "core/game_controller.h"
#include "core/running_level.h"
#include "engine/engine.h"

// The base of every monster and boss.
class ObjectBase : public Component {
 public:
  int health = 1, m_currentHp = 1;
  int coin = 0;  // what a kill pays
};

class ObjectBoss : public ObjectBase {
 public:
  // What the player may buy before the fight.
  std::shared_ptr<BoostDamageItem> itemDamage = std::make_shared<BoostDamageItem>();
  std::shared_ptr<BoostHealthItem> itemHealth = std::make_shared<BoostHealthItem>();

  void Created() override { *GameController::bossStars = 3; }
};
