// Tweens of an object's place: moves, jumps and paths.
#include "engine/app/tween_state.h"
#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "engine/ui/rect.h"

namespace {

// Which reading of the place a Spot gets and sets.
enum class Space { World, Local, Anchored };

// An object's place in one of its readings.
class Spot {
 public:
  // A null object is let through, as the tween then has a null target and dies before its motion
  // is used. Without a Rect the space falls back to Local, so m_rect is never null where the space
  // is Anchored.
  Spot(Object* object, Space space) : m_object(object), m_space(space) {
    if (space != Space::Anchored || !object) return;
    m_rect = object->Get<Rect>();
    if (m_rect) return;
    LogWarning("{} has no Rect to move", object->name);
    m_space = Space::Local;
  }

  Vec3 Get() const {
    if (m_space == Space::World) return m_object->Position();
    return m_space == Space::Local ? m_object->LocalPosition() : Vec3(m_rect->Anchored());
  }
  void Set(const Vec3& place) const {
    switch (m_space) {
      case Space::World:
        return m_object->SetPosition(place);
      case Space::Local:
        return m_object->SetLocalPosition(place);
      case Space::Anchored:
        return m_rect->SetAnchored(place);
    }
  }

 private:
  Object* m_object;
  Rect* m_rect = nullptr;
  Space m_space;
};

// Gives `to` itself at share 1, so that a move ends exactly on its goal.
Vec3 Mix(const Vec3& from, const Vec3& to, float share) { return share == 1 ? to : Lerp(from, to, share); }

// Bits that can be combined: kXY is 1 + 2. Z has no name of its own, as it is only moved along
// with both others.
enum Axes { kX = 1, kY = 2, kXY = 3, kXYZ = 7 };

// Moves along the chosen axes. Begin adds the start on all three for a relative move, which does
// no harm, as Apply ignores the axes not chosen.
struct Move : Motion {
  Move(Spot spot, const Vec3& to, Axes axes) : spot(spot), to(to), axes(axes) {}
  void Begin(bool relative) override {
    from = spot.Get();
    if (relative) to += from;
  }
  void Apply(float share) override {
    Vec3 now = Mix(from, to, share);
    // The other axes are read afresh each time and not taken from `from`, so a MoveXTo and a
    // MoveYTo can run on one object together, and z stays whatever it is now.
    if (axes != kXYZ) {
      Vec3 place = spot.Get();
      now = {axes & kX ? now.x : place.x, axes & kY ? now.y : place.y, place.z};
    }
    spot.Set(now);
  }

  Spot spot;
  Vec3 from, to;
  Axes axes;
};

struct Jump : Motion {
  Jump(Spot spot, const Vec3& to, float height, int jumps)
      : spot(spot), to(to), height(height), jumps(std::max(jumps, 1)) {}
  void Begin(bool relative) override {
    from = spot.Get();
    if (relative) to += from;
  }
  void Apply(float share) override {
    // The fraction of share * jumps is the place within one hop, and 4 * hop * (1 - hop) is a
    // parabola from 0 over 1 back to 0. With height 2 and 2 jumps, a share of 0.25 gives hop 0.5
    // and a lift of 2, the top of the first hop. At share 1 the fraction is 0, so the object lands
    // on `to`. The ease spans all hops together: with OutQuad the first ones are quicker.
    float hop = share * jumps;
    hop -= std::floor(hop);
    Vec3 place = Mix(from, to, share);
    place.y += height * 4 * hop * (1 - hop);
    spot.Set(place);
  }

  Spot spot;
  Vec3 from, to;
  float height;
  int jumps;
};

struct Path : Motion {
  // Copies the points, since a span owns nothing and Begin comes at the earliest in a later call.
  Path(Spot spot, std::span<const Vec3> points, PathKind kind)
      : spot(spot), points(points.begin(), points.end()), kind(kind) {}
  // The order matters: relative points become absolute first, then the start joins them, which is
  // absolute already, and only the finished list is turned into a curve and measured.
  void Begin(bool relative) override {
    Vec3 start = spot.Get();
    if (relative)
      for (auto& point : points) point += start;
    // Many paths name their start themselves; twice the same point would bend the curve.
    if (points.empty() || Distance(points.front(), start) > 0.001f) points.insert(points.begin(), start);
    if (kind == PathKind::CatmullRom) points = CatmullRom(points);
    length = PathLength(points);
  }
  // Goes by distance, not by point, so equal shares cover equal lengths however unevenly the
  // points lie.
  void Apply(float share) override { spot.Set(PointAlong(points, share * length)); }

  Spot spot;
  std::vector<Vec3> points;
  PathKind kind;
  float length = 0;
};

// Builds the Spot now, so a missing Rect is reported on creation, though the place itself is not
// read before Begin.
template <class Kind, class... Args>
Tween Start(Object* target, Space space, float seconds, Args&&... args) {
  return TweenState::Add(target, seconds, std::make_unique<Kind>(Spot(target, space), std::forward<Args>(args)...));
}

}  // namespace

Tween MoveTo(Object* target, Vec2 position, float seconds) {
  return Start<Move>(target, Space::World, seconds, Vec3(position), kXY);
}
Tween MoveTo(Object* target, const Vec3& position, float seconds) {
  return Start<Move>(target, Space::World, seconds, position, kXYZ);
}
Tween MoveXTo(Object* target, float x, float seconds) {
  // The zeros only fill the vector; kX keeps them from being applied.
  return Start<Move>(target, Space::World, seconds, Vec3(x, 0, 0), kX);
}
Tween MoveYTo(Object* target, float y, float seconds) {
  return Start<Move>(target, Space::World, seconds, Vec3(0, y, 0), kY);
}
Tween LocalMoveTo(Object* target, Vec2 position, float seconds) {
  return Start<Move>(target, Space::Local, seconds, Vec3(position), kXY);
}
Tween LocalMoveTo(Object* target, const Vec3& position, float seconds) {
  return Start<Move>(target, Space::Local, seconds, position, kXYZ);
}
Tween LocalMoveYTo(Object* target, float y, float seconds) {
  return Start<Move>(target, Space::Local, seconds, Vec3(0, y, 0), kY);
}
Tween AnchoredTo(Object* target, Vec2 position, float seconds) {
  // kXY, so the z read back from the Rect, or from the local place without one, is handed on
  // unchanged.
  return Start<Move>(target, Space::Anchored, seconds, Vec3(position), kXY);
}
Tween AnchoredXTo(Object* target, float x, float seconds) {
  return Start<Move>(target, Space::Anchored, seconds, Vec3(x, 0, 0), kX);
}
Tween AnchoredYTo(Object* target, float y, float seconds) {
  return Start<Move>(target, Space::Anchored, seconds, Vec3(0, y, 0), kY);
}

Tween JumpTo(Object* target, const Vec3& position, float height, int jumps, float seconds) {
  // A jump has no axes to choose: it sets x, y and z, so the z of `position` counts.
  return Start<Jump>(target, Space::World, seconds, position, height, jumps);
}
Tween LocalJumpTo(Object* target, const Vec3& position, float height, int jumps, float seconds) {
  return Start<Jump>(target, Space::Local, seconds, position, height, jumps);
}

Tween FollowPath(Object* target, std::span<const Vec3> points, float seconds, PathKind kind) {
  return Start<Path>(target, Space::World, seconds, points, kind);
}
Tween LocalFollowPath(Object* target, std::span<const Vec3> points, float seconds, PathKind kind) {
  return Start<Path>(target, Space::Local, seconds, points, kind);
}
