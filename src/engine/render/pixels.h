#pragma once
// Rows of pixels, for drawing without a graphics card. The processor works on many of them at once where it can.
#include <SDL2/SDL_surface.h>

#include <cstddef>
#include <cstdint>

using Pixel = std::uint32_t;  // ARGB

struct PixelView {
  Pixel* data = nullptr;
  int pitch = 0;  // in pixels
  int width = 0, height = 0;

  static PixelView Of(const SDL_Surface* surface);
  Pixel* Row(int y) const { return data + static_cast<std::ptrdiff_t>(y) * pitch; }
};

// A value at a row's first pixel and how it grows from one to the next, in 1/65536.
struct Growing {
  int start, step;
  static Growing From(float start, float step) {
    return {static_cast<int>(start * 65536), static_cast<int>(step * 65536)};
  }
  static Growing Even(int value) { return {value << 16, 0}; }
};

struct RowColor {
  Growing red, green, blue, alpha;
};

Pixel* RowBuffer(int count);  // the same every time

void SampleRow(Pixel* row, int count, const PixelView& picture, Growing u, Growing v);  // between the nearest pixels
void ColorRow(Pixel* row, int count, const RowColor& color);                            // multiplies
void BlendRow(Pixel* under, const Pixel* over, int count);
void BlendColor(Pixel* under, Pixel color, int count);
void BlendColors(Pixel* under, int count, const RowColor& color);
