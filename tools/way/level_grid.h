#pragma once
// The level in cells, for the length of the way from anywhere to a goal around walls. Gravity is left out, and
// going through solid things is only dear: a door may open yet.
#include <vector>

#include "engine/engine.h"

class LevelGrid {
 public:
  LevelGrid();  // of the level as it stands

  class Distances {
   public:
    float From(Vec2 place) const;

   private:
    friend class LevelGrid;
    const LevelGrid* m_grid = nullptr;
    std::vector<float> m_cells;
  };
  Distances To(Vec2 goal) const;
  float Bottom() const { return m_bounds.Min().y; }

 private:
  int CellAt(Vec2 place) const;

  Bounds m_bounds;
  int m_width = 0, m_height = 0;
  std::vector<char> m_solid;
};
