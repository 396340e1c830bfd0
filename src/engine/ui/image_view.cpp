/*
 * Draws an interface picture, or a plain filled box where there is no image, into the object's
 * Rect. A partial fill takes one of two ways: a radial one is built as a triangle fan, the others
 * clip the painter and then draw as usual. Without a Rect nothing is drawn.
 */
#include "engine/render/draw.h"
#include "engine/ui/widgets.h"

COMPONENT(ImageView, Look) { FIELDS(image, mode, fillKind, fill, grey, takesTaps); }

namespace {

// A fan around the middle, clockwise from the top.
void DrawRadial(const Painter& painter, const Texture* texture, const Bounds& box, float fill) {
  std::vector<Corner> corners;
  std::vector<int> indices;
  auto add = [&](Vec2 place) {  // -1..1 from the middle
    corners.push_back({box.center + place * box.half, Vec2{1 + place.x, 1 - place.y} / 2, {}});
  };
  add({0, 0});
  float end = fill * 360;
  // The middle is corner 0; the stops are the top, the four box corners and the top again. At fill
  // 0.25 the end is 90: the rim gets 0, 45 and 135 cut to 90, which makes two triangles.
  for (float angle : {0.0f, 45.0f, 135.0f, 225.0f, 315.0f, 360.0f}) {
    Vec2 direction = FromAngle(90 - std::min(angle, end));
    // Dividing by the longer component pushes the point from the circle out to the square's edge.
    add(direction / std::max(std::abs(direction.x), std::abs(direction.y)));
    int last = static_cast<int>(corners.size()) - 1;
    if (last > 1) indices.insert(indices.end(), {0, last - 1, last});
    if (angle >= end) break;
  }
  painter.Mesh(texture, corners, indices);
}

}  // namespace

Bounds ImageView::WorldBounds() const {
  auto* rect = Get<Rect>();
  return rect ? rect->WorldBounds() : Bounds{object->Position(), {}};
}

void ImageView::ToNativeSize() {
  auto* rect = Get<Rect>();
  // Size comes on top of the anchors' span, so the span is taken off: size -20 over a span of 300
  // becomes -200 for an image 100 wide.
  if (rect && image) rect->SetSize(rect->Size() + image->Size() - rect->ActualSize());
}

void ImageView::Draw(const Painter& own) {
  auto* rect = Get<Rect>();
  float part = fillKind == FillKind::None ? 1 : Clamp01(fill);
  if (!rect || part <= 0) return;
  Bounds box = rect->LocalBounds();
  Painter painter = own.InGrey(grey);
  if (part < 1) {
    if (fillKind == FillKind::Radial) return DrawRadial(painter, image.Get(), box, part);
    bool across = fillKind == FillKind::Horizontal;
    Vec2 shown = box.half * 2 * Vec2{across ? part : 1, across ? 1 : part};
    // Clipping from the bottom left cuts the picture off instead of squeezing it.
    painter = painter.Clipped(Bounds::Between(box.Min(), box.Min() + shown));
  }
  if (!image)
    painter.Fill(box);
  else if (mode == DrawMode::Sliced)
    painter.Sliced(image.Get(), box, 1);
  else if (mode == DrawMode::Tiled)
    painter.Tiled(image.Get(), box, 1);
  else
    painter.Picture(image.Get(), box);
}
