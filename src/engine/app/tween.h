#pragma once
// Tweens move a value over time:
//
//   MoveTo(object, target, 0.5f).Ease(Ease::OutBack).Delay(0.2f).OnComplete([this] { Land(); });
//
// A tween starts in the next tween pass and reads its start value then. It goes on while its target is inactive and
// ends silently when the target is destroyed. Without a named ease it is OutQuad.
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/data/record.h"

class Object;
class Component;

enum class Ease { Linear, OutQuad, OutCubic, InCubic, InBack, OutBack, InOutQuint, OutBounce, InElastic };
enum class Loop { Restart, Yoyo, Incremental };
constexpr int kEndless = -1;

// A curve from data: keys {time, value}, smooth between them.
struct Curve {
  std::vector<Vec2> keys;
  float At(float t) const;
  RECORD(keys)
};

float Eased(Ease ease, float t);

struct TweenState;

// A handle; copies drive the same tween. Co_await it to wait for its end.
class Tween {
 public:
  Tween& Ease(::Ease ease);
  Tween& Ease(Curve curve);
  Tween& Delay(float seconds);
  Tween& Loops(int count, Loop loop = Loop::Restart);
  Tween& RealTime(bool on = true);
  Tween& Speed(float factor);
  Tween& Relative();  // the target is added to the start value
  Tween& Kept();      // stays after completing, for PlayForwards and PlayBackwards
  Tween& OnStart(std::function<void()> call);
  Tween& OnStep(std::function<void()> call);
  Tween& OnComplete(std::function<void()> call);
  Tween& OnRewound(std::function<void()> call);  // played backwards to its start

  bool Running() const;
  void Kill();      // no completion
  void Complete();  // jumps to the end now, with completion
  void Pause();
  void Resume();
  void PlayForwards();
  void PlayBackwards();
  void Flip();
  void Seek(float seconds);
  float Length() const;
  explicit operator bool() const { return m_state != nullptr; }  // set, also after its end

 private:
  friend class Sequence;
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
Tween LocalMoveXTo(Object* target, float x, float seconds);
Tween LocalMoveYTo(Object* target, float y, float seconds);
Tween AnchoredTo(Object* target, Vec2 position, float seconds);  // interface rectangles
Tween AnchoredXTo(Object* target, float x, float seconds);
Tween AnchoredYTo(Object* target, float y, float seconds);
Tween JumpTo(Object* target, const Vec3& position, float height, int jumps, float seconds);
Tween LocalJumpTo(Object* target, const Vec3& position, float height, int jumps, float seconds);
enum class PathKind { Straight, CatmullRom };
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

// --- Any value; ends with its owner ---
Tween TweenValue(Component* owner, float from, float to, float seconds, std::function<void(float)> set);
Tween TweenValue(Component* owner, int from, int to, float seconds, std::function<void(int)> set);
Tween TweenValue(Component* owner, const Vec3& from, const Vec3& to, float seconds,
                 std::function<void(const Vec3&)> set);

void KillTweens(const Tracked* target);  // of an object or component

// Tweens, waits and calls one after another; Join runs beside the one appended last.
class Sequence : public Tween {
 public:
  explicit Sequence(Object* owner);
  Sequence& Append(const Tween& tween);
  Sequence& Join(const Tween& tween);
  Sequence& AppendWait(float seconds);
  Sequence& AppendCall(std::function<void()> call);
};
