#pragma once
// A band along points, with a picture that repeats along it. Its top lies to the left of the way.
#include <span>
#include <vector>

#include "engine/render/draw.h"

struct RibbonPoint {
  Vec2 place;
  float width;
  Color color;
};

struct MeshPiece {
  Bounds box;
  std::vector<Corner> corners;
  std::vector<int> indices;
};

struct RibbonStyle {
  const Texture* picture = nullptr;  // none: one colour with soft borders
  bool closed = false;
  float scroll = 0;  // in pictures
};

std::vector<MeshPiece> MakeRibbon(std::span<const RibbonPoint> points, const RibbonStyle& style);
void DrawPieces(const Painter& painter, const Texture* picture, std::span<const MeshPiece> pieces);
const Texture* SoftStroke();  // the picture of ribbons without one
