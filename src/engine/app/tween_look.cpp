// Tweens of size, turn and look, shakes, and values through a setter.
#include "engine/app/tween_state.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/object.h"
#include "engine/ui/rect.h"
#include "engine/ui/widgets.h"

namespace {

// At share 1 the result is `to` itself, free of any rounding in Lerp. Shares outside 0 to 1, from
// an overshooting ease or incremental loops, go on to Lerp.
template <class V>
V Mix(const V& from, const V& to, float share) {
  return share == 1 ? to : Lerp(from, to, share);
}
// Preferred over the template for ints. It rounds to the nearest, so 0 to 10 at share 0.26 gives
// 3, and the double keeps the difference of two far apart ints from overflowing.
int Mix(int from, int to, float share) { return int(std::lround(from + (double(to) - from) * share)); }

// Tweens whatever a getter and a setter reach. The getter is called once, in Begin, so changes
// made to the value during the delay are still picked up.
template <class V, class Get, class Set>
struct Change : Motion {
  Change(const V& to, Get get, Set set) : to(to), get(std::move(get)), set(std::move(set)) {}
  void Begin(bool relative) override {
    from = get();
    // Decided when compiled: for a type without an addition, Relative() has no effect.
    if constexpr (requires { from + to; })
      if (relative) to = from + to;
  }
  void Apply(float share) override { set(Mix(from, to, share)); }

  V from{}, to;
  Get get;
  Set set;
};

// The getters and setters below hold raw pointers. They rely on TweenState::Advance marking a
// tween dead before it touches the motion when `target` is gone, so what they point to has to live
// as long as `target`.
template <class V, class Get, class Set>
Tween ChangeTo(Tracked* target, const V& to, float seconds, Get get, Set set) {
  return TweenState::Add(target, seconds, std::make_unique<Change<V, Get, Set>>(to, std::move(get), std::move(set)));
}

// A tween that never runs, for a target without that property.
Tween Nowhere(const Component* target, const char* property) {
  if (target) LogWarning("{} has no {} to tween", target->object->name, property);
  // The null target makes Running() false at once, and the first pass marks the tween dead before
  // the null motion could be used. Callers can still chain options onto the handle.
  return TweenState::Add(nullptr, 0, nullptr);
}

struct Rotation : Motion {
  Rotation(Object* object, bool local, float to, Turn turn) : object(object), local(local), to(to), turn(turn) {}
  void Begin(bool relative) override {
    from = local ? object->LocalRotation() : object->Rotation();
    // A relative turn is taken as given, even past a full circle. Otherwise ShorterWay moves the
    // goal next to the start: from 350 to 10 degrees the difference is 20, so `to` becomes 370 and
    // the object does not turn back through 340 degrees.
    if (relative)
      to += from;
    else if (turn == Turn::ShorterWay)
      to = from + DeltaAngle(from, to);
  }
  void Apply(float share) override {
    float now = Mix(from, to, share);
    local ? object->SetLocalRotation(now) : object->SetRotation(now);
  }

  Object* object;
  bool local;
  float from = 0, to;
  Turn turn;
};

// Swings to and fro around the start value, which stands again at the end.
template <class V, class Get, class Set>
struct Swing : Motion {
  Swing(std::vector<V> swings, bool fadeOut, Get get, Set set)
      : swings(std::move(swings)), fadeOut(fadeOut), get(std::move(get)), set(std::move(set)) {}
  // Relative() means nothing here, since every swing is an offset from the start value anyway.
  void Begin(bool) override { start = get(); }
  void Apply(float share) override {
    // n swings make n + 1 legs, the last one leading back to no offset. With 4 swings a share of
    // 0.5 gives at = 2.5, which is halfway along the leg from swings[1] to swings[2]. At share 1,
    // `at` is 5 and the min holds `next` at 4, so the last leg is complete and the start value
    // stands again.
    float at = share * (swings.size() + 1);
    auto next = std::min(std::size_t(at), swings.size());
    V from = next > 0 ? swings[next - 1] : V{};
    V to = next < swings.size() ? swings[next] : V{};
    V offset = Mix(from, to, Eased(Ease::OutQuad, at - next));
    set(start + offset * (fadeOut ? 1 - share : 1));
  }

  V start{};
  std::vector<V> swings;
  bool fadeOut;
  Get get;
  Set set;
};

// Linear, because Swing eases each leg by itself; the default OutQuad on top would crowd the
// swings into the beginning.
template <class V, class Get, class Set>
Tween SwingAround(Object* target, float seconds, std::vector<V> swings, bool fadeOut, Get get, Set set) {
  auto motion = std::make_unique<Swing<V, Get, Set>>(std::move(swings), fadeOut, std::move(get), std::move(set));
  return TweenState::Add(target, seconds, std::move(motion)).Ease(Ease::Linear);
}

// `vibrato` swings a second, each to about the other side.
int SwingCount(int vibrato, float seconds) { return std::max(2, int(vibrato * seconds)); }

}  // namespace

// --- Size and turn ---

Tween ScaleTo(Object* target, Vec2 scale, float seconds) {
  return ChangeTo(
      target, scale, seconds, [=] { return target->LocalScale(); }, [=](Vec2 s) { target->SetLocalScale(s); });
}

