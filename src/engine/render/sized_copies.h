#pragma once
// Parts of a sheet as large as they were last seen on the screen. Without a graphics card, scaling costs much more than
// copying. A size seen once is only noted, so that what keeps changing its size is never kept.
#include <SDL2/SDL_render.h>

#include <memory>
#include <vector>

class SizedCopies {
 public:
  struct Look {
    SDL_Rect part;  // of the sheet
    int width, height;
    bool mirrored, upsideDown;
    bool operator==(const Look& other) const;
  };

  struct Copy {
    Look look;
    int lastFrame;
    std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> pixels{nullptr, SDL_FreeSurface};
    bool opaque = false;
  };

  const Copy* Find(SDL_Texture* sheet, const Look& look);  // none: scale it yourself this time

 private:
  std::vector<Copy> m_copies;
};
