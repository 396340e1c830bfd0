#pragma once
// Days in the save, as "MM/dd/yyyy": what may be done once a day remembers when it was.
#include <string>

// Whether today's local date is stored there. A text that is no date is deleted; `unreadable` answers for it this once.
bool StampedToday(const std::string& key, bool unreadable);
void StampToday(const std::string& key);  // writes and flushes
