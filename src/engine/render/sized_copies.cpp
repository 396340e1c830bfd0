/*
 * Keeps pictures already scaled to the size they are drawn at, so that drawing can copy rows
 * instead of sampling them. Find counts the frames in which a look is wanted and, once it has
 * lasted, lets Grow fill its copy from the top, a limited number of pixels per frame. Each
 * finished row also records how opaque its stretches are, which CoverAt reads.
 */
#include "engine/render/sized_copies.h"

#include <algorithm>
#include <span>

#include "engine/app/time.h"

namespace {
constexpr int kFramesKept = 20;         // a moving view makes a picture now one pixel wider, now not
constexpr int kFramesSeen = 5;          // before a copy pays: one that grows or shrinks is never worth it
constexpr int kPixelsAtOnce = 100'000;  // copied in a frame
constexpr int kLargestSide = 4096;
constexpr int kStretch = 32;  // pixels that share a cover

int Stretches(int width) { return (width + kStretch - 1) / kStretch; }

SizedCopies::Cover CoverOf(std::span<const Pixel> pixels) {
  Pixel all = ~Pixel{0}, any = 0;
  for (Pixel pixel : pixels) {
    all &= pixel;
    any |= pixel;
  }
  // The top byte of `all` is 255 only if every pixel is opaque, and that of `any` is 0 only if
  // every one is clear.
  return all >> 24 == 255 ? SizedCopies::Cover::Full : any >> 24 ? SizedCopies::Cover::Part : SizedCopies::Cover::None;
}

// The places in the sheet, from the one in the middle of pixel `first` on.
Growing Along(int start, int length, int pixels, bool backwards, int first) {
  float step = static_cast<float>(length) / static_cast<float>(pixels);
  float way = step * (static_cast<float>(first) + 0.5f);
  // From 10 on, 8 pixels drawn as 4 give a step of 2 and a first place of 10 + 1 - 0.5 = 10.5, or
  // 16.5 backwards. The last half is there because whole numbers mean pixel centres.
  float at = static_cast<float>(start) + (backwards ? static_cast<float>(length) - way : way) - 0.5f;
  return Growing::From(at, backwards ? -step : step);
}
}  // namespace

bool SizedCopies::Look::operator==(const Look& other) const {
  return SDL_RectEquals(&part, &other.part) && width == other.width && height == other.height &&
         mirrored == other.mirrored && upsideDown == other.upsideDown;
}

void SizedCopies::Look::Row(Pixel* row, int count, const PixelView& sheet, int x, int y) const {
  Growing down = Along(part.y, part.h, height, upsideDown, y);
  if (!OneColumn()) return SampleRow(row, count, sheet, Along(part.x, part.w, width, mirrored, x), {down.start, 0});
  // Writes just the first pixel, whatever the count.
  SampleRow(row, 1, sheet, Growing::Even(part.x), {down.start, 0});
}

std::pair<SizedCopies::Cover, int> SizedCopies::Copy::CoverAt(int x, int y) const {
  // Covers exist only for rows that are done, so y must be below `rows`.
  const Cover* row = &covers[static_cast<std::size_t>(y) * Stretches(look.width)];
  int at = x / kStretch, end = at + 1;
  while (end < Stretches(look.width) && row[end] == row[at]) ++end;
  // The end of the equal stretches, not past the width: with a width of 70 and the last two alike,
  // x = 40 gives 70, not 96.
  return {row[at], std::min(end * kStretch, look.width)};
}

const SizedCopies::Copy* SizedCopies::Find(const PixelView& sheet, const Look& look) {
  if (look.OneColumn() || std::max(look.width, look.height) > kLargestSide) return nullptr;
  int frame = Time::FrameCount();
  auto found = std::ranges::find(m_copies, look, &Copy::look);
  if (found == m_copies.end()) {
    std::erase_if(m_copies, [frame](const Copy& copy) { return frame - copy.lastFrame > kFramesKept; });
    m_copies.push_back({look, frame});
    return nullptr;
  }
  // Counts a frame once, however often the look is drawn in it.
  if (std::exchange(found->lastFrame, frame) != frame) ++found->frames;
  if (found->frames < kFramesSeen) return nullptr;
  if (found->rows < look.height) Grow(*found, sheet);
  // May be unfinished: only the first `rows` rows hold pixels.
  return &*found;
}

void SizedCopies::Grow(Copy& copy, const PixelView& sheet) {
  // One budget for all pictures together, filled up at the first call in a new frame.
  static int frame = 0, left = 0;
  if (std::exchange(frame, copy.lastFrame) != copy.lastFrame) left = kPixelsAtOnce;
  const Look& look = copy.look;
  if (!copy.pixels)
    copy.pixels = std::make_unique_for_overwrite<Pixel[]>(static_cast<std::size_t>(look.width) * look.height);
  // The last row may overdraw the budget: a width of 3000 gets 34 rows, not 33, so even a wide
  // copy moves on.
  for (; left > 0 && copy.rows < look.height; ++copy.rows, left -= look.width) {
    Pixel* row = &copy.pixels[static_cast<std::size_t>(copy.rows) * look.width];
    look.Row(row, look.width, sheet, 0, copy.rows);
    for (int x = 0; x < look.width; x += kStretch)
      copy.covers.push_back(CoverOf({row + x, row + std::min(x + kStretch, look.width)}));
  }
}
