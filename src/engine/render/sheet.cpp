/*
 * Puts pictures where the renderer can use them: as textures on shared sheets, or as plain pixels
 * when the window draws in memory. PlaceOnSheet expects a picture that went through WithBorder and
 * returns the place just inside its border. The pictures alone keep a shared sheet alive.
 */
#include "engine/render/sheet.h"

#include <algorithm>

#include "engine/render/window.h"

namespace {
constexpr int kLargestShared = 512, kSheetSide = 2048;

std::shared_ptr<SDL_Surface> Blank(int width, int height) {
  return {SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888), SDL_FreeSurface};
}
}  // namespace

std::shared_ptr<SDL_Surface> WithBorder(SDL_Surface* pixels) {
  auto bordered = Blank(pixels->w + 2, pixels->h + 2);
  SDL_Rect inner{1, 1, pixels->w, pixels->h};
  // Copies alpha as it is instead of blending it into the blank surface.
  SDL_SetSurfaceBlendMode(pixels, SDL_BLENDMODE_NONE);
  SDL_BlitSurface(pixels, nullptr, bordered.get(), &inner);
  PixelView view = PixelView::Of(bordered.get());
  for (int y = 1; y <= pixels->h; ++y) {
    Pixel* row = view.Row(y);
    row[0] = row[1];
    row[pixels->w + 1] = row[pixels->w];
  }
  // Has to follow the loop: the rows copied here already have their side pixels, which fills the
  // corners too.
  std::copy_n(view.Row(1), view.width, view.Row(0));
  std::copy_n(view.Row(pixels->h), view.width, view.Row(pixels->h + 1));
  return bordered;
}

Sheet::Sheet(int width, int height, std::shared_ptr<SDL_Surface> pixels)
    : m_pixels(std::move(pixels)), m_generation(Window::Generation()), m_width(width), m_height(height) {
  if (Window::Memory()) return;
  m_texture = SDL_CreateTexture(Window::Renderer(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
  SDL_SetTextureBlendMode(m_texture, SDL_BLENDMODE_BLEND);
  if (m_pixels) Put(m_pixels.get(), 0, 0);
  // The texture has its own copy now. In memory the pixels stay, as they are what gets drawn.
  m_pixels = nullptr;
}

Sheet::~Sheet() {
  // A renderer takes its textures along when it is destroyed, so one from an earlier generation
  // mustn't be destroyed again.
  if (m_texture && Alive()) SDL_DestroyTexture(m_texture);
}

bool Sheet::Alive() const { return m_generation == Window::Generation(); }

bool Sheet::FindPlace(int width, int height, int& x, int& y) {
  // Fills rows from left to right, each as high as its highest picture. At 1900 of 2048, a width
  // of 200 starts a new row.
  if (m_x + width > m_width) {
    m_y += m_rowHeight;
    m_x = m_rowHeight = 0;
  }
  if (m_y + height > m_height) return false;
  x = m_x;
  y = m_y;
  m_x += width;
  m_rowHeight = std::max(m_rowHeight, height);
  return true;
}

void Sheet::Put(SDL_Surface* pixels, int x, int y) {
  SDL_Rect place{x, y, pixels->w, pixels->h};
  SDL_UpdateTexture(m_texture, &place, pixels->pixels, pixels->pitch);
}

SheetPart PlaceOnSheet(const std::shared_ptr<SDL_Surface>& withBorder) {
  static std::weak_ptr<Sheet> open;
  int width = withBorder->w, height = withBorder->h, x = 0, y = 0;
  if (Window::Memory() || std::max(width, height) > kLargestShared)
    return {std::make_shared<Sheet>(width, height, withBorder), 1, 1};
  std::shared_ptr<Sheet> sheet = open.lock();
  if (!sheet || !sheet->Alive() || !sheet->FindPlace(width, height, x, y)) {
    open = sheet = std::make_shared<Sheet>(kSheetSide, kSheetSide);
    // Fits on the empty sheet, as neither side is over 512 here.
    sheet->FindPlace(width, height, x, y);
  }
  sheet->Put(withBorder.get(), x, y);
  return {sheet, x + 1, y + 1};
}
