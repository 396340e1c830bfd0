/*
 * Shapes progress for movements and reads values off keyed curves. Eased answers for both ends
 * itself, so the formulas only see times between 0 and 1; their results may still leave that
 * range.
 */
#include "engine/app/tween.h"

namespace {

constexpr float kOvershoot = 1.70158f;  // passes the end by a tenth

// Four parabolas: the fall and three bounces, each lower.
float OutBounce(float t) {
  auto bounce = [t](float middle, float lowest) {
    float away = t - middle / 2.75f;
    // 7.5625 is 2.75 squared, so the parabolas meet at 1: at t = 1 / 2.75 the first gives 1, and
    // the second 0.25 + 0.75.
    return 7.5625f * away * away + lowest;
  };
  if (t < 1 / 2.75f) return bounce(0, 0);
  if (t < 2 / 2.75f) return bounce(1.5f, 0.75f);
  if (t < 2.5f / 2.75f) return bounce(2.25f, 0.9375f);
  return bounce(2.625f, 0.984375f);
}

float InOutQuint(float t) { return t < 0.5f ? 16 * std::pow(t, 5.0f) : 1 - std::pow(2 - 2 * t, 5.0f) / 2; }

float InElastic(float t) { return -std::pow(2.0f, 10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * kPi / 3); }

}  // namespace

float Eased(Ease ease, float t) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  float left = 1 - t;
  switch (ease) {
    case Ease::Linear:
      return t;
    case Ease::OutQuad:
      return 1 - left * left;
    case Ease::OutCubic:
      return 1 - left * left * left;
    case Ease::InCubic:
      return t * t * t;
    case Ease::InBack:
      // Starts backwards: at 0.5 this gives about -0.088. OutBack is the same curve turned round
      // and passes 1 instead.
      return t * t * ((kOvershoot + 1) * t - kOvershoot);
    case Ease::OutBack:
      return 1 - left * left * ((kOvershoot + 1) * left - kOvershoot);
    case Ease::InOutQuint:
      return InOutQuint(t);
    case Ease::OutBounce:
      return OutBounce(t);
    case Ease::InElastic:
      return InElastic(t);
  }
  return t;
}

float Curve::At(float time) const {
  if (keys.empty()) return 0;
  // Keys must be sorted by x. With the times outside them answered here, the search below stays in
  // range and the span is above zero.
  if (time <= keys.front().x) return keys.front().y;
  if (time >= keys.back().x) return keys.back().y;
  std::size_t i = 1;
  while (keys[i].x <= time) ++i;

  // The slope at a key is that between its neighbours.
  auto slope = [&](std::size_t key) {
    // The first and last key have one neighbour and stand in for the other themselves.
    Vec2 before = keys[key > 0 ? key - 1 : 0], after = keys[std::min(key + 1, keys.size() - 1)];
    return (after.y - before.y) / (after.x - before.x);
  };
  Vec2 a = keys[i - 1], b = keys[i];
  float span = b.x - a.x, t = (time - a.x) / span, left = 1 - t;
  // A cubic that meets both keys with their slopes. For keys (0, 0), (1, 1), (2, 0) the slopes at
  // the first two are 1 and 0, and time 0.5 gives 0.125 + 0.5 = 0.625.
  return left * left * ((1 + 2 * t) * a.y + t * span * slope(i - 1)) +
         t * t * ((1 + 2 * left) * b.y - left * span * slope(i));
}
