/*
 * Draws triangles and upright boxes straight into the window's memory picture, row by row.
 * Triangles cuts the clip to the screen, sends the boxes that Box can handle there and fills the
 * rest triangle by triangle. Box takes rows from a kept, already scaled copy where there is one
 * and scales them itself otherwise. For a triangle, colours and picture coordinates become planes,
 * so each row needs just a start and a step per value. Pixels belong to a shape by their centres.
 */
#include "engine/render/soft_target.h"

#include <array>
#include <cmath>
#include <cstring>

#include "engine/render/pixels.h"
#include "engine/render/window.h"

namespace {
// A value that changes evenly over the triangle.
struct Plane {
  float atOrigin, perX, perY;
  // The halves move the start to the centre of the pixel; from there the value changes by perX
  // with each pixel to the right.
  Growing In(int x, int y) const {
    float start = atOrigin + perX * (static_cast<float>(x) + 0.5f) + perY * (static_cast<float>(y) + 0.5f);
    return Growing::From(start, perX);
  }
};

class Triangle {
 public:
  Triangle(const SDL_Vertex& a, const SDL_Vertex& b, const SDL_Vertex& c) : m_corners{a, b, c} {
    // EachRow relies on this order from top to bottom: the edge from 0 to 2 then spans the full
    // height, and the other two edges share it.
    std::sort(m_corners.begin(), m_corners.end(),
              [](const SDL_Vertex& p, const SDL_Vertex& q) { return p.position.y < q.position.y; });
    Vec2 ab = Position(1) - Position(0), ac = Position(2) - Position(0);
    m_area = Cross(ab, ac);
  }

  bool Empty() const { return std::abs(m_area) < 0.01f; }

  // Finds the slopes from the changes along two edges. Corners (0,0), (10,0), (0,10) with the
  // values 0, 10, 0 have the area term 100, so perX is 10 * 10 / 100 = 1 and perY is 0. It divides
  // by the area, so Empty has to be ruled out first.
  Plane Over(float a, float b, float c) const {
    Vec2 ab = Position(1) - Position(0), ac = Position(2) - Position(0);
    float perX = ((b - a) * ac.y - (c - a) * ab.y) / m_area, perY = ((c - a) * ab.x - (b - a) * ac.x) / m_area;
    return {a - perX * Position(0).x - perY * Position(0).y, perX, perY};
  }
  template <class Read>
  Plane Over(Read read) const {
    return Over(read(m_corners[0]), read(m_corners[1]), read(m_corners[2]));
  }

  // Calls row(y, from, to) for the pixels whose centres lie inside; neighbours share no pixel and leave none out.
  template <class Row>
  void EachRow(const SDL_Rect& clip, Row row) const {
    int top = std::max(clip.y, First(Position(0).y)), bottom = std::min(clip.y + clip.h, First(Position(2).y));
    for (int y = top; y < bottom; ++y) {
      float middle = static_cast<float>(y) + 0.5f;
      int one = First(EdgeAt(0, 2, middle));
      // Above the middle corner the row ends at edge 0-1, below it at 1-2. No row centre falls
      // within a level edge, so EdgeAt isn't asked for one and doesn't divide by zero.
      int two = First(middle < Position(1).y ? EdgeAt(0, 1, middle) : EdgeAt(1, 2, middle));
      int from = std::max(clip.x, std::min(one, two)), to = std::min(clip.x + clip.w, std::max(one, two));
      if (from < to) row(y, from, to);
    }
  }

 private:
  // The first pixel whose centre is at or past the edge: 2.5 gives 2, 2.6 gives 3. Both ends of a
  // run use it and the end itself is left out, so a shared edge gives each pixel to one side. The
  // clamp keeps far-off values within the range of an int.
  static int First(float edge) { return static_cast<int>(std::ceil(std::clamp(edge, -1e6f, 1e6f) - 0.5f)); }
  Vec2 Position(int i) const { return {m_corners[i].position.x, m_corners[i].position.y}; }
  float EdgeAt(int from, int to, float y) const {
    Vec2 a = Position(from), b = Position(to);
    return a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y);
  }

  std::array<SDL_Vertex, 3> m_corners;
  float m_area;
};

bool SameColor(const SDL_Vertex& a, const SDL_Vertex& b) {
  return std::memcmp(&a.color, &b.color, sizeof a.color) == 0;
}

bool White(const SDL_Color& c) { return (c.r & c.g & c.b & c.a) == 255; }

