#pragma once
#include "core/save/data_key.h"
#include "engine/engine.h"

// One of the seven days' rewards can be claimed today.
inline bool HasDailyReward() {
  return Store::GetText(DataKey::DAILY_REWARD_TIME) != WallClock::DayStamp(WallClock::Local());
}
