/*
 * Tells from the saved completion time whether the chest's rest is over, and then clears the
 * chain's saved keys.
 */
#include "play/display/idle_chest_stamp.h"

#include "core/save/data_key.h"
#include "meta/countdown.h"

bool IdleChestStamp::Expired() {
  constexpr double kRest = 12 * 3600;
  if (Store::GetText(DataKey::LAST_TIME_IDLE_CHEST_COMPLETE).empty()) return true;
  auto completed = SavedSeconds(DataKey::LAST_TIME_IDLE_CHEST_COMPLETE);
  // 43199 seconds after completion it still rests, at 43200 it doesn't; an unreadable time falls
  // through to the deletion.
  if (completed && WallClock::UnixSeconds() - *completed < kRest) return false;
  for (const char* key :
       {DataKey::LAST_TIME_IDLE_CHEST_COMPLETE, DataKey::IDLE_CHEST_INDEX, DataKey::CHEST_START_TIME,
        DataKey::CHEST_COUNTDOWN_TIME, DataKey::LAST_IDLE_CHEST_START_TIME, DataKey::LAST_IDLE_CHEST_COUNTDOWN_TIME})
    Store::Delete(key);
  return true;
}
