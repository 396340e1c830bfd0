#pragma once
// Parts of a sheet as large as they were last seen on the screen. Without a graphics card, scaling costs much more than
// copying. A size is only noted at first, so that what keeps changing its size is never kept.
#include <memory>
#include <vector>

#include "engine/render/pixels.h"

class SizedCopies {
 public:
  struct Look {
    SDL_Rect part;  // of the sheet
    int width, height;
    bool mirrored, upsideDown;
    bool operator==(const Look& other) const;
    bool OneColumn() const { return part.w == 1; }  // drawn out: a row has one colour, and Row gives only that
    void Row(Pixel* row, int count, const PixelView& sheet, int x, int y) const;  // scaled, from there on
  };

  enum class Cover : std::uint8_t { None, Part, Full };  // how much of what lies below is hidden

  struct Copy {
    Look look;
    int lastFrame, frames = 1;
    std::unique_ptr<Pixel[]> pixels{};
    int rows = 0;                 // that are there; the others follow frame by frame
    std::vector<Cover> covers{};  // row by row, for every few pixels

    const Pixel* Row(int y) const { return y < rows ? &pixels[static_cast<std::size_t>(y) * look.width] : nullptr; }
    // The cover at a place in a row, and where it ends or changes.
    std::pair<Cover, int> CoverAt(int x, int y) const;
  };

  const Copy* Find(const PixelView& sheet, const Look& look);  // none for now, where it wouldn't pay

 private:
  void Grow(Copy& copy, const PixelView& sheet);
  std::vector<Copy> m_copies;
};
