#pragma once
// Pictures as the renderer has them. Small ones share a sheet, so that many can be drawn in one go;
// a sheet is freed with the last picture on it.
#include <SDL2/SDL_render.h>

#include <memory>

#include "engine/render/sized_copies.h"
#include "engine/render/texture.h"

class Sheet {
 public:
  Sheet(int width, int height);
  ~Sheet();
  bool Alive() const;  // its renderer still stands
  SDL_Texture* Get() const { return m_texture; }
  Vec2 Size() const { return Vec2(static_cast<float>(m_width), static_cast<float>(m_height)); }
  bool FindPlace(int width, int height, int& x, int& y);  // false when it's full

  SizedCopies copies;  // used without a graphics card

 private:
  SDL_Texture* m_texture;
  int m_generation;
  int m_width, m_height;
  int m_x = 0, m_y = 0, m_rowHeight = 0;  // where the next one goes
};

SheetPart PlaceOnSheet(SDL_Surface* pixels);  // ARGB8888
