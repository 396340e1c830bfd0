#pragma once
// Pictures as the renderer has them. Small ones share a sheet, so that many can be drawn in one go;
// a sheet is freed with the last picture on it. Without a graphics card, each picture is its own sheet.
#include <SDL2/SDL_render.h>

#include <memory>

#include "engine/render/sized_copies.h"
#include "engine/render/texture.h"

class Sheet {
 public:
  Sheet(int width, int height, std::shared_ptr<SDL_Surface> pixels = nullptr);
  ~Sheet();
  bool Alive() const;                                                 // its renderer still stands
  SDL_Texture* Get() const { return m_texture; }                      // on the graphics card
  PixelView Pixels() const { return PixelView::Of(m_pixels.get()); }  // without one
  Vec2 Size() const { return Vec2(static_cast<float>(m_width), static_cast<float>(m_height)); }
  bool FindPlace(int width, int height, int& x, int& y);  // false when it's full
  void Put(SDL_Surface* pixels, int x, int y);            // on the graphics card

  SizedCopies copies;  // used without a graphics card

 private:
  std::shared_ptr<SDL_Surface> m_pixels;
  SDL_Texture* m_texture = nullptr;
  int m_generation;
  int m_width, m_height;
  int m_x = 0, m_y = 0, m_rowHeight = 0;  // where the next one goes
};

// ARGB8888, and one pixel more on every side that repeats the border, so that scaling never mixes in a neighbour.
std::shared_ptr<SDL_Surface> WithBorder(SDL_Surface* pixels);
SheetPart PlaceOnSheet(const std::shared_ptr<SDL_Surface>& withBorder);
