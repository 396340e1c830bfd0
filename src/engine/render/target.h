#pragma once
// Where painters' triangles go: straight to the screen, or into a recording that is drawn later and again.
#include <SDL2/SDL_render.h>

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/render/draw.h"
#include "engine/render/sheet.h"

class DrawTarget {
 public:
  virtual ~DrawTarget() = default;
  // Corners are in the target's own space; four of them are a quad from the top left, clockwise.
  // `sheet` may be none, `clip` too.
  virtual void Triangles(const std::shared_ptr<Sheet>& sheet, std::span<const SDL_Vertex> corners,
                         std::span<const int> indices, const Bounds* clip) = 0;
  virtual bool Covers(const Bounds& box) const { return true; }  // any of it
};

class ScreenTarget : public DrawTarget {
 public:
  static std::unique_ptr<ScreenTarget> Make();  // the right one for the window's renderer
  virtual void Flush() = 0;                     // nothing is held back after this
  bool Covers(const Bounds& box) const override;
};

Bounds Around(std::span<const SDL_Vertex> corners);
SDL_Rect Pixels(const Bounds& box);

// Keeps what was drawn, in the space of the painter that it was given to; see Painter::Again.
class Recording final : public DrawTarget {
 public:
  void Triangles(const std::shared_ptr<Sheet>& sheet, std::span<const SDL_Vertex> corners, std::span<const int> indices,
                 const Bounds* clip) override;

  struct Piece {
    std::shared_ptr<Sheet> sheet;
    std::vector<SDL_Vertex> corners;
    std::vector<int> indices;
  };
  std::vector<Piece> pieces;
};
