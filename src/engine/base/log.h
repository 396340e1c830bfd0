#pragma once
// The debug log: one line a message, to standard error.
#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Detail, Info, Warning, Error };

void WriteLog(LogLevel level, std::string_view text);
void ShowDetails(bool on);
int LogCount(LogLevel level);  // since the start, or since ResetLogCounts
void ResetLogCounts();
void SetLogListener(std::function<void(LogLevel, std::string_view)> listener);  // tests look for expected lines

// For those who look into the game's inner life.
template <class... A>
void LogDetail(fmt::format_string<A...> form, A&&... args) {
  WriteLog(LogLevel::Detail, fmt::format(form, std::forward<A>(args)...));
}
template <class... A>
void LogInfo(fmt::format_string<A...> form, A&&... args) {
  WriteLog(LogLevel::Info, fmt::format(form, std::forward<A>(args)...));
}
// Something was missing or damaged and the game went on without it.
template <class... A>
void LogWarning(fmt::format_string<A...> form, A&&... args) {
  WriteLog(LogLevel::Warning, fmt::format(form, std::forward<A>(args)...));
}
// A fault of the program or of its own data; a scripted run fails on it.
template <class... A>
void LogError(fmt::format_string<A...> form, A&&... args) {
  WriteLog(LogLevel::Error, fmt::format(form, std::forward<A>(args)...));
}
