#pragma once
#include <string_view>

// What happens once a calendar day keeps its last day in the store, as text.
namespace OnceADay {
void MarkToday(std::string_view key);                    // not yet flushed
bool WasToday(std::string_view key, bool ifUnreadable);  // an unreadable day is deleted, and the store flushed
}  // namespace OnceADay
