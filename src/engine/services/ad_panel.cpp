#include "engine/services/ad_panel.h"

#include "engine/app/time.h"

COMPONENT(AdPanel, Component) {
  FIELDS(m_seconds, m_earnedText, m_countdown);
  METHODS(Close, Click);
}
COMPONENT(AdStrip, Component) {}

void AdPanel::Frame() {
  m_seconds -= Time::RealDelta();  // game time stands still
  m_countdown->text = Watched() ? m_earnedText : fmt::format("{}", std::ceil(m_seconds));
}