void FillTriangle(const PixelView& screen, const SDL_Rect& clip, const PixelView* picture, const SDL_Vertex& a,
                  const SDL_Vertex& b, const SDL_Vertex& c) {
  Triangle triangle(a, b, c);
  if (triangle.Empty()) return;
  Plane u{}, v{};
  if (picture) {
    // Less a half, because the centre of the picture's first pixel lies at 0.5 and has to come out
    // as 0.
    u = triangle.Over([&](const SDL_Vertex& p) { return p.tex_coord.x * static_cast<float>(picture->width) - 0.5f; });
    v = triangle.Over([&](const SDL_Vertex& p) { return p.tex_coord.y * static_cast<float>(picture->height) - 0.5f; });
  }
  bool white = picture && White(a.color) && SameColor(a, b) && SameColor(a, c);  // stays as it is
  auto shade = [&](Uint8 SDL_Color::*part) {
    if (white) return Plane{};
    return triangle.Over([&](const SDL_Vertex& p) { return static_cast<float>(p.color.*part); });
  };
  Plane red = shade(&SDL_Color::r), green = shade(&SDL_Color::g), blue = shade(&SDL_Color::b),
        alpha = shade(&SDL_Color::a);
  triangle.EachRow(clip, [&](int y, int x, int end) {
    Pixel* under = screen.Row(y) + x;
    auto color = [&] { return RowColor{red.In(x, y), green.In(x, y), blue.In(x, y), alpha.In(x, y)}; };
    if (!picture) return BlendColors(under, end - x, color());
    Pixel* row = RowBuffer(end - x);
    SampleRow(row, end - x, *picture, u.In(x, y), v.In(x, y));
    if (!white) ColorRow(row, end - x, color());
    BlendRow(under, row, end - x);
  });
}

// An upright box that shows an upright part of the picture.
bool IsBox(std::span<const SDL_Vertex> c, std::span<const int> indices) {
  // Positions may be off by a little rounding, while picture coordinates have to match exactly.
  // The indices are only counted, so six of them are taken to be the two halves of the box.
  auto near = [](float a, float b) { return std::abs(a - b) < 0.02f; };
  auto across = [&](int i, int j) {
    return near(c[i].position.y, c[j].position.y) && c[i].tex_coord.y == c[j].tex_coord.y;
  };
  auto down = [&](int i, int j) {
    return near(c[i].position.x, c[j].position.x) && c[i].tex_coord.x == c[j].tex_coord.x;
  };
  return c.size() == 4 && indices.size() == 6 && across(0, 1) && down(1, 2) && across(2, 3) && down(3, 0);
}

bool OneColor(std::span<const SDL_Vertex> corners) {
  return std::ranges::all_of(corners, [&](const SDL_Vertex& corner) { return SameColor(corner, corners[0]); });
}

// Each corner has its colour, from the top left.
void FillShadedBox(const PixelView& screen, const SDL_Rect& place, const SDL_Rect& seen,
                   std::span<const SDL_Vertex> c) {
  for (int y = seen.y; y < seen.y + seen.h; ++y) {
    float down = (static_cast<float>(y - place.y) + 0.5f) / static_cast<float>(place.h);
    auto across = [&](Uint8 SDL_Color::*part) {
      auto at = [&](int i) { return static_cast<float>(c[i].color.*part); };
      if (at(0) == at(1) && at(0) == at(2) && at(0) == at(3)) return Growing::Even(c[0].color.*part);
      // Blends down the left and right sides first, then across. In a box 4 rows high the first
      // row has down = 0.125, an eighth of the way from corner 0 to 3 and from 1 to 2.
      float left = Lerp(at(0), at(3), down), step = (Lerp(at(1), at(2), down) - left) / static_cast<float>(place.w);
      return Growing::From(left + step * (static_cast<float>(seen.x - place.x) + 0.5f), step);
    };
    BlendColors(screen.Row(y) + seen.x, seen.w,
                {across(&SDL_Color::r), across(&SDL_Color::g), across(&SDL_Color::b), across(&SDL_Color::a)});
  }
}

void Tint(Pixel* row, int count, const SDL_Color& c) {
  if (!White(c)) ColorRow(row, count, {Growing::Even(c.r), Growing::Even(c.g), Growing::Even(c.b), Growing::Even(c.a)});
}

