#include "engine/render/sized_copies.h"

#include <SDL2/SDL_render.h>

#include <algorithm>
#include <cstdint>
#include <span>

#include "engine/app/time.h"

namespace {
constexpr int kFramesKept = 20;  // a moving view makes a picture now one pixel wider, now not
constexpr int kLargestSide = 4096;

std::span<std::uint32_t> Row(SDL_Surface* surface, int y) {
  auto* bytes = static_cast<std::uint8_t*>(surface->pixels) + static_cast<std::ptrdiff_t>(y) * surface->pitch;
  return {reinterpret_cast<std::uint32_t*>(bytes), static_cast<std::size_t>(surface->w)};
}

void Mirror(SDL_Surface* surface) {
  for (int y = 0; y < surface->h; ++y) std::ranges::reverse(Row(surface, y));
}

void TurnOver(SDL_Surface* surface) {
  for (int y = 0; y < surface->h / 2; ++y) std::ranges::swap_ranges(Row(surface, y), Row(surface, surface->h - 1 - y));
}

bool Opaque(SDL_Surface* surface) {
  for (int y = 0; y < surface->h; ++y)
    if (!std::ranges::all_of(Row(surface, y), [](std::uint32_t pixel) { return pixel >> 24 == 255; })) return false;
  return true;
}

void Fill(SizedCopies::Copy& copy, SDL_Texture* sheet) {
  const SizedCopies::Look& look = copy.look;
  SDL_Surface* whole = nullptr;
  if (SDL_LockTextureToSurface(sheet, nullptr, &whole) != 0) return;
  copy.pixels.reset(SDL_CreateRGBSurfaceWithFormat(0, look.width, look.height, 32, SDL_PIXELFORMAT_ARGB8888));
  SDL_Surface* pixels = copy.pixels.get();
  if (!pixels || SDL_SoftStretchLinear(whole, &look.part, pixels, nullptr) != 0) copy.pixels.reset();
  SDL_UnlockTexture(sheet);
  if (!copy.pixels) return;
  if (look.mirrored) Mirror(pixels);
  if (look.upsideDown) TurnOver(pixels);
  copy.opaque = Opaque(pixels);
}
}  // namespace

bool SizedCopies::Look::operator==(const Look& other) const {
  return SDL_RectEquals(&part, &other.part) && width == other.width && height == other.height &&
         mirrored == other.mirrored && upsideDown == other.upsideDown;
}

const SizedCopies::Copy* SizedCopies::Find(SDL_Texture* sheet, const Look& look) {
  if (std::max(look.width, look.height) > kLargestSide) return nullptr;
  int frame = Time::FrameCount();
  auto found = std::ranges::find(m_copies, look, &Copy::look);
  if (found == m_copies.end()) {
    std::erase_if(m_copies, [frame](const Copy& copy) { return frame - copy.lastFrame > kFramesKept; });
    m_copies.push_back({look, frame});
    return nullptr;
  }
  found->lastFrame = frame;
  if (!found->pixels) Fill(*found, sheet);
  return found->pixels ? &*found : nullptr;
}
