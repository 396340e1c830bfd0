/*
 * Works on rows of 32-bit pixels with alpha in the top byte, then red, green and blue. SampleRow
 * reads a row out of a picture, ColorRow multiplies it by a colour that may change along the row,
 * and BlendRow lays it over the target; BlendColor and BlendColors lay down colour without a
 * picture. Positions and colour steps are fixed-point numbers with 16 fractional bits.
 */
#include "engine/render/pixels.h"

#include <algorithm>
#include <vector>

#ifdef __x86_64__  // made thrice; the processor's abilities choose when the game starts
#define FOR_ROWS __attribute__((target_clones("arch=x86-64-v4", "avx2", "default")))
#else
#define FOR_ROWS
#endif

namespace {
// Two channels at once; `t` is 0..256.
constexpr Pixel kPair = 0x00ff00ff;
// The mask leaves eight free bits above each channel, room for a product with `t`. Negative
// differences wrap and come out right under the mask. 100 and 200 with t 128 give 150, and t 256
// gives exactly `b`.
inline Pixel Mix(Pixel a, Pixel b, Pixel t) {
  Pixel low = a & kPair, high = a >> 8 & kPair;
  low += ((b & kPair) - low) * t >> 8;
  high += ((b >> 8 & kPair) - high) * t >> 8;
  return (low & kPair) | (high & kPair) << 8;
}

inline Pixel Blend(Pixel under, Pixel over) {
  Pixel alpha = over >> 24;
  // Stretches alpha from 0..255 to 0..256, so 255 covers completely and 0 changes nothing. `over`
  // is made opaque first, so blending never lowers the target's alpha.
  return Mix(under, over | 0xff000000, alpha + (alpha >> 7));
}

inline Pixel Part(Growing color, int i) { return std::clamp((color.start + i * color.step) >> 16, 0, 255); }

inline Pixel Times(Pixel pixel, int shift, Pixel color) {
  // The same stretch: a colour of 255 leaves the channel as it is.
  return ((pixel >> shift & 255) * (color + (color >> 7)) >> 8) << shift;
}
}  // namespace

PixelView PixelView::Of(const SDL_Surface* surface) {
  // The pitch is counted in pixels here, not bytes, which takes a surface of four bytes per pixel.
  return {static_cast<Pixel*>(surface->pixels), surface->pitch / 4, surface->w, surface->h};
}

// One buffer shared by its callers; a later call for a longer row may move it and end earlier
// pointers.
Pixel* RowBuffer(int count) {
  static std::vector<Pixel> row;
  if (row.size() < static_cast<std::size_t>(count)) row.resize(count);
  return row.data();
}

FOR_ROWS static void MixRows(Pixel* __restrict row, int count, const Pixel* a, const Pixel* b, Pixel t) {
  for (int i = 0; i < count; ++i) row[i] = Mix(a[i], b[i], t);
}

// Reads one pixel past each position and doesn't clamp, so SampleRow has to check the range first.
FOR_ROWS static void SampleLine(Pixel* __restrict row, int count, const Pixel* __restrict line, Growing u) {
  for (int i = 0; i < count; ++i) {
    int x = u.start + i * u.step, at = x >> 16;
    row[i] = Mix(line[at], line[at + 1], x >> 8 & 255);
  }
}

FOR_ROWS static void SampleSlanted(Pixel* __restrict row, int count, const PixelView& picture, Growing u, Growing v) {
  const Pixel* __restrict pixels = picture.data;
  int pitch = picture.pitch, right = picture.width - 2, bottom = picture.height - 2;
  for (int i = 0; i < count; ++i) {
    int x = u.start + i * u.step, y = v.start + i * v.step;
    // Stops one short of the last row and column, so the right and lower neighbours exist. The
    // picture must be at least 2 by 2.
    int at = std::clamp(y >> 16, 0, bottom) * pitch + std::clamp(x >> 16, 0, right);
    Pixel across = x >> 8 & 255, down = y >> 8 & 255;
    row[i] =
        Mix(Mix(pixels[at], pixels[at + 1], across), Mix(pixels[at + pitch], pixels[at + pitch + 1], across), down);
  }
}

// An upright row is quicker in two steps: one line from two, then along it.
void SampleRow(Pixel* row, int count, const PixelView& picture, Growing u, Growing v) {
  static std::vector<Pixel> line;
  int end = u.start + (count - 1) * u.step;
  // `last` includes the right neighbour that the final sample mixes in.
  int first = std::min(u.start, end) >> 16, last = (std::max(u.start, end) >> 16) + 1;
  if (v.step != 0 || first < 0 || last >= picture.width) return SampleSlanted(row, count, picture, u, v);
  if (line.size() < static_cast<std::size_t>(picture.width)) line.resize(picture.width);
  const Pixel* above = picture.Row(std::clamp(v.start >> 16, 0, picture.height - 2)) + first;
  MixRows(line.data(), last - first + 1, above, above + picture.pitch, v.start >> 8 & 255);
  // The mixed line begins at `first`, so the start moves back by as much: 5.25 becomes 0.25.
  SampleLine(row, count, line.data(), {u.start - (first << 16), u.step});
}

FOR_ROWS void ColorRow(Pixel* row, int count, const RowColor& color) {
  auto [red, green, blue, alpha] = color;
  for (int i = 0; i < count; ++i)
    row[i] = Times(row[i], 24, Part(alpha, i)) | Times(row[i], 16, Part(red, i)) | Times(row[i], 8, Part(green, i)) |
             Times(row[i], 0, Part(blue, i));
}

FOR_ROWS void BlendRow(Pixel* under, const Pixel* over, int count) {
  for (int i = 0; i < count; ++i) under[i] = Blend(under[i], over[i]);
}

// `color` must come with an empty top byte, because the alpha is put there with an or.
FOR_ROWS static void BlendShade(Pixel* under, int count, Pixel color, Growing alpha) {
  for (int i = 0; i < count; ++i) under[i] = Blend(under[i], color | Part(alpha, i) << 24);
}

void BlendColor(Pixel* under, Pixel color, int count) {
  // An opaque colour needs no look at what lies beneath; Blend would give the same pixels.
  if (color >> 24 == 255)
    std::fill_n(under, count, color);
  else
    BlendShade(under, count, color & 0xffffff, Growing::Even(static_cast<int>(color >> 24)));
}

FOR_ROWS static void BlendAllColors(Pixel* under, int count, const RowColor& color) {
  auto [red, green, blue, alpha] = color;
  for (int i = 0; i < count; ++i)
    under[i] = Blend(under[i], Part(alpha, i) << 24 | Part(red, i) << 16 | Part(green, i) << 8 | Part(blue, i));
}

void BlendColors(Pixel* under, int count, const RowColor& color) {
  auto [red, green, blue, alpha] = color;
  // When only alpha changes along the row, the colour is packed once and the cheaper loop does the
  // rest.
  if (red.step || green.step || blue.step) return BlendAllColors(under, count, color);
  BlendShade(under, count, Part(red, 0) << 16 | Part(green, 0) << 8 | Part(blue, 0), alpha);
}
