#include "play/display/idle_chest_stamp.h"

#include "core/save/data_key.h"
#include "engine/engine.h"

bool IdleChestStamp::Expired() {
  constexpr double kRest = 12 * 3600;
  std::string stamp = Store::GetText(DataKey::LAST_TIME_IDLE_CHEST_COMPLETE);
  if (stamp.empty()) return true;
  auto completed = ParseFloat(stamp);
  if (completed && WallClock::UnixSeconds() - std::stod(stamp) < kRest) return false;
  for (const char* key :
       {DataKey::LAST_TIME_IDLE_CHEST_COMPLETE, DataKey::IDLE_CHEST_INDEX, DataKey::CHEST_START_TIME,
        DataKey::CHEST_COUNTDOWN_TIME, DataKey::LAST_IDLE_CHEST_START_TIME, DataKey::LAST_IDLE_CHEST_COUNTDOWN_TIME})
    Store::Delete(key);
  return true;
}
