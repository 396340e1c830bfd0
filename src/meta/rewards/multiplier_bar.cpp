/*
 * Swings an arrow to and fro and tells which multiplier it points at. MoveArrow keeps the position
 * that GetCurrentMultiplier reads, then raises movedEvent, so listeners already get the new value.
 */
#include "meta/rewards/multiplier_bar.h"

#include "core/remote/remote_config.h"

COMPONENT(MultiplierBar, Component) {
  FIELDS(m_multiplierList, m_rewardMultiplierEase, m_arrowCycleDuration, m_arrow, m_multiplierContainer,
         m_multiplierZoneLabels);
}

void MultiplierBar::Created() {
  const auto& values = RemoteConfig::popupCompleteLevelConfig.multiplierValue;
  // Values from the remote config are taken only if they match the zones in number; otherwise list
  // and labels stay as they were.
  if (values.size() != m_multiplierList.size()) return;
  m_multiplierList = values;
  // Each value labels two mirrored zones. With four values and seven labels, value 0 goes to
  // labels 0 and 6, and value 3 twice to the middle one.
  for (std::size_t i = 0; i < values.size(); ++i)
    for (std::size_t label : {i, m_multiplierZoneLabels.size() - 1 - i})
      m_multiplierZoneLabels.at(label)->text = fmt::format("x{:g}", values[i]);
}

float MultiplierBar::GetCurrentMultiplier() const {
  const float middle = m_multiplierContainer->ActualSize().x / 2;
  // From the middle outwards, the first zone that reaches as far as the arrow wins. Beyond them
  // all it is the outermost, the front of the list.
  for (int i = std::ssize(m_multiplierList) - 1; i > 0; --i) {
    const auto* zone = m_multiplierContainer->object->Child(i)->Get<Rect>();
    // Distance of the zone's left edge from the middle: in a container 700 wide, an edge at 200
    // gives 150, which covers the arrow from -150 to 150.
    const float outerEdge = std::abs(zone->LocalBounds().Min().x + zone->Anchored().x - middle);
    if (std::abs(m_rewardMultiplierCurrentX) <= outerEdge) return m_multiplierList[i];
  }
  return m_multiplierList.front();
}

Task MultiplierBar::RewardMultiplierAnimation() {
  const float end = m_multiplierContainer->ActualSize().x / 2;
  while (true)
    for (float side : {end, -end}) {
      // One way takes a quarter of the cycle: of 4 seconds, 1 to the end and, by the yoyo, 1 back.
      Tween thereAndBack = TweenValue(this, m_rewardMultiplierCurrentX, side, m_arrowCycleDuration / 4,
                                      [this](float x) { MoveArrow(x); });
      co_await thereAndBack.Ease(m_rewardMultiplierEase).Loops(2, Loop::Yoyo);
    }
}

void MultiplierBar::MoveArrow(float x) {
  m_rewardMultiplierCurrentX = x;
  m_arrow->SetAnchoredX(x);
  movedEvent();
}
