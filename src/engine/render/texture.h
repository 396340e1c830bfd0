#pragma once
// A picture in memory. It reaches the renderer when it is first drawn, so loading needs no renderer and no main thread.
#include <array>
#include <memory>
#include <string>

#include "engine/base/math.h"

struct SDL_Surface;
class Sheet;

enum class Shade { Full, Grey, White };  // White is the silhouette, to be tinted

struct SheetPart {
  std::shared_ptr<Sheet> sheet;
  int x = 0, y = 0;
};

constexpr float kPixelsPerUnit = 100;  // of pictures in the level; on a canvas a pixel is a unit

class Texture {
 public:
  static std::shared_ptr<const Texture> FromFile(const std::string& file);  // throws what is wrong with it
  explicit Texture(SDL_Surface* pixels);                                    // takes the surface over

  int Width() const;
  int Height() const;
  Vec2 Size() const { return Vec2(static_cast<float>(Width()), static_cast<float>(Height())); }
  const SheetPart& On(Shade shade) const;  // uploaded with the first call

 private:
  std::shared_ptr<SDL_Surface> m_pixels;  // with a border of one pixel
  mutable std::array<SheetPart, 3> m_parts;
};
