/*
 * Turns a line of points into meshes, each showing at most one repeat of the picture. MakeRibbon
 * finds the border offsets at both ends of a side, and Part builds a strip split along the middle
 * line. Neighbouring sides compute the same offset for the point they share, so their borders meet
 * at joints.
 */
#include "engine/render/ribbon.h"

#include <SDL2/SDL_surface.h>

namespace {
constexpr float kSharpestJoint = 2;  // how much wider than straight a bend may get

// From the middle line to the band's left border.
Vec2 BorderAt(std::span<const RibbonPoint> points, std::size_t i, bool closed) {
  std::size_t count = points.size();
  bool first = i == 0 && !closed, last = i + 1 == count && !closed;
  Vec2 before = first ? Vec2() : (points[i].place - points[(i + count - 1) % count].place).Normalized();
  Vec2 after = last ? Vec2() : (points[(i + 1) % count].place - points[i].place).Normalized();
  Vec2 along = (before + after).Normalized();
  // Where the line doubles back, the two directions cancel out, so the way onwards decides.
  if (along == Vec2()) along = after;
  Vec2 left{-along.y, along.x};
  float narrowing = Dot(along, before == Vec2() ? after : before);
  // Dividing by the cosine of half the bend keeps the band's width through a joint: a right angle
  // gives 1 / 0.707, about 1.41 times half the width. The lower limit of 0.5 caps this at twice,
  // or a sharp bend would shoot far out.
  return left * (points[i].width / 2 / std::max(narrowing, 1 / kSharpestJoint));
}

// The part of a band between two points, from `start` to `end` of the way. Its middle line has corners of its own,
// else the picture bends where a joint makes one border longer than the other.
MeshPiece Part(const RibbonPoint& a, const RibbonPoint& b, Vec2 borderA, Vec2 borderB, float start, float end,
               float pictureStart, float pictureEnd) {
  Vec2 left = Lerp(a.place, b.place, start), right = Lerp(a.place, b.place, end);
  Vec2 up = Lerp(borderA, borderB, start), upRight = Lerp(borderA, borderB, end);
  Color one = Lerp(a.color, b.color, start), two = Lerp(a.color, b.color, end);
  MeshPiece piece;
  piece.corners = {{left + up, {pictureStart, 0}, one}, {right + upRight, {pictureEnd, 0}, two},
                   {right, {pictureEnd, 0.5f}, two},    {right - upRight, {pictureEnd, 1}, two},
                   {left - up, {pictureStart, 1}, one}, {left, {pictureStart, 0.5f}, one}};
  piece.indices = {0, 1, 2, 0, 2, 5, 5, 2, 3, 5, 3, 4};
  const Vec2 places[] = {left + up, right + upRight, right - upRight, left - up};
  piece.box = Bounds::Around(places);
  return piece;
}
}  // namespace

std::vector<MeshPiece> MakeRibbon(std::span<const RibbonPoint> points, const RibbonStyle& style) {
  std::vector<MeshPiece> pieces;
  if (points.size() < 2) return pieces;
  float pictureLength = style.picture ? style.picture->Size().x / kPixelsPerUnit : 0;
  // Negative scrolls land in range too: -0.25 becomes 0.75.
  float picture = style.scroll - std::floor(style.scroll);  // the place in the picture, 0..1
  std::size_t sides = style.closed ? points.size() : points.size() - 1;
  for (std::size_t i = 0; i < sides; ++i) {
    std::size_t next = (i + 1) % points.size();
    const RibbonPoint &a = points[i], &b = points[next];
    Vec2 borderA = BorderAt(points, i, style.closed), borderB = BorderAt(points, next, style.closed);
    float length = Distance(a.place, b.place);
    // Equal neighbours have no length to divide by below.
    if (length <= 0) continue;
    if (!style.picture) {
      pieces.push_back(Part(a, b, borderA, borderB, 0, 1, 0.5f, 0.5f));
      continue;
    }
    // Cuts at the picture's end and carries the place over to the next side. A length of 4 with a
    // picture of length 2, begun at its middle, gives steps of 1, 2 and 1 and leaves off at 0.5.
    // The tolerances swallow rounding leftovers that would become slivers.
    for (float way = 0; way < length - 1e-4f;) {
      float step = std::min((1 - picture) * pictureLength, length - way);
      float pictureEnd = picture + step / pictureLength;
      pieces.push_back(Part(a, b, borderA, borderB, way / length, (way + step) / length, picture, pictureEnd));
      way += step;
      picture = pictureEnd > 1 - 1e-4f ? 0 : pictureEnd;
    }
  }
  return pieces;
}

void DrawPieces(const Painter& painter, const Texture* picture, std::span<const MeshPiece> pieces) {
  for (const MeshPiece& piece : pieces)
    if (painter.Sees(piece.box)) painter.Mesh(picture, piece.corners, piece.indices);
}

const Texture* SoftStroke() {
  static const Texture stroke = [] {
    constexpr int kWidth = 2, kHeight = 16;
    SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormat(0, kWidth, kHeight, 32, SDL_PIXELFORMAT_ARGB8888);
    // The clear rows at top and bottom are still white, so filtering towards the inner rows
    // changes only the alpha.
    SDL_FillRect(pixels, nullptr, 0x00ffffff);
    SDL_Rect inner{0, 1, kWidth, kHeight - 2};
    SDL_FillRect(pixels, &inner, 0xffffffff);
    return Texture(pixels);
  }();
  return &stroke;
}
