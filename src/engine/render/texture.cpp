#include "engine/render/texture.h"

#include <SDL2/SDL_image.h>

#include <fmt/format.h>

#include "engine/data/catalogue.h"
#include "engine/render/sheet.h"

namespace {
std::uint32_t& Pixel(SDL_Surface* s, int x, int y) {
  return reinterpret_cast<std::uint32_t*>(static_cast<char*>(s->pixels) + y * s->pitch)[x];
}

template <class Change>
void EachPixel(SDL_Surface* s, Change change) {
  for (int y = 0; y < s->h; ++y)
    for (int x = 0; x < s->w; ++x) change(Pixel(s, x, y), x, y);
}

constexpr std::uint32_t kAlpha = 0xff000000;

// Clear pixels take the colour of a neighbour; scaling would mix their black into the outlines otherwise.
void BleedColors(SDL_Surface* s) {
  static constexpr int kAround[][2] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, -1}, {1, -1}, {-1, 1}, {1, 1}};
  EachPixel(s, [s](std::uint32_t& pixel, int x, int y) {
    if (pixel & kAlpha) return;
    for (auto [dx, dy] : kAround) {
      if (x + dx < 0 || y + dy < 0 || x + dx >= s->w || y + dy >= s->h) continue;
      std::uint32_t other = Pixel(s, x + dx, y + dy);
      if (!(other & kAlpha)) continue;
      pixel = other & ~kAlpha;
      return;
    }
  });
}

std::uint32_t Greyed(std::uint32_t c) {
  std::uint32_t grey = ((c >> 16 & 255) * 77 + (c >> 8 & 255) * 151 + (c & 255) * 28) >> 8;
  return (c & kAlpha) | grey * 0x010101;
}

[[maybe_unused]] const bool kLoads = AddLoader(Texture::FromFile);
}  // namespace

std::shared_ptr<const Texture> Texture::FromFile(const std::string& file) {
  const std::string bytes = ReadAssetFile(file).value_or("");
  SDL_Surface* read = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
  SDL_Surface* pixels = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
  SDL_FreeSurface(read);
  if (!pixels) throw std::runtime_error(fmt::format("the picture can't be read: {}", SDL_GetError()));
  return std::make_shared<Texture>(pixels);
}

Texture::Texture(SDL_Surface* pixels) : m_pixels(pixels) { BleedColors(pixels); }
Texture::~Texture() { SDL_FreeSurface(m_pixels); }
int Texture::Width() const { return m_pixels->w; }
int Texture::Height() const { return m_pixels->h; }

const SheetPart& Texture::On(Shade shade) const {
  SheetPart& part = m_parts[static_cast<int>(shade)];
  if (part.sheet && part.sheet->Alive()) return part;
  if (shade == Shade::Full) return part = PlaceOnSheet(m_pixels);
  SDL_Surface* changed = SDL_DuplicateSurface(m_pixels);
  EachPixel(changed, [shade](std::uint32_t& pixel, int, int) {
    pixel = shade == Shade::Grey ? Greyed(pixel) : pixel | ~kAlpha;
  });
  part = PlaceOnSheet(changed);
  SDL_FreeSurface(changed);
  return part;
}
