/*
 * Collects log lines through a listener, keeps the newest 22 and rebuilds the shown text at most
 * once a frame, when a line has come in.
 */
#include "core/popups/ingame_console.h"

COMPONENT(IngameConsole, Component) {
  FIELDS(m_text);
  METHODS(CloseOnclick);
}

namespace {
constexpr std::size_t kLines = 22;
}

void IngameConsole::Created() {
  SetLogListener([this](LogLevel, std::string_view line) {
    m_lines.emplace_back(line);
    if (m_lines.size() > kLines) m_lines.pop_front();
    m_changed = true;
  });
}

void IngameConsole::Frame() {
  if (!std::exchange(m_changed, false)) return;
  m_text->text = fmt::format("{}", fmt::join(m_lines, "\n"));
}

// The listener captures this, so it must not outlive the console.
void IngameConsole::Destroyed() { SetLogListener({}); }
