/*
 * Draws a grid of pictures from rows of text, where each character picks a tile by the first
 * character of its sign and characters without a tile stay empty.
 */
#include <map>

#include "engine/render/draw.h"
#include "engine/render/shapes.h"
#include "engine/scene/registry.h"

COMPONENT(TileLayer, Look) { FIELDS(tileSize, rows, tiles); }

Bounds TileLayer::WorldBounds() const {
  std::size_t widest = 0;
  for (const std::string& row : rows) widest = std::max(widest, row.size());
  Vec2 size = Vec2(static_cast<float>(widest), static_cast<float>(rows.size())) * tileSize;
  return Affine::Of(object)(Bounds::Between({0, -size.y}, {size.x, 0}));
}

void TileLayer::Draw(const Painter& painter) {
  std::map<char, const Texture*> pictures;
  for (const Tile& tile : tiles)
    if (!tile.sign.empty()) pictures[tile.sign[0]] = tile.image.Get();
  Vec2 half(tileSize / 2, tileSize / 2);
  for (std::size_t y = 0; y < rows.size(); ++y)
    for (std::size_t x = 0; x < rows[y].size(); ++x) {
      auto found = pictures.find(rows[y][x]);
      // Rows run downwards from the object, so y is negative. With tileSize 2, column 3 of row 1
      // has its corner at (6, -2) and its centre at (7, -3).
      Vec2 corner = Vec2(static_cast<float>(x), -static_cast<float>(y)) * tileSize;
      if (found != pictures.end()) painter.Picture(found->second, {corner + Vec2(half.x, -half.y), half});
    }
}
