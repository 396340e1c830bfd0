#pragma once
// Draws into memory where there is no graphics card, row by row. The library's own drawing is much slower.
#include "engine/render/target.h"

class SoftTarget final : public ScreenTarget {
 public:
  void Triangles(const std::shared_ptr<Sheet>& sheet, std::span<const SDL_Vertex> corners, std::span<const int> indices,
                 const Bounds* clip) override;
  void Flush() override {}

 private:
  void Box(Sheet* sheet, std::span<const SDL_Vertex> corners, const SDL_Rect& cut);
};
