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
    void Row(Pixel* row, int count, const PixelView& sheet, int x, int y) const;  // scaled, from there on
  };

  struct Copy {
    Look look;
    int lastFrame, frames = 1;
    std::unique_ptr<Pixel[]> pixels{};
    int rows = 0;                // that are there; the others follow frame by frame
    std::vector<bool> covers{};  // by row: hides all that lies below it

    const Pixel* Row(int y) const { return y < rows ? &pixels[static_cast<std::size_t>(y) * look.width] : nullptr; }
  };

  const Copy* Find(const PixelView& sheet, const Look& look);  // none for now, where it wouldn't pay

 private:
  void Grow(Copy& copy, const PixelView& sheet);
  std::vector<Copy> m_copies;
};
