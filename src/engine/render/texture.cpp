/*
 * Turns picture files into surfaces with a border and places them on sheets when they are first
 * drawn. The constructor fills clear pixels with nearby colours once; On then makes the grey or
 * white variant from that result and remembers its place.
 */
#include "engine/render/texture.h"

#include <SDL2/SDL_image.h>

#include <fmt/format.h>

#include "engine/data/catalogue.h"
#include "engine/render/sheet.h"

namespace {
constexpr Pixel kAlpha = 0xff000000;

// Clear pixels take the colour of a neighbour; scaling would mix their black into the outlines otherwise.
void BleedColors(const PixelView& picture) {
  // Column x is kept at x + 1. The spare entries at both ends stay 0, so the first and last column
  // need no check for their neighbours.
  std::vector<Pixel> shown(picture.width + 2);  // by column: whether there is anything in this row or beside it
  for (int y = 0; y < picture.height; ++y) {
    Pixel* row = picture.Row(y);
    const Pixel* rows[] = {row, picture.Row(std::max(y - 1, 0)), picture.Row(std::min(y + 1, picture.height - 1))};
    for (int x = 0; x < picture.width; ++x) shown[x + 1] = (rows[0][x] | rows[1][x] | rows[2][x]) & kAlpha;
    for (int x = 0; x < picture.width; ++x) {
      // A filled pixel gets its colour without alpha. It stays clear and so doesn't pass the
      // colour on to pixels further away.
      if (row[x] & kAlpha || !(shown[x] | shown[x + 1] | shown[x + 2])) continue;
      for (int column : {x, std::max(x - 1, 0), std::min(x + 1, picture.width - 1)})
        for (const Pixel* other : rows)
          if (other[column] & kAlpha) row[x] = other[column] & ~kAlpha;
    }
  }
}

Pixel Greyed(Pixel c) {
  // The weights add up to 256, so white stays 255; pure red becomes 255 * 77 >> 8 = 76.
  Pixel grey = ((c >> 16 & 255) * 77 + (c >> 8 & 255) * 151 + (c & 255) * 28) >> 8;
  return (c & kAlpha) | grey * 0x010101;
}

[[maybe_unused]] const bool kLoads = AddLoader(Texture::FromFile);
}  // namespace

std::shared_ptr<const Texture> Texture::FromFile(const std::string& file) {
  const std::string bytes = ReadAssetFile(file).value_or("");
  SDL_Surface* pixels = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
  if (!pixels) throw std::runtime_error(fmt::format("the picture can't be read: {}", SDL_GetError()));
  return std::make_shared<Texture>(pixels);
}

Texture::Texture(SDL_Surface* pixels) : m_pixels(WithBorder(pixels)) {
  SDL_FreeSurface(pixels);
  BleedColors(PixelView::Of(m_pixels.get()));
}
int Texture::Width() const { return m_pixels->w - 2; }
int Texture::Height() const { return m_pixels->h - 2; }

const SheetPart& Texture::On(Shade shade) const {
  SheetPart& part = m_parts[static_cast<int>(shade)];
  // A place is only good while its sheet is alive; after that the picture is uploaded again.
  if (part.sheet && part.sheet->Alive()) return part;
  if (shade == Shade::Full) return part = PlaceOnSheet(m_pixels);
  // Changes a duplicate, since the other shades are still made from m_pixels.
  std::shared_ptr<SDL_Surface> changed(SDL_DuplicateSurface(m_pixels.get()), SDL_FreeSurface);
  PixelView view = PixelView::Of(changed.get());
  for (Pixel& pixel : std::span(view.data, static_cast<std::size_t>(view.pitch) * view.height))
    pixel = shade == Shade::Grey ? Greyed(pixel) : pixel | ~kAlpha;
  return part = PlaceOnSheet(changed);
}
