/*
 * Computes directions, angles, smoothed motion, paths and throws. Nothing is kept between calls:
 * SmoothDamp's rate lives with its caller, who must hand the same one back at each step.
 * DeltaAngle and RotateTowards build on WrapAngle, Slerp on SignedAngle and Rotated. Vectors
 * without length, empty paths and targets out of reach are caught before a division or a root
 * could go wrong.
 */
#include "engine/base/math.h"

namespace {
constexpr float kShortest = 0.00001f;  // what is not longer has no direction

// One step of the critically damped spring of Game Programming Gems 4, with a clamp at the target.
template <class V, class Passed>
V SmoothDampStep(const V& current, const V& target, V& state, float smoothTime, float dt, Passed passed) {
  // The floor keeps a smoothTime of 0 from dividing by zero.
  float omega = 2 / std::max(smoothTime, 0.0001f);
  float x = omega * dt;
  // Approximates exp(-x): for x = 1 it gives 0.368. From 0 at rest towards 10, with smoothTime 1
  // and dt 0.5, next is 2.63 and state 7.37.
  float e = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  V gap = current - target;
  V change = (state + omega * gap) * dt;
  state = (state - omega * change) * e;
  V next = target + (gap + change) * e;
  // Beyond the target it stops dead there; a kept state would carry it on past in the next step.
  if (!passed(target - current, next - target)) return next;
  state = V{};
  return target;
}
}  // namespace

Vec2 Vec2::Normalized() const {
  float length = Length();
  return length > kShortest ? *this / length : Vec2{};
}

Vec3 Vec3::Normalized() const {
  float length = Length();
  return length > kShortest ? *this / length : Vec3{};
}

Bounds Bounds::Around(std::span<const Vec2> points) {
  if (points.empty()) return {};
  Vec2 min = points[0], max = points[0];
  for (Vec2 p : points) {
    min = {std::min(min.x, p.x), std::min(min.y, p.y)};
    max = {std::max(max.x, p.x), std::max(max.y, p.y)};
  }
  return Between(min, max);
}

Color Lerp(const Color& a, const Color& b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

float WrapAngle(float degrees) {
  float wrapped = std::fmod(degrees, 360.0f);
  if (wrapped < 0) wrapped += 360;
  return wrapped < 360 ? wrapped : 0;  // a tiny negative angle rounds up to 360
}

float DeltaAngle(float from, float to) {
  float delta = WrapAngle(to - from);
  // From 350 to 10 gives 20, from 10 to 350 gives -20; exactly 180 stays positive.
  return delta > 180 ? delta - 360 : delta;
}

float RotateTowards(float from, float to, float step) {
  float delta = DeltaAngle(from, to);
  // The result isn't wrapped: from 350 towards 10 by 30 it is 370. The step must not be negative,
  // or clamp's bounds would cross.
  return from + std::clamp(delta, -step, step);
}

float SignedAngle(Vec2 from, Vec2 to) { return std::atan2(Cross(from, to), Dot(from, to)) * kDegrees; }

Vec2 FromAngle(float degrees) { return {std::cos(degrees / kDegrees), std::sin(degrees / kDegrees)}; }

Vec2 Rotated(Vec2 v, float degrees) {
  Vec2 axis = FromAngle(degrees);
  return {v.x * axis.x - v.y * axis.y, v.x * axis.y + v.y * axis.x};
}

Vec2 Slerp(Vec2 a, Vec2 b, float t) {
  t = Clamp01(t);
  float lengthA = a.Length(), lengthB = b.Length();
  // Without a direction there is nothing to turn, so it blends straight.
  if (lengthA <= kShortest || lengthB <= kShortest) return Lerp(a, b, t);
  return Rotated(a / lengthA, SignedAngle(a, b) * t) * Lerp(lengthA, lengthB, t);
}

float SmoothDamp(float current, float target, float& state, float smoothTime, float dt) {
  return SmoothDampStep(current, target, state, smoothTime, dt, [](float way, float past) { return way * past > 0; });
}

Vec2 SmoothDamp(Vec2 current, Vec2 target, Vec2& state, float smoothTime, float dt) {
  return SmoothDampStep(current, target, state, smoothTime, dt, [](Vec2 way, Vec2 past) { return Dot(way, past) > 0; });
}

Vec3 SmoothDamp(const Vec3& current, const Vec3& target, Vec3& state, float smoothTime, float dt) {
  return SmoothDampStep(current, target, state, smoothTime, dt, [](const Vec3& way, const Vec3& past) {
    return way.x * past.x + way.y * past.y + way.z * past.z > 0;
  });
}

float PathLength(std::span<const Vec3> points) {
  float length = 0;
  for (std::size_t i = 1; i < points.size(); ++i) length += Distance(points[i - 1], points[i]);
  return length;
}

Vec3 PointAlong(std::span<const Vec3> points, float distance) {
  if (points.empty()) return {};
  if (distance <= 0) return points.front();
  for (std::size_t i = 1; i < points.size(); ++i) {
    float length = Distance(points[i - 1], points[i]);
    // Strictly less, so a segment of length 0 is passed over and never divides.
    if (distance < length) return Lerp(points[i - 1], points[i], distance / length);
    distance -= length;
  }
  return points.back();
}

std::vector<Vec3> CatmullRom(std::span<const Vec3> points, int samplesPerSegment) {
  if (points.size() < 2) return {points.begin(), points.end()};
  std::vector<Vec3> curve{points.front()};
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    // At the ends the missing neighbour mirrors the next point.
    Vec3 b = points[i], c = points[i + 1];
    Vec3 a = i > 0 ? points[i - 1] : b * 2 - c;
    Vec3 d = i + 2 < points.size() ? points[i + 2] : c * 2 - b;
    for (int sample = 1; sample <= samplesPerSegment; ++sample) {
      float t = float(sample) / samplesPerSegment;
      curve.push_back(
          (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f);
    }
    // Ends exactly on the given point, free of rounding. It needs at least one sample, or this
    // would overwrite the start.
    curve.back() = c;
  }
  return curve;
}

Vec3 CubicBezier(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d, float t) {
  float u = 1 - t;
  return a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t);
}

Vec2 ThrowWithSpeed(Vec2 from, Vec2 to, float speed, float gravity) {
  float x = std::abs(to.x - from.x), y = to.y - from.y;
  float square = speed * speed;
  // Negative when the speed can't carry that far. With speed 10 and gravity 10 a level target at
  // 10 gives 0: the limit, thrown at 45 degrees.
  float reach = square * square - gravity * (gravity * x * x + 2 * y * square);
  if (x == 0 || reach < 0) return {};
  float angle = std::atan2(square - std::sqrt(reach), gravity * x);
  return {Sign(to.x - from.x) * speed * std::cos(angle), speed * std::sin(angle)};
}

Vec2 ThrowWithApex(Vec2 from, Vec2 to, float apexHeight, float gravity) {
  float rise = to.y + apexHeight - from.y;
  // Up to the peak, then down to the target: apex 5 on level ground with gravity 10 takes 1 + 1
  // seconds, so the upward start is 10. From above the peak the time is a plain fall, and the
  // upward part comes out as 0.
  float time = rise >= 0 ? std::sqrt(2 * rise / gravity) + std::sqrt(2 * apexHeight / gravity)
                         : std::sqrt(2 * (from.y - to.y) / gravity);
  if (time <= 0) return {};
  return {(to.x - from.x) / time, (to.y - from.y) / time + gravity * time / 2};
}

float RoundHalfEven(float v) { return std::nearbyint(v); }  // the default rounding mode
