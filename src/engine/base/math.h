#pragma once
// Vectors, colours and the shared curves of motion. Angles are degrees, counter-clockwise.
#include <algorithm>
#include <cmath>
#include <span>
#include <vector>

constexpr float kPi = 3.14159265358979f;
constexpr float kDegrees = 180.0f / kPi;  // radians to degrees

struct Vec3;

struct Vec2 {
  float x = 0, y = 0;

  constexpr Vec2() = default;
  constexpr Vec2(float x, float y) : x(x), y(y) {}
  constexpr Vec2(const Vec3& v);  // drops z

  friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
  friend constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
  friend constexpr Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
  friend constexpr Vec2 operator*(float s, Vec2 a) { return a * s; }
  friend constexpr Vec2 operator/(Vec2 a, float s) { return {a.x / s, a.y / s}; }
  Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  Vec2& operator*=(float s) { return *this = *this * s; }
  friend constexpr bool operator==(Vec2 a, Vec2 b) { return a.x == b.x && a.y == b.y; }

  float Length() const { return std::hypot(x, y); }
  Vec2 Normalized() const;  // zero for a length of 0.00001 or less
};

struct Vec3 {
  float x = 0, y = 0, z = 0;

  constexpr Vec3() = default;
  constexpr Vec3(float x, float y, float z) : x(x), y(y), z(z) {}
  explicit constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

  friend constexpr Vec3 operator+(const Vec3& a, const Vec3& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend constexpr Vec3 operator-(const Vec3& a, const Vec3& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend constexpr Vec3 operator*(const Vec3& a, float s) { return {a.x * s, a.y * s, a.z * s}; }
  friend constexpr Vec3 operator*(float s, const Vec3& a) { return a * s; }
  friend constexpr Vec3 operator/(const Vec3& a, float s) { return {a.x / s, a.y / s, a.z / s}; }
  Vec3& operator+=(const Vec3& b) { return *this = *this + b; }
  friend constexpr bool operator==(const Vec3& a, const Vec3& b) { return a.x == b.x && a.y == b.y && a.z == b.z; }

  float Length() const { return std::hypot(x, y, z); }
  Vec3 Normalized() const;
};

constexpr Vec2::Vec2(const Vec3& v) : x(v.x), y(v.y) {}

constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
inline float Distance(const Vec3& a, const Vec3& b) { return (a - b).Length(); }

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  friend constexpr bool operator==(const Color&, const Color&) = default;
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// An axis-aligned box: centre and half size.
struct Bounds {
  Vec2 center, half;

  Vec2 Min() const { return center - half; }
  Vec2 Max() const { return center + half; }
  bool Contains(Vec2 p) const { return std::abs(p.x - center.x) <= half.x && std::abs(p.y - center.y) <= half.y; }
  bool Overlaps(const Bounds& o) const {  // touching counts
    return std::abs(o.center.x - center.x) <= half.x + o.half.x && std::abs(o.center.y - center.y) <= half.y + o.half.y;
  }
  friend constexpr bool operator==(const Bounds&, const Bounds&) = default;
  static Bounds Between(Vec2 min, Vec2 max) { return {(min + max) / 2, (max - min) / 2}; }
  static Bounds Around(std::span<const Vec2> points);
};

template <class T>
constexpr T Lerp(const T& a, const T& b, float t) {
  return a + (b - a) * t;
}
Color Lerp(const Color& a, const Color& b, float t);
constexpr float Clamp01(float t) { return std::clamp(t, 0.0f, 1.0f); }
constexpr float MoveTowards(float from, float to, float step) {
  return from < to ? std::min(from + step, to) : std::max(from - step, to);
}
constexpr float Sign(float v) { return v < 0 ? -1.0f : 1.0f; }  // 0 counts as positive

float WrapAngle(float degrees);                         // into [0, 360)
float DeltaAngle(float from, float to);                 // the shorter way, in (-180, 180]
float RotateTowards(float from, float to, float step);  // at most `step` degrees, the shorter way
float SignedAngle(Vec2 from, Vec2 to);
inline float AngleOf(Vec2 v) { return std::atan2(v.y, v.x) * kDegrees; }
Vec2 FromAngle(float degrees);
Vec2 Rotated(Vec2 v, float degrees);
Vec2 Slerp(Vec2 a, Vec2 b, float t);  // turns in the plane and blends the length

// Critically damped approach; `state` is the rate of change and belongs to the caller.
float SmoothDamp(float current, float target, float& state, float smoothTime, float dt);
Vec2 SmoothDamp(Vec2 current, Vec2 target, Vec2& state, float smoothTime, float dt);
Vec3 SmoothDamp(const Vec3& current, const Vec3& target, Vec3& state, float smoothTime, float dt);

float PathLength(std::span<const Vec3> points);
Vec3 PointAlong(std::span<const Vec3> points, float distance);  // clamped to the ends
std::vector<Vec3> CatmullRom(std::span<const Vec3> points, int samplesPerSegment = 10);
Vec3 CubicBezier(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d, float t);

// The start velocity of a throw from `from` to `to` under a downward pull of `gravity` (> 0).
Vec2 ThrowWithSpeed(Vec2 from, Vec2 to, float speed, float gravity);  // the flatter arc; zero when out of reach
// Peaks at that height above `to`. A start above the peak only falls.
Vec2 ThrowWithApex(Vec2 from, Vec2 to, float apexHeight, float gravity);

float RoundHalfEven(float v);
