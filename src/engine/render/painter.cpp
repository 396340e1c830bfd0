/*
 * Turns drawing calls into coloured, textured triangles for a target. A Painter is a value that
 * carries place, tint, clip, grey and flash; At, Tinted, Clipped and their like return a changed
 * copy and leave the caller's painter alone. Boxes with a picture go through Quad and free shapes
 * through Mesh, and both reach Send, which moves the corners to the target, drops what can't be
 * seen and passes on the rest. Letters compute their corners themselves and go to the target
 * directly, while recordings are replayed through Send.
 */
#include "engine/render/draw.h"
#include "engine/render/font.h"
#include "engine/render/target.h"
#include "engine/scene/object.h"

namespace {
// Two triangles that share the diagonal from corner 0 to corner 2.
constexpr int kQuad[] = {0, 1, 2, 0, 2, 3};

constexpr Color operator*(const Color& a, const Color& b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

SDL_Color Bytes(const Color& c) {
  auto byte = [](float v) { return static_cast<Uint8>(Clamp01(v) * 255 + 0.5f); };
  return {byte(c.r), byte(c.g), byte(c.b), byte(c.a)};
}

SDL_FPoint Point(Vec2 p) { return {p.x, p.y}; }

// A stretch of the box and the stretch of the picture that fills it.
struct Cut {
  float from, to;
  float pictureFrom, pictureTo;
};

// The picture's middle line is drawn out until the rest fits; a box too short for the picture squeezes its halves.
std::vector<Cut> SliceCuts(float from, float to, float pixels, float unit) {
  float half = std::min((to - from) / 2, (pixels - 1) / 2 * unit);
  float line = 0.5f / pixels;
  std::vector<Cut> cuts{{from, from + half, 0, 0.5f - line}, {to - half, to, 0.5f + line, 1}};
  if (to - from > 2 * half) cuts.insert(cuts.begin() + 1, {from + half, to - half, 0.5f - line, 0.5f + line});
  return cuts;
}

// `length` must be above 0 or the loop wouldn't end; Tiled sees to that. Scroll counts in tiles
// and only its fraction matters, so -0.25 acts like 0.75. From 0 to 2 with length 1 and scroll
// 0.25, the cuts are 0 to 0.75 showing 0.25 to 1, a whole tile, then 1.75 to 2 showing 0 to 0.25.
std::vector<Cut> TileCuts(float from, float to, float length, float scroll) {
  std::vector<Cut> cuts;
  float shift = scroll - std::floor(scroll);
  for (float start = from - shift * length; start < to; start += length) {
    Cut cut{std::max(start, from), std::min(start + length, to), 0, 0};
    cut.pictureFrom = (cut.from - start) / length;
    cut.pictureTo = (cut.to - start) / length;
    if (cut.to > cut.from) cuts.push_back(cut);
  }
  return cuts;
}
}  // namespace

// The result applies `inner` first, then this one. The axes take only the turn and scale, while
// the origin takes the shift as well.
Affine Affine::operator*(const Affine& inner) const {
  return {x * inner.x.x + y * inner.x.y, x * inner.y.x + y * inner.y.y, (*this)(inner.origin)};
}

// The upright box that encloses the transformed one: a square with half size 0.5 turned by 45
// degrees gets a half size of about 0.707.
Bounds Affine::operator()(const Bounds& box) const {
  return {(*this)(box.center),
          {std::abs(x.x) * box.half.x + std::abs(y.x) * box.half.y,
           std::abs(x.y) * box.half.x + std::abs(y.y) * box.half.y}};
}

Affine Affine::Pose(Vec2 position, float degrees, Vec2 scale) {
  Vec2 right = FromAngle(degrees);
  // The second axis is the first turned a quarter to the left: at 90 degrees they are (0, 1) and
  // (-1, 0).
  return {right * scale.x, Vec2(-right.y, right.x) * scale.y, position};
}

Affine Affine::Of(const Object* object) {
  Object::Pose pose = object->DrawnPose();
  return {pose.right * pose.scale.x, Vec2(-pose.right.y, pose.right.x) * pose.scale.y, pose.position};
}

Painter Painter::At(const Affine& inner) const {
  Painter changed = *this;
  changed.m_place = m_place * inner;
  return changed;
}

Painter Painter::Tinted(const Color& color) const {
  Painter changed = *this;
  changed.m_tint = m_tint * color;
  return changed;
}

Painter Painter::Clipped(const Bounds& box) const {
  // The clip is kept upright in the target's space, so a turned box clips by the upright box
  // around it.
  Bounds clip = m_place(box);
  if (m_clip) {
    Vec2 min{std::max(clip.Min().x, m_clip->Min().x), std::max(clip.Min().y, m_clip->Min().y)};
    Vec2 max{std::min(clip.Max().x, m_clip->Max().x), std::min(clip.Max().y, m_clip->Max().y)};
    // Clips that don't meet give an empty box, not an inverted one: 0 to 2 with 5 to 6 becomes 5
    // to 5.
    clip = Bounds::Between(min, {std::max(min.x, max.x), std::max(min.y, max.y)});
  }
  Painter changed = *this;
  changed.m_clip = clip;
  return changed;
}

Painter Painter::InGrey(bool grey) const {
  Painter changed = *this;
  changed.m_grey = grey;
  return changed;
}

Painter Painter::Flashed(const Color& flat, float amount) const {
  Painter changed = *this;
  changed.m_flat = flat;
  changed.m_flash = Clamp01(amount);
  return changed;
}

// Forgets the moves made by At but keeps tint, clip, grey and flash.
Painter Painter::InWorld() const {
  Painter changed = *this;
  changed.m_place = m_world;
  return changed;
}

bool Painter::Sees(const Bounds& box) const {
  Bounds there = m_place(box);
  return m_target->Covers(there) && (!m_clip || there.Overlaps(*m_clip));
}

// The picture itself, then its silhouette in the flat colour as far as it flashes.
template <class Emit>
void Painter::InShades(const Texture& texture, const Color& color, Emit emit) const {
  Color tinted = m_tint * color;
  if (tinted.a <= 0) return;
  if (m_flash < 1) emit(texture.On(m_grey ? Shade::Grey : Shade::Full), tinted);
  if (m_flash > 0) emit(texture.On(Shade::White), m_flat.WithAlpha(m_flat.a * tinted.a * m_flash));
}

// Moves the given corners in place, so they can't be sent a second time.
void Painter::Send(const std::shared_ptr<Sheet>& sheet, std::span<SDL_Vertex> corners,
                   std::span<const int> indices) const {
  for (SDL_Vertex& corner : corners) corner.position = Point(m_place({corner.position.x, corner.position.y}));
  // An empty list counts as clear too and goes no further.
  bool clear = std::ranges::all_of(corners, [](const SDL_Vertex& corner) { return corner.color.a == 0; });
  if (clear || !m_target->Covers(Around(corners))) return;
  m_target->Triangles(sheet, corners, indices, m_clip ? &*m_clip : nullptr);
}

// The texture must not be null; the public callers check it. World y runs upwards and picture y
// downwards, so the upper corners take the part's minimum y.
void Painter::Quad(const Texture* texture, const Bounds& box, const Bounds& part, const Color& color) const {
  if (!Sees(box)) return;
  Vec2 min = box.Min(), max = box.Max(), pictureMin = part.Min(), pictureMax = part.Max();
  InShades(*texture, color, [&](const SheetPart& on, const Color& tint) {
    Vec2 sheet = on.sheet->Size();
    auto onSheet = [&](float x, float y) {
      return SDL_FPoint{(on.x + x * texture->Width()) / sheet.x, (on.y + y * texture->Height()) / sheet.y};
    };
    SDL_Color c = Bytes(tint);
    SDL_Vertex corners[] = {{{min.x, max.y}, c, onSheet(pictureMin.x, pictureMin.y)},
                            {{max.x, max.y}, c, onSheet(pictureMax.x, pictureMin.y)},
                            {{max.x, min.y}, c, onSheet(pictureMax.x, pictureMax.y)},
                            {{min.x, min.y}, c, onSheet(pictureMin.x, pictureMax.y)}};
    Send(on.sheet, corners, kQuad);
  });
}

void Painter::Fill(const Bounds& box, const Color& color) const {
  Vec2 min = box.Min(), max = box.Max();
  Corner corners[] = {{{min.x, max.y}, {}, color}, {max, {}, color}, {{max.x, min.y}, {}, color}, {min, {}, color}};
  // Without a texture, Mesh mixes the flash into the colour instead of adding a silhouette.
  Mesh(nullptr, corners, kQuad);
}

void Painter::Picture(const Texture* texture, const Bounds& box, const Color& color) const {
  if (texture) Quad(texture, box, {{0.5f, 0.5f}, {0.5f, 0.5f}}, color);
}

void Painter::Part(const Texture* texture, const Bounds& box, const Bounds& part, const Color& color) const {
  if (texture) Quad(texture, box, part, color);
}

void Painter::Sliced(const Texture* texture, const Bounds& box, float unit, const Color& color) const {
  if (!texture) return;
  Vec2 min = box.Min(), max = box.Max(), size = texture->Size();
  for (const Cut& column : SliceCuts(min.x, max.x, size.x, unit))
    for (const Cut& row : SliceCuts(-max.y, -min.y, size.y, unit))
      Quad(texture, Bounds::Between({column.from, -row.to}, {column.to, -row.from}),
           Bounds::Between({column.pictureFrom, row.pictureFrom}, {column.pictureTo, row.pictureTo}), color);
}

void Painter::Tiled(const Texture* texture, const Bounds& box, float unit, Vec2 scroll, const Color& color) const {
  if (!texture) return;
  Vec2 min = box.Min(), max = box.Max(), tile = texture->Size() * unit;
  // A tile without extent would keep TileCuts from advancing.
  if (tile.x <= 0 || tile.y <= 0) return;
  auto rows = TileCuts(min.y, max.y, tile.y, scroll.y);
  for (const Cut& column : TileCuts(min.x, max.x, tile.x, scroll.x))
    for (const Cut& row : rows)
      Quad(texture, Bounds::Between({column.from, row.from}, {column.to, row.to}),
           Bounds::Between({column.pictureFrom, 1 - row.pictureTo}, {column.pictureTo, 1 - row.pictureFrom}), color);
}

void Painter::Mesh(const Texture* texture, std::span<const Corner> corners, std::span<const int> indices) const {
  // Kept between calls to spare allocations. The next Mesh of any painter overwrites it, so two
  // threads can't be in here at once.
  static std::vector<SDL_Vertex> moved;
  moved.resize(corners.size());
  if (!texture) {
    for (std::size_t i = 0; i < corners.size(); ++i) {
      Color color = m_tint * corners[i].color;
      moved[i] = {Point(corners[i].position), Bytes(Lerp(color, m_flat.WithAlpha(color.a), m_flash)), {}};
    }
    return Send(nullptr, moved, indices);
  }
  InShades(*texture, {}, [&](const SheetPart& on, const Color& tint) {
    Vec2 sheet = on.sheet->Size(), start(static_cast<float>(on.x), static_cast<float>(on.y));
    for (std::size_t i = 0; i < corners.size(); ++i)
      moved[i] = {Point(corners[i].position), Bytes(tint * corners[i].color),
                  Point((start + corners[i].picture * texture->Size()) * Vec2(1 / sheet.x, 1 / sheet.y))};
    Send(on.sheet, moved, indices);
  });
}

// A sharp letter stands on whole pixels, drawn as it was made.
void Painter::Letter(const Glyph& glyph, Vec2 pen, float unit, bool sharp, const Color& color) const {
  // The glyph's offset runs downwards and the painter's y upwards, hence the changed signs here
  // and in `down`.
  Vec2 start = m_place(pen + Vec2(glyph.offset.x, -glyph.offset.y) * unit);
  Vec2 right = m_place.x * (glyph.size.x * unit), down = m_place.y * (-glyph.size.y * unit);
  if (sharp) {
    start = {std::round(start.x), std::round(start.y)};
    // One pixel of the glyph then covers exactly one pixel of the target.
    right = {glyph.size.x, 0};
    down = {0, glyph.size.y};
  }
  Vec2 sheet = glyph.part.sheet->Size();
  float u0 = static_cast<float>(glyph.part.x) / sheet.x, u1 = u0 + glyph.size.x / sheet.x;
  float v0 = static_cast<float>(glyph.part.y) / sheet.y, v1 = v0 + glyph.size.y / sheet.y;
  Color tinted = m_tint * color;
  // Glyphs are white, so mixing the flash into the tint does in one pass what pictures need a
  // silhouette for.
  SDL_Color c = Bytes(Lerp(tinted, m_flat.WithAlpha(tinted.a), m_flash));
  SDL_Vertex corners[] = {{Point(start), c, {u0, v0}},
                          {Point(start + right), c, {u1, v0}},
                          {Point(start + right + down), c, {u1, v1}},
                          {Point(start + down), c, {u0, v1}}};
  // The corners are already in place; Send would transform them again.
  m_target->Triangles(glyph.part.sheet, corners, kQuad, m_clip ? &*m_clip : nullptr);
}

void Painter::Again(const Recording& recording) const {
  for (const Recording::Piece& piece : recording.pieces) {
    // A copy, because Send moves corners in place and the recording may be drawn again in later
    // frames. This painter's place, tint and clip apply to it, but not its grey or flash.
    auto corners = piece.corners;
    for (SDL_Vertex& corner : corners) {
      const SDL_Color& c = corner.color;
      corner.color = Bytes(m_tint * Color{c.r / 255.0f, c.g / 255.0f, c.b / 255.0f, c.a / 255.0f});
    }
    Send(piece.sheet, corners, piece.indices);
  }
}
