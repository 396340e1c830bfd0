/*
 * Works out where interface rectangles lie from anchors, pivot and size, relative to the parent's
 * rectangle kept in m_frame. Every change of these runs through Change, which holds the anchored
 * position and passes a new shape on: children fit themselves at once and recursively, while
 * layouts on the object and its parent are only queued.
 */
#include "engine/ui/rect.h"

#include <array>

#include "engine/scene/registry.h"

COMPONENT(Rect, Component) {
  builder.Property("anchorMin", &Rect::AnchorMin, &Rect::SetAnchorMin);
  builder.Property("anchorMax", &Rect::AnchorMax, &Rect::SetAnchorMax);
  builder.Property("pivot", &Rect::Pivot, &Rect::SetPivot);
  builder.Property("size", &Rect::Size, &Rect::SetSize);
  builder.Property("anchored", &Rect::Anchored, &Rect::SetAnchored);
}

namespace {

// What the anchors of an object's children refer to. An object without a Rect counts as a point.
Bounds FrameBelow(const Object* parent) {
  auto* rect = parent ? parent->Get<Rect>() : nullptr;
  return rect ? rect->LocalBounds() : Bounds{};
}

void LayOutLater(const Object* object) {
  if (auto* layout = object ? object->Get<Layout>() : nullptr) layout->RebuildLater();
}

}  // namespace

Vec2 Rect::AnchorPoint() const {
  // The pivot's share of the way between the anchors: in a frame from -100 to 100, anchors 0.25
  // and 0.75 with pivot 0 give -50.
  return m_frame.Min() + m_frame.half * 2 * (m_anchorMin + (m_anchorMax - m_anchorMin) * m_pivot);
}

Vec2 Rect::Anchored() const { return object->LocalPosition() - AnchorPoint(); }
void Rect::SetAnchored(Vec2 position) { object->SetLocalPosition(AnchorPoint() + position); }

// Size -20 with anchors 0 and 1 in a parent 200 wide makes 180.
Vec2 Rect::ActualSize() const { return m_size + m_frame.half * 2 * (m_anchorMax - m_anchorMin); }

Bounds Rect::LocalBounds() const {
  Vec2 size = ActualSize();
  // The pivot is the origin: with pivot 0 a width of 100 reaches from 0 to 100.
  return {size * (Vec2{0.5f, 0.5f} - m_pivot), size / 2};
}

Bounds Rect::WorldBounds() const {
  Bounds box = LocalBounds();
  Vec2 min = box.Min(), max = box.Max();
  // All four corners are needed, since a turned rectangle may have its extremes at any of them.
  std::array corners{object->ToWorld(min), object->ToWorld(Vec2{max.x, min.y}), object->ToWorld(max),
                     object->ToWorld(Vec2{min.x, max.y})};
  return Bounds::Around(corners);
}

bool Rect::Contains(Vec2 world) const {
  const Vec2 scale = object->Scale();  // at 0 every place would lie at its pivot
  return scale.x != 0 && scale.y != 0 && LocalBounds().Contains(object->ToLocal(world));
}

template <class F>
void Rect::Change(F&& change) {
  // Must be read before the change, because the anchor point depends on the values about to
  // change.
  Vec2 anchored = Anchored();
  Bounds before = LocalBounds();
  change();
  SetAnchored(anchored);
  if (LocalBounds() == before) return;
  FitBelow(object);
  LayOutLater(object);
  LayOutLater(object->Parent());
}

void Rect::SetSize(Vec2 size) {
  Change([&] { m_size = size; });
}
void Rect::SetPivot(Vec2 pivot) {
  Change([&] { m_pivot = pivot; });
}
void Rect::SetAnchors(Vec2 min, Vec2 max) {
  Change([&] { m_anchorMin = min, m_anchorMax = max; });
}

void Rect::Fit() {
  Bounds frame = FrameBelow(object->Parent());
  // An unchanged frame ends the walk down this branch.
  if (frame == m_frame) return;
  Change([&] { m_frame = frame; });
}

void Rect::FitBelow(Object* parent) {
  for (Object* child : parent->Children())
    if (auto* rect = child->Get<Rect>()) rect->Fit();
}

void Rect::Attached(Keep keep) {
  Vec2 place = object->LocalPosition();
  Fit();
  // Fit keeps the anchored position and so may shift the local one; this puts it back.
  if (keep == Keep::World) object->SetLocalPosition(place);
}

void Rect::Created() {  // it may have been added to an object that has children
  Fit();
  // Needed besides Fit, which doesn't reach the children when its own bounds stay the same.
  FitBelow(object);
}
