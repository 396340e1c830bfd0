#pragma once
// The level in cells, for the length of the way from anywhere to a goal around walls. It is a guess: rising where the
// ball can't jump to is only dear, as a lift or a spring may help, and so are solid things, as a door may open yet.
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
  enum class Cell : char { Air, HighAir, Ledge, Door, Ground };  // a thing that moves is a door too

  int CellAt(Vec2 place) const;
  void FindHighAir();

  Bounds m_bounds;
  int m_width = 0, m_height = 0;
  std::vector<Cell> m_cells;
};
