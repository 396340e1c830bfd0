#include "engine/render/sheet.h"

#include <algorithm>

#include "engine/render/window.h"

namespace {
constexpr int kLargestShared = 512;
int SheetSide() { return Window::Memory() ? kLargestShared : 2048; }  // sharing gains nothing without a graphics card

// One pixel more on every side repeats the border, so that scaling never mixes in a neighbour on the sheet.
void CopyWithBorder(SDL_Surface* from, SDL_Surface* to) {
  SDL_SetSurfaceBlendMode(from, SDL_BLENDMODE_NONE);
  for (int dx : {0, 2, 1})
    for (int dy : {0, 2, 1}) {
      SDL_Rect place{dx, dy, from->w, from->h};
      SDL_BlitSurface(from, nullptr, to, &place);
    }
}
}  // namespace

Sheet::Sheet(int width, int height)
    : m_texture(SDL_CreateTexture(Window::Renderer(), SDL_PIXELFORMAT_ARGB8888,
                                  Window::Memory() ? SDL_TEXTUREACCESS_STREAMING : SDL_TEXTUREACCESS_STATIC, width,
                                  height)),
      m_generation(Window::Generation()),
      m_width(width),
      m_height(height) {
  SDL_SetTextureBlendMode(m_texture, SDL_BLENDMODE_BLEND);
}

Sheet::~Sheet() {
  if (Alive()) SDL_DestroyTexture(m_texture);
}

bool Sheet::Alive() const { return m_generation == Window::Generation(); }

bool Sheet::FindPlace(int width, int height, int& x, int& y) {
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

SheetPart PlaceOnSheet(SDL_Surface* pixels) {
  static std::weak_ptr<Sheet> open;
  int width = pixels->w + 2, height = pixels->h + 2, x = 0, y = 0;
  std::shared_ptr<Sheet> sheet;
  if (std::max(width, height) > kLargestShared) {
    sheet = std::make_shared<Sheet>(width, height);
  } else {
    sheet = open.lock();
    if (!sheet || !sheet->Alive() || !sheet->FindPlace(width, height, x, y)) {
      open = sheet = std::make_shared<Sheet>(SheetSide(), SheetSide());
      sheet->FindPlace(width, height, x, y);
    }
  }
  SDL_Surface* bordered = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
  CopyWithBorder(pixels, bordered);
  SDL_Rect place{x, y, width, height};
  SDL_UpdateTexture(sheet->Get(), &place, bordered->pixels, bordered->pitch);
  SDL_FreeSurface(bordered);
  return {sheet, x + 1, y + 1};
}