Tween PunchScale(Object* target, Vec2 punch, float seconds, int vibrato, float elasticity) {
  std::vector<Vec2> swings;
  // Even swings go the way of the punch, odd ones the other way, scaled by elasticity. With 0 the
  // value only returns to its start between the punches. Ten swings a second over 0.5 seconds make
  // 5.
  for (int i = 0, count = SwingCount(vibrato, seconds); i < count; ++i)
    swings.push_back(punch * (i % 2 == 0 ? 1 : -elasticity));
  return SwingAround(
      target, seconds, std::move(swings), true, [=] { return target->LocalScale(); },
      [=](Vec2 s) { target->SetLocalScale(s); });
}

Tween RotateTo(Object* target, float degrees, float seconds, Turn turn) {
  return TweenState::Add(target, seconds, std::make_unique<Rotation>(target, false, degrees, turn));
}
Tween LocalRotateTo(Object* target, float degrees, float seconds, Turn turn) {
  return TweenState::Add(target, seconds, std::make_unique<Rotation>(target, true, degrees, turn));
}

// --- Shakes ---

Tween ShakePosition(Object* target, float seconds, const Shake& shake) {
  std::vector<Vec2> swings;
  float angle = Random::Between(0.0f, 360.0f);
  for (int i = 0, count = SwingCount(shake.vibrato, seconds); i < count; ++i) {
    // Each swing turns half a circle from the last, give or take `randomness`: 90 allows 90 to 270
    // degrees, 0 shakes along one line. The directions are drawn now, while the centre is read
    // when the tween begins.
    angle += 180 + Random::Between(-shake.randomness, shake.randomness);
    swings.push_back(FromAngle(angle) * shake.strength);
  }
  return SwingAround(
      target, seconds, std::move(swings), shake.fadeOut, [=] { return Vec2(target->LocalPosition()); },
      [=](Vec2 p) { target->SetLocalPosition(p); });
}

Tween ShakeRotation(Object* target, float seconds, float degrees, const Shake& shake) {
  std::vector<float> swings;
  // Chance picks the first side, after which the sides alternate. A randomness of 90 leaves each
  // swing between half and all of `degrees`; the strength in `shake` plays no part here.
  float side = Random::Between(0, 2) == 0 ? -1 : 1;
  for (int i = 0, count = SwingCount(shake.vibrato, seconds); i < count; ++i, side = -side)
    swings.push_back(side * degrees * (1 - Random::Between(0.0f, shake.randomness / 180)));
  return SwingAround(
      target, seconds, std::move(swings), shake.fadeOut, [=] { return target->LocalRotation(); },
      [=](float degrees) { target->SetLocalRotation(degrees); });
}

// --- Look ---

Tween ColorTo(Component* look, const Color& color, float seconds) {
  // The cast of a null pointer is null too, and Nowhere then gives no warning. The tween belongs
  // to the component, so KillTweens on its object does not end it.
  auto* target = dynamic_cast<Look*>(look);
  if (!target) return Nowhere(look, "colour");
  return ChangeTo(
      target, color, seconds, [=] { return target->color; }, [=](const Color& c) { target->color = c; });
}

Tween FadeTo(Component* look, float alpha, float seconds) {
  // Points at the one float to fade, inside the component that is also the tween's target. The
  // other colour channels are left alone, whereas ColorTo writes the whole colour.
  float* value = nullptr;
  if (auto* target = dynamic_cast<Look*>(look)) value = &target->color.a;
  if (auto* group = dynamic_cast<CanvasGroup*>(look)) value = &group->alpha;
  if (!value) return Nowhere(look, "alpha");
  return ChangeTo(
      look, alpha, seconds, [=] { return *value; }, [=](float a) { *value = a; });
}

Tween FillTo(Component* image, float amount, float seconds) {
  auto* target = dynamic_cast<ImageView*>(image);
  if (!target) return Nowhere(image, "fill");
  return ChangeTo(
      target, amount, seconds, [=] { return target->fill; }, [=](float f) { target->fill = f; });
}

Tween SizeTo(Object* rectangle, Vec2 size, float seconds) {
  auto* rect = rectangle ? rectangle->Get<Rect>() : nullptr;
  // The tween is given the object as target, not its Rect, so KillTweens needs the object to find
  // it.
  if (!rect) return Nowhere(nullptr, "size");
  return ChangeTo(
      rectangle, size, seconds, [=] { return rect->Size(); }, [=](Vec2 s) { rect->SetSize(s); });
}

// --- Any value ---

namespace detail {
template <class V>
Tween TweenSetter(Tracked* owner, const V& from, const V& to, float seconds, std::function<void(const V&)> set) {
  // The lambda holds a copy of `from`, so the caller's value may be gone by the time Begin asks
  // for it.
  return ChangeTo(
      owner, to, seconds, [=] { return from; }, std::move(set));
}
// The template's body is visible in this file alone, so TweenValue links only for the types listed
// here. Another type needs a line of its own.
template Tween TweenSetter(Tracked*, const float&, const float&, float, std::function<void(const float&)>);
template Tween TweenSetter(Tracked*, const int&, const int&, float, std::function<void(const int&)>);
template Tween TweenSetter(Tracked*, const Vec2&, const Vec2&, float, std::function<void(const Vec2&)>);
template Tween TweenSetter(Tracked*, const Vec3&, const Vec3&, float, std::function<void(const Vec3&)>);
template Tween TweenSetter(Tracked*, const Color&, const Color&, float, std::function<void(const Color&)>);
}  // namespace detail
