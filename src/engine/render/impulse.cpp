/*
 * Shakes the view by adding up running impulses. Emit stores a copy of the component's settings,
 * so later changes to them don't touch a shake under way. Impulses::Advance ages the copies and
 * drops finished ones, and Impulses::Offset sums what remains.
 */
#include "engine/render/impulse.h"

#include "engine/app/time.h"
#include "engine/render/camera.h"
#include "engine/scene/registry.h"

COMPONENT(CameraImpulse, Component) { FIELDS(duration, kind, curve, repeat, direction, strength); }

namespace {
constexpr float kUnitsPerStrength = 0.3f;

struct Impulse {
  float duration;
  ImpulseKind kind;
  Curve curve;
  bool repeat;
  Vec2 push;
  float time = 0;

  Vec2 Offset() const {
    // Emit refuses durations of 0 or less, so this division holds, and Advance keeps `part` below
    // 1.
    float part = time / duration, fading = 1 - part;
    switch (kind) {
      case ImpulseKind::Explosion:  // one hard push that swings out
        // Two full swings: at a quarter of the time the view stands at -0.5625 of the push.
        return push * (std::cos(part * 4 * kPi) * fading * fading);
      case ImpulseKind::Rumble:
        return Vec2(std::sin(time * 97), std::sin(time * 131 + 1)) * (push.Length() * fading);
      case ImpulseKind::Curve: {
        float length = curve.keys.empty() ? 0 : curve.keys.back().x;
        // Repeating plays the curve in seconds, otherwise it is stretched over the duration. With
        // a last key at 0.5 and a duration of 2, time 0.75 reads the curve at 0.25 or 0.1875.
        return push * curve.At(repeat && length > 0 ? std::fmod(time, length) : part * length);
      }
    }
    return {};
  }
};

std::vector<Impulse> s_running;
bool s_realTime = false;
}  // namespace

void CameraImpulse::Emit(float force) {
  if (duration <= 0) return;
  s_running.push_back({duration, kind, curve, repeat, direction.Normalized() * force * kUnitsPerStrength});
}

namespace Impulses {
void Advance() {
  for (Impulse& impulse : s_running) impulse.time += s_realTime ? Time::RealDelta() : Time::Delta();
  std::erase_if(s_running, [](const Impulse& impulse) { return impulse.time >= impulse.duration; });
}

Vec2 Offset() {
  Vec2 sum;
  for (const Impulse& impulse : s_running) sum += impulse.Offset();
  return sum;
}
}  // namespace Impulses

namespace CameraRig {
void ClearImpulses() { s_running.clear(); }
void ImpulsesInRealTime(bool on) { s_realTime = on; }
}  // namespace CameraRig
