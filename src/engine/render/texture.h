#pragma once
// A picture in memory. It reaches the renderer when it is first drawn, so loading needs no renderer and no main thread.
#include <array>
#include <memory>
#include <string>

#include "engine/base/math.h"

struct SDL_Surface;
struct SDL_Texture;

enum class Shade { Full, Grey, White };  // White is the silhouette, to be tinted

// Small pictures share sheets, which lets many of them be drawn in one go.
struct SheetPart {
  std::shared_ptr<SDL_Texture> sheet;
  int x = 0, y = 0;
  Vec2 sheetSize;
};

class Texture {
 public:
  // Logs and gives none when the file is missing or damaged.
  static std::shared_ptr<const Texture> FromFile(const std::string& file);
  explicit Texture(SDL_Surface* pixels);  // takes the surface over
  ~Texture();

  int Width() const;
  int Height() const;
  Vec2 Size() const { return Vec2(static_cast<float>(Width()), static_cast<float>(Height())); }
  const SheetPart& On(Shade shade) const;  // uploaded with the first call

 private:
  SDL_Surface* m_pixels;
  mutable std::array<SheetPart, 3> m_parts;
};
