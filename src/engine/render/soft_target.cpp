#include "engine/render/soft_target.h"

#include <array>
#include <cmath>
#include <cstring>
#include <tuple>

#include "engine/render/window.h"

namespace {
using Pixel = std::uint32_t;  // ARGB

struct Pixels2D {
  Pixel* data;
  int pitch;  // in pixels
  int width, height;
  Pixel* Row(int y) const { return data + static_cast<std::ptrdiff_t>(y) * pitch; }
};

// Works on two channels at once; `t` is 0..256.
constexpr Pixel kPair = 0x00ff00ff;
Pixel Mix(Pixel a, Pixel b, unsigned t) {
  Pixel low = (((a & kPair) * (256 - t) + (b & kPair) * t) >> 8) & kPair;
  Pixel high = ((a >> 8 & kPair) * (256 - t) + (b >> 8 & kPair) * t) & ~kPair;
  return low | high;
}

Pixel Multiply(Pixel a, const SDL_Color& c) {
  auto part = [&](int shift, unsigned by) { return ((a >> shift & 255) * (by + (by >> 7)) >> 8) << shift; };
  return part(24, c.a) | part(16, c.r) | part(8, c.g) | part(0, c.b);
}

void Blend(Pixel& under, Pixel over) {
  unsigned alpha = over >> 24;
  if (alpha) under = Mix(under, over | 0xff000000, alpha + (alpha >> 7));
}

// A value that changes evenly over the triangle.
struct Plane {
  float atOrigin, perX, perY;
  float At(float x, float y) const { return atOrigin + perX * x + perY * y; }
};

class Triangle {
 public:
  Triangle(const SDL_Vertex& a, const SDL_Vertex& b, const SDL_Vertex& c) : m_corners{a, b, c} {
    std::sort(m_corners.begin(), m_corners.end(),
              [](const SDL_Vertex& p, const SDL_Vertex& q) { return p.position.y < q.position.y; });
    Vec2 ab = Position(1) - Position(0), ac = Position(2) - Position(0);
    m_area = Cross(ab, ac);
  }

  bool Empty() const { return std::abs(m_area) < 0.01f; }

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
      int two = First(middle < Position(1).y ? EdgeAt(0, 1, middle) : EdgeAt(1, 2, middle));
      int from = std::max(clip.x, std::min(one, two)), to = std::min(clip.x + clip.w, std::max(one, two));
      if (from < to) row(y, from, to);
    }
  }

 private:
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

// Between its four nearest pixels. Places are in 1/65536 of a pixel.
Pixel Sample(const Pixels2D& picture, int u, int v) {
  int x = std::clamp(u >> 16, 0, picture.width - 2), y = std::clamp(v >> 16, 0, picture.height - 2);
  const Pixel* at = picture.Row(y) + x;
  const Pixel* below = at + picture.pitch;
  unsigned right = u >> 8 & 255, down = v >> 8 & 255;
  return Mix(Mix(at[0], at[1], right), Mix(below[0], below[1], right), down);
}

void FillTriangle(const Pixels2D& screen, const SDL_Rect& clip, const Pixels2D* picture, const SDL_Vertex& a,
                  const SDL_Vertex& b, const SDL_Vertex& c) {
  Triangle triangle(a, b, c);
  if (triangle.Empty()) return;
  Plane u{}, v{};
  if (picture) {
    u = triangle.Over([&](const SDL_Vertex& p) { return p.tex_coord.x * static_cast<float>(picture->width) - 0.5f; });
    v = triangle.Over([&](const SDL_Vertex& p) { return p.tex_coord.y * static_cast<float>(picture->height) - 0.5f; });
  }
  Plane red = triangle.Over([](const SDL_Vertex& p) { return static_cast<float>(p.color.r); });
  Plane green = triangle.Over([](const SDL_Vertex& p) { return static_cast<float>(p.color.g); });
  Plane blue = triangle.Over([](const SDL_Vertex& p) { return static_cast<float>(p.color.b); });
  Plane alpha = triangle.Over([](const SDL_Vertex& p) { return static_cast<float>(p.color.a); });
  bool plain = SameColor(a, b) && SameColor(a, c);
  bool white = plain && (a.color.r & a.color.g & a.color.b & a.color.a) == 255;

  auto fixed = [](float value) { return static_cast<int>(value * 65536); };
  triangle.EachRow(clip, [&](int y, int from, int to) {
    float x = static_cast<float>(from) + 0.5f, middle = static_cast<float>(y) + 0.5f;
    int placeU = fixed(u.At(x, middle)), placeV = fixed(v.At(x, middle));
    int stepU = fixed(u.perX), stepV = fixed(v.perX);
    Pixel* pixel = screen.Row(y) + from;
    for (int i = from; i < to; ++i, ++pixel, placeU += stepU, placeV += stepV) {
      Pixel over = picture ? Sample(*picture, placeU, placeV) : ~Pixel{0};
      if (!white) {
        float at = static_cast<float>(i) + 0.5f;
        auto byte = [&](const Plane& plane) {
          return static_cast<Uint8>(std::clamp(plane.At(at, middle), 0.f, 255.f));
        };
        over = Multiply(over, plain ? a.color : SDL_Color{byte(red), byte(green), byte(blue), byte(alpha)});
      }
      Blend(*pixel, over);
    }
  });
}

