/*
 * Shrinks the front bar at once and lets the paler one follow by a delayed tween. Take must come
 * before the other calls, since they reach the whole bar through m_front.
 */
#include "enemies/health_bar.h"

namespace {
constexpr float kFullWidth = 0.78125f;
constexpr float kShown = 1.5f;
constexpr float kLagDelay = 0.3f, kLagTime = 0.2f;
}  // namespace

void HealthBar::Take(Sprite* front) {
  m_front = front;
  if (Object* lagging = Whole()->Find("hp-progress-white")) m_lagging = lagging->Get<Sprite>();
}

void HealthBar::Set(float share) {
  // The old width is where the lag starts: from full to a share of 0.5 it runs from 0.78125 to
  // 0.390625.
  float before = std::exchange(m_front->size.x, share * kFullWidth);
  m_lag.Kill();
  auto follow = [this](float width) {
    if (m_lagging) m_lagging->size = {width, m_front->size.y};
  };
  m_lag = TweenValue(m_owner, before, m_front->size.x, kLagTime, follow).Delay(kLagDelay).OnComplete([this, share] {
    if (share > 0) return;
    // Ends the timed showing first, as this hides the bar itself.
    m_shown.Stop();
    Whole()->SetActive(false);
  });
}

void HealthBar::ShowForAWhile() { m_shown.Run(m_owner, IShow()); }

Task HealthBar::IShow() {
  Ref<Object> whole = Whole();
  whole->SetActive(true);
  co_await Seconds(kShown);
  whole->SetActive(false);
}
