/*
 * Writes each message to standard error with its level's prefix, unless it is a hidden detail,
 * then hands it to the listener, if one is set.
 */
#include "engine/base/log.h"

#include <array>
#include <cstdio>

namespace {
struct Level {
  const char* prefix;
  int count = 0;
};
// Indexed by LogLevel, so the order must match the enum.
std::array<Level, 4> s_levels{{{""}, {""}, {"Warning: "}, {"Error: "}}};
bool s_details = false;
std::function<void(LogLevel, std::string_view)> s_listener;

Level& Of(LogLevel level) { return s_levels[static_cast<std::size_t>(level)]; }
}  // namespace

void WriteLog(LogLevel level, std::string_view text) {
  ++Of(level).count;
  std::string line = fmt::format("{}{}\n", Of(level).prefix, text);
  // Hidden details are still counted and reach the listener.
  if (level != LogLevel::Detail || s_details) std::fwrite(line.data(), 1, line.size(), stderr);
  if (s_listener) s_listener(level, text);
}

void ShowDetails(bool on) { s_details = on; }

int LogCount(LogLevel level) { return Of(level).count; }

void ResetLogCounts() {
  for (Level& level : s_levels) level.count = 0;
}

void SetLogListener(std::function<void(LogLevel, std::string_view)> listener) { s_listener = std::move(listener); }
