#pragma once
// Draws into memory where there is no graphics card. Upright pictures are copied by SDL, which is quick at that.
// Its triangles are slow and take the nearest pixel, so turned pictures and meshes are filled here.
#include "engine/render/target.h"

class SoftTarget final : public ScreenTarget {
 public:
  void Triangles(const std::shared_ptr<Sheet>& sheet, std::span<const SDL_Vertex> corners, std::span<const int> indices,
                 const Bounds* clip) override;
  void Flush() override {}

 private:
  void CopyUpright(Sheet* sheet, std::span<const SDL_Vertex> corners, const Bounds* clip);
};
