#pragma once
// The stick-fight mode's hub: the fighter's hit points, the blows it takes, and the moments in which none counts.
#include <memory>

#include "core/hub.h"
#include "core/running_level.h"

struct STGameConstant {
  static constexpr float IMMUNITY_TIME = 1.5f;
  static constexpr int PLAYER_MAX_HEALTH = 200;
  static constexpr float PLAYER_CRITICAL_RATE = 5;  // of a hundred blows
  static constexpr float PLAYER_CRITICAL_DAMAGE_RATE = 4;
};

struct STGameModel {
  static inline int m_hp = STGameConstant::PLAYER_MAX_HEALTH;  // -1 after a blow that was more than enough
  static inline bool immunity = false;

  static void Init();
  static void UpdateHp(int value);  // adds it, and tells nobody
};

class STGameController {
 public:
  static inline Event<int /*last*/, int /*current*/> updatePlayerHpEvent;
  static inline Event<std::shared_ptr<DamageDealerInfo>> hitPlayerEvent;
  static inline Event<bool /*active*/> updatePlayerImmunityEvent;

  static void Init();
  static void UpdatePlayerHp(int value);  // the dead can only be healed
  static void UpdatePlayerImmunity(bool active);
  static void HitPlayer(std::shared_ptr<DamageDealerInfo> damage);
};