// Part of a row, from that place in the copy on.
void DrawCopied(Pixel* under, int count, const SizedCopies::Copy& copy, int x, int y, const SDL_Color& color) {
  using Cover = SizedCopies::Cover;
  const Pixel* over = copy.Row(y);
  for (int end = x + count; x < end;) {
    auto [cover, next] = copy.CoverAt(x, y);
    int length = std::min(next, end) - x;
    if (cover == Cover::Full && White(color)) {
      std::copy_n(over + x, length, under);
    } else if (cover != Cover::None && White(color)) {
      BlendRow(under, over + x, length);
    } else if (cover != Cover::None) {
      // The copy is used again in later frames, so the tint goes onto a duplicate in the row
      // buffer. copy_n returns the end of what it wrote, hence the step back by length.
      Pixel* row = std::copy_n(over + x, length, RowBuffer(length)) - length;
      Tint(row, length, color);
      BlendRow(under, row, length);
    }
    under += length;
    x += length;
  }
}
}  // namespace

void SoftTarget::Triangles(const std::shared_ptr<Sheet>& sheet, std::span<const SDL_Vertex> corners,
                           std::span<const int> indices, const Bounds* clip) {
  // The renderer may still hold back commands, such as the frame's background. They must reach the
  // memory before pixels are written past the renderer, or they would later cover them.
  SDL_RenderFlush(Window::Renderer());
  PixelView screen = PixelView::Of(Window::Memory());
  SDL_Rect whole{0, 0, screen.width, screen.height}, cut = clip ? Pixels(*clip) : whole;
  if (!SDL_IntersectRect(&cut, &whole, &cut)) return;
  if (IsBox(corners, indices)) {
    // FillShadedBox takes corner 0 for the top left, so a flipped box with several colours goes
    // through the triangles. With one colour the flip doesn't matter there, and with a sheet Box
    // works it out itself.
    bool fromTopLeft = corners[0].position.x < corners[2].position.x && corners[0].position.y < corners[2].position.y;
    if (OneColor(corners) || (!sheet && fromTopLeft)) return Box(sheet.get(), corners, cut);
  }
  PixelView picture;
  if (sheet) picture = sheet->Pixels();
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
    FillTriangle(screen, cut, sheet ? &picture : nullptr, corners[indices[i]], corners[indices[i + 1]],
                 corners[indices[i + 2]]);
}

void SoftTarget::Box(Sheet* sheet, std::span<const SDL_Vertex> corners, const SDL_Rect& cut) {
  PixelView screen = PixelView::Of(Window::Memory());
  SDL_Rect place = Pixels(Around(corners)), seen;
  if (!SDL_IntersectRect(&place, &cut, &seen)) return;
  if (!sheet) return FillShadedBox(screen, place, seen, corners);

  Vec2 ends[] = {Vec2(corners[0].tex_coord.x, corners[0].tex_coord.y) * sheet->Size(),
                 Vec2(corners[2].tex_coord.x, corners[2].tex_coord.y) * sheet->Size()};
  SDL_Rect part = Pixels(Bounds::Around(ends));
  // A part that holds no pixel centre comes out empty, as from 3.2 to 3.4, where both ends round
  // to 3. One pixel is still needed to draw from.
  part.w = std::max(part.w, 1);
  part.h = std::max(part.h, 1);
  // Flipped on the screen and in the picture as well cancels out, so only a difference between the
  // two counts.
  bool mirrored = (corners[2].position.x < corners[0].position.x) != (ends[1].x < ends[0].x);
  bool upsideDown = (corners[2].position.y < corners[0].position.y) != (ends[1].y < ends[0].y);
  SizedCopies::Look look{part, place.w, place.h, mirrored, upsideDown};
  PixelView picture = sheet->Pixels();
  const auto* copy = sheet->copies.Find(picture, look);
  for (int y = seen.y; y < seen.y + seen.h; ++y) {
    Pixel* under = screen.Row(y) + seen.x;
    int x = seen.x - place.x, inPicture = y - place.y;
    // A copy gains its rows over several frames, so within one box some rows may come from it
    // while the others are still scaled here.
    if (copy && copy->Row(inPicture)) {
      DrawCopied(under, seen.w, *copy, x, inPicture, corners[0].color);
      continue;
    }
    Pixel* row = RowBuffer(seen.w);
    int count = look.OneColumn() ? 1 : seen.w;
    look.Row(row, count, picture, x, inPicture);
    Tint(row, count, corners[0].color);
    look.OneColumn() ? BlendColor(under, *row, seen.w) : BlendRow(under, row, seen.w);
  }
}
