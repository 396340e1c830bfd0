/*
 * Defines the drawable components and the scopes that change the painter for a subtree. DrawAt
 * places, colours and flashes the painter, then hands it to the virtual Draw, which works in the
 * object's own coordinates.
 */
#include "engine/render/sprite.h"

#include "engine/render/draw.h"
#include "engine/scene/registry.h"
#include "engine/ui/rect.h"

COMPONENT(Look, Component) { FIELDS(color, order, visible); }
COMPONENT(Sprite, Look) { FIELDS(image, mode, size, flipX, flipY, scroll); }
COMPONENT(DrawScope, Component) {}
COMPONENT(SortingGroup, DrawScope) { FIELDS(order); }
COMPONENT(RectMask, DrawScope) { FIELDS(size); }

void Look::FlashTo(const Color& flat, float amount) {
  m_flat = flat;
  m_flash = amount;
}

void Look::DrawAt(const Painter& world) { Draw(world.At(Affine::Of(object)).Tinted(Tint()).Flashed(m_flat, m_flash)); }

Vec2 Sprite::PictureSize() const { return image ? image->Size() / kPixelsPerUnit : Vec2(); }
// A plain sprite ignores size; the other modes fall back to the picture's own when it is zero. At
// 100 pixels per unit, a picture 200 pixels wide is 2 units wide.
Vec2 Sprite::DrawnSize() const { return mode == DrawMode::Plain || size == Vec2() ? PictureSize() : size; }

Bounds Sprite::WorldBounds() const { return Affine::Of(object)({{}, DrawnSize() / 2}); }

void Sprite::Draw(const Painter& upright) {
  // The box is centred on the origin, so a flip by negative scale leaves it in place and
  // WorldBounds needn't know of it.
  Painter painter = upright.At(Affine::Pose({}, 0, {flipX ? -1.0f : 1.0f, flipY ? -1.0f : 1.0f}));
  Bounds box{{}, DrawnSize() / 2};
  if (mode == DrawMode::Sliced)
    painter.Sliced(image.Get(), box, 1 / kPixelsPerUnit);
  else if (mode == DrawMode::Tiled)
    painter.Tiled(image.Get(), box, 1 / kPixelsPerUnit, scroll);
  else
    painter.Picture(image.Get(), box);
}

Painter DrawScope::Within(const Painter& world) const { return world; }

Painter RectMask::Within(const Painter& world) const {
  auto* rect = Get<Rect>();
  if (size == Vec2() && rect) return world.Clipped(rect->WorldBounds());
  return world.Clipped(Affine::Of(object)({{}, size / 2}));
}