// An upright box in one colour that shows an upright part of the picture.
bool IsCopy(std::span<const SDL_Vertex> c, std::span<const int> indices) {
  auto near = [](float a, float b) { return std::abs(a - b) < 0.02f; };
  auto across = [&](int i, int j) {
    return near(c[i].position.y, c[j].position.y) && c[i].tex_coord.y == c[j].tex_coord.y;
  };
  auto down = [&](int i, int j) {
    return near(c[i].position.x, c[j].position.x) && c[i].tex_coord.x == c[j].tex_coord.x;
  };
  return c.size() == 4 && indices.size() == 6 && across(0, 1) && down(1, 2) && across(2, 3) && down(3, 0) &&
         SameColor(c[0], c[1]) && SameColor(c[0], c[2]) && SameColor(c[0], c[3]);
}

// A thin line of pixels that fills a wide place looks the same wherever it is cut, but SDL rounds it away.
void CutStretched(SDL_Rect& place, const SDL_Rect& part, const SDL_Rect& cut) {
  SDL_Rect seen;
  if (!SDL_IntersectRect(&place, &cut, &seen)) return;
  if (part.w <= 2) std::tie(place.x, place.w) = std::pair(seen.x, seen.w);
  if (part.h <= 2) std::tie(place.y, place.h) = std::pair(seen.y, seen.h);
}

void PutDown(const SizedCopies::Copy& copy, SDL_Rect place, const SDL_Rect& cut, const SDL_Color& c) {
  SDL_RenderFlush(Window::Renderer());
  SDL_Surface* picture = copy.pixels.get();
  SDL_SetSurfaceBlendMode(picture, copy.opaque && c.a == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
  SDL_SetSurfaceColorMod(picture, c.r, c.g, c.b);
  SDL_SetSurfaceAlphaMod(picture, c.a);
  SDL_SetClipRect(Window::Memory(), &cut);
  SDL_BlitSurface(picture, nullptr, Window::Memory(), &place);
}
}  // namespace

void SoftTarget::Triangles(const std::shared_ptr<Sheet>& sheet, std::span<const SDL_Vertex> corners,
                           std::span<const int> indices, const Bounds* clip) {
  if (IsCopy(corners, indices)) return CopyUpright(sheet.get(), corners, clip);

  SDL_RenderFlush(Window::Renderer());
  const SDL_Surface& memory = *Window::Memory();
  Pixels2D screen{static_cast<Pixel*>(memory.pixels), memory.pitch / 4, memory.w, memory.h}, picture{};
  SDL_Rect whole{0, 0, screen.width, screen.height}, cut = clip ? Pixels(*clip) : whole;
  if (!SDL_IntersectRect(&cut, &whole, &cut)) return;
  if (sheet) {
    void* pixels = nullptr;
    if (SDL_LockTexture(sheet->Get(), nullptr, &pixels, &picture.pitch) != 0) return;
    Vec2 size = sheet->Size();
    picture = {static_cast<Pixel*>(pixels), picture.pitch / 4, static_cast<int>(size.x), static_cast<int>(size.y)};
  }
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
    FillTriangle(screen, cut, sheet ? &picture : nullptr, corners[indices[i]], corners[indices[i + 1]],
                 corners[indices[i + 2]]);
  if (sheet) SDL_UnlockTexture(sheet->Get());
}

void SoftTarget::CopyUpright(Sheet* sheet, std::span<const SDL_Vertex> corners, const Bounds* clip) {
  SDL_Renderer* renderer = Window::Renderer();
  SDL_Rect cut = clip ? Pixels(*clip) : SDL_Rect{0, 0, Window::Memory()->w, Window::Memory()->h};
  SDL_RenderSetClipRect(renderer, clip ? &cut : nullptr);
  const SDL_Color& c = corners[0].color;
  SDL_Rect place = Pixels(Around(corners));
  if (place.w <= 0 || place.h <= 0) return;  // SDL would draw a line
  if (!sheet) {
    SDL_SetRenderDrawBlendMode(renderer, c.a == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_SetRenderDrawColor(renderer, c.r, c.g, c.b, c.a);
    SDL_RenderFillRect(renderer, &place);
    return;
  }
  Vec2 ends[] = {Vec2(corners[0].tex_coord.x, corners[0].tex_coord.y) * sheet->Size(),
                 Vec2(corners[2].tex_coord.x, corners[2].tex_coord.y) * sheet->Size()};
  SDL_Rect part = Pixels(Bounds::Around(ends));
  part.w = std::max(part.w, 1);
  part.h = std::max(part.h, 1);
  CutStretched(place, part, cut);
  bool mirrored = (corners[2].position.x < corners[0].position.x) != (ends[1].x < ends[0].x);
  bool upsideDown = (corners[2].position.y < corners[0].position.y) != (ends[1].y < ends[0].y);
  if (const auto* copy = sheet->copies.Find(sheet->Get(), {part, place.w, place.h, mirrored, upsideDown}))
    return PutDown(*copy, place, cut, c);
  int flip = (mirrored ? SDL_FLIP_HORIZONTAL : 0) | (upsideDown ? SDL_FLIP_VERTICAL : 0);
  SDL_SetTextureColorMod(sheet->Get(), c.r, c.g, c.b);
  SDL_SetTextureAlphaMod(sheet->Get(), c.a);
  SDL_RenderCopyEx(renderer, sheet->Get(), &part, &place, 0, nullptr, static_cast<SDL_RendererFlip>(flip));
}
