/*
 * Starts a colour tween on each sprite that still exists whenever the component is enabled.
 */
#include "play/camera/change_background_color.h"

COMPONENT(ChangeBackgroundColor, Component) { FIELDS(m_targetColor, m_changeTime, m_renderers); }

void ChangeBackgroundColor::Enabled() {
  for (const auto& renderer : m_renderers)
    if (renderer) ColorTo(renderer, m_targetColor, m_changeTime);
}
