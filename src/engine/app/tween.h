#pragma once
// Tweens move a value over time:
//
//   MoveTo(object, target, 0.5f).Ease(Ease::OutBack).Delay(0.2f).OnComplete([this] { Land(); });
//
// A tween starts in the next tween pass, after its delay, and reads its start value then. It goes on while its target
// is inactive and ends silently when the target is destroyed. Without a named ease it is OutQuad. Where several tweens
// drive one value, the one created last wins.
#include <functional>
#include <memory>
#include <span>
#include <type_traits>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/data/record.h"

class Object;
class Component;

enum class Ease { Linear, OutQuad, OutCubic, InCubic, InBack, OutBack, InOutQuint, OutBounce, InElastic };
enum class Loop { Restart, Yoyo, Incremental };
constexpr int kEndless = -1;

// A curve from data: keys {time, value} in order of time, smooth between them.
struct Curve {
  std::vector<Vec2> keys;
  float At(float time) const;
  RECORD(keys)
};

float Eased(Ease ease, float t);

struct TweenState;

// A handle; copies drive the same tween. Co_await it to wait for its end.
class Tween {
 public:
  Tween() = default;

  Tween& Ease(::Ease ease);
  Tween& Ease(Curve curve);
  Tween& Delay(float seconds);
  Tween& Loops(int count, Loop loop = Loop::Restart);
  Tween& RealTime(bool on = true);
  Tween& Speed(float factor);  // 0 makes it stand
  Tween& Relative();           // the target is added to the start value
  Tween& Kept();               // rests after its end, for PlayForwards, PlayBackwards and Flip
  Tween& OnStart(std::function<void()> call);
  Tween& OnStep(std::function<void()> call);
  Tween& OnComplete(std::function<void()> call);  // after the last loop
  Tween& OnRewound(std::function<void()> call);   // played backwards to its start

  bool Running() const;  // neither ended nor resting; true while it waits or is paused
  void Kill();           // no completion
  void Complete();       // jumps to the end now, with completion; an endless one is killed
  void Pause();
  void Resume();
  void PlayForwards();
  void PlayBackwards();
  void Flip();
  void Seek(float seconds);                                      // stands there now, without any callback
  float Length() const;                                          // of one loop, without the delay
  explicit operator bool() const { return m_state != nullptr; }  // set, also after its end

 protected:
  explicit Tween(std::shared_ptr<TweenState> state) : m_state(std::move(state)) {}
  friend struct TweenState;
  std::shared_ptr<TweenState> m_state;
};

// --- Place ---
Tween MoveTo(Object* target, Vec2 position, float seconds);  // keeps z
Tween MoveTo(Object* target, const Vec3& position, float seconds);
Tween MoveXTo(Object* target, float x, float seconds);
Tween MoveYTo(Object* target, float y, float seconds);
Tween LocalMoveTo(Object* target, Vec2 position, float seconds);
Tween LocalMoveTo(Object* target, const Vec3& position, float seconds);
Tween LocalMoveYTo(Object* target, float y, float seconds);
Tween AnchoredTo(Object* target, Vec2 position, float seconds);  // interface rectangles
Tween AnchoredXTo(Object* target, float x, float seconds);
Tween AnchoredYTo(Object* target, float y, float seconds);
Tween JumpTo(Object* target, const Vec3& position, float height, int jumps, float seconds);
Tween LocalJumpTo(Object* target, const Vec3& position, float height, int jumps, float seconds);
enum class PathKind { Straight, CatmullRom };
// Starts where the target stands and runs at constant speed.
Tween FollowPath(Object* target, std::span<const Vec3> points, float seconds, PathKind kind = PathKind::Straight);
Tween LocalFollowPath(Object* target, std::span<const Vec3> points, float seconds, PathKind kind = PathKind::Straight);

// --- Size and turn ---
Tween ScaleTo(Object* target, Vec2 scale, float seconds);
inline Tween ScaleTo(Object* target, float scale, float seconds) {
  return ScaleTo(target, Vec2{scale, scale}, seconds);
}
Tween PunchScale(Object* target, Vec2 punch, float seconds, int vibrato = 10, float elasticity = 1);
enum class Turn { ShorterWay, Full };  // Full: past 360° as given
Tween RotateTo(Object* target, float degrees, float seconds, Turn turn = Turn::ShorterWay);
Tween LocalRotateTo(Object* target, float degrees, float seconds, Turn turn = Turn::ShorterWay);

// --- Look: the object's sprite, image, text, canvas group or figure ---
Tween ColorTo(Component* look, const Color& color, float seconds);
Tween FadeTo(Component* look, float alpha, float seconds);
Tween FillTo(Component* image, float amount, float seconds);
Tween SizeTo(Object* rectangle, Vec2 size, float seconds);

// --- Shakes ---
struct Shake {
  Vec2 strength{1, 1};
  int vibrato = 10;
  float randomness = 90;
  bool fadeOut = true;
};
Tween ShakePosition(Object* target, float seconds, const Shake& shake);
Tween ShakeRotation(Object* target, float seconds, float degrees, const Shake& shake = {});

// --- Any value ---
namespace detail {
template <class V>
Tween TweenSetter(Tracked* owner, const V& from, const V& to, float seconds, std::function<void(const V&)> set);
template <class V>
V SetterValue(const std::function<void(V)>&);
template <class Set>
using ValueOf = std::remove_cvref_t<decltype(SetterValue(std::function{std::declval<Set>()}))>;
}  // namespace detail

// The setter's parameter says what is tweened: float, int, Vec2, Vec3 or Color. Ends with its owner.
template <class Set>
Tween TweenValue(Tracked* owner, const detail::ValueOf<Set>& from, const detail::ValueOf<Set>& to, float seconds,
                 Set set) {
  return detail::TweenSetter<detail::ValueOf<Set>>(owner, from, to, seconds, std::move(set));
}

void KillTweens(const Tracked* target);  // of exactly that object or component

// Tweens, waits and calls one after another; Join runs beside the one appended last.
class Sequence : public Tween {
 public:
  explicit Sequence(Object* owner);
  Sequence& Append(const Tween& tween);
  Sequence& Join(const Tween& tween);
  Sequence& AppendWait(float seconds);
  Sequence& AppendCall(std::function<void()> call);  // runs whenever it is passed forwards

 private:
  Sequence& Insert(const Tween& tween, double start);
};
