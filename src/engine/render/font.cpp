/*
 * Rasterises letters with SDL_ttf and lays out lines of text. Font::Open loads the faces, each in
 * two handles: one keeps a fixed size for measuring, the other is resized for each new glyph.
 * Finished glyphs and pen advances are cached in the shared state. Painter::Text picks a raster
 * size, fetches glyphs through GlyphOf and moves the pen by Advance, the same measure that Width
 * adds up. With no face loaded, glyphs are blank, advances are 0 and line measures fall back to
 * the plain size.
 */
#include "engine/render/font.h"

#include <SDL2/SDL_ttf.h>

#include <map>
#include <tuple>
#include <unordered_map>

#include "engine/base/log.h"
#include "engine/data/text.h"
#include "engine/render/draw.h"
#include "engine/render/window.h"

namespace {
constexpr const char* kFiles[] = {"Quicksand-Bold.ttf", "DejaVuSans-Bold.ttf"};  // the first that knows a character
constexpr int kMeasured = 200;  // the size at which advances are taken; they grow in proportion
constexpr std::size_t kMostGlyphs = 4000;

struct Face {
  TTF_Font* measured = nullptr;
  TTF_Font* drawn = nullptr;  // its size changes with every new glyph
};

struct State {
  std::vector<Face> faces;
  std::map<std::tuple<char32_t, int, int>, Glyph> glyphs;
  // The window generation for which the cached glyphs were made.
  int generation = 0;
  // The key holds the character in the upper 32 bits and its successor in the lower: 'A' before
  // 'V' is 0x4100000056.
  std::unordered_map<std::uint64_t, float> advances;
} s;

const Face* FaceThatHas(char32_t character) {
  for (const Face& face : s.faces)
    if (TTF_GlyphIsProvided32(face.measured, character)) return &face;
  return nullptr;
}

// A character that no face has goes to the first face, which draws its own mark for missing ones.
// Null only when no face is loaded.
const Face* FaceFor(char32_t character) {
  const Face* face = FaceThatHas(character);
  return face || s.faces.empty() ? face : &s.faces[0];
}

// Of scripts that run to the left. Text here runs to the right, letter by letter.
bool RunsLeft(char32_t character) {
  constexpr std::pair<char32_t, char32_t> kBlocks[] = {
      {0x590, 0x8ff}, {0xfb1d, 0xfdff}, {0xfe70, 0xfeff}, {0x10800, 0x10fff}, {0x1e800, 0x1efff}};
  return std::ranges::any_of(kBlocks,
                             [=](auto block) { return character >= block.first && character <= block.second; });
}

Glyph MakeGlyph(char32_t character, int pixels, int outline) {
  const Face* face = FaceFor(character);
  if (!face) return {};
  // Size and outline are set each time, since the previous glyph may have left others on this
  // shared handle.
  TTF_SetFontSize(face->drawn, pixels);
  TTF_SetFontOutline(face->drawn, outline);
  SDL_Surface* drawn = TTF_RenderGlyph32_Blended(face->drawn, character, {255, 255, 255, 255});
  if (!drawn) return {};
  int left = 0;
  TTF_GlyphMetrics32(face->drawn, character, &left, nullptr, nullptr, nullptr, nullptr);
  // The offset leads from the pen to the corner of the picture. With a left bearing of -3, an
  // outline of 2 and a reported ascent of 34 it is (-5, -32). A positive bearing adds nothing.
  Glyph glyph{
      PlaceOnSheet(WithBorder(drawn)), Vec2(static_cast<float>(drawn->w), static_cast<float>(drawn->h)),
      Vec2(static_cast<float>(std::min(left, 0) - outline), static_cast<float>(outline - TTF_FontAscent(face->drawn)))};
  SDL_FreeSurface(drawn);
  return glyph;
}
}  // namespace

namespace Font {
void Open(const std::string& folder) {
  TTF_Init();
  for (const char* name : kFiles) {
    std::string file = folder + "/" + name;
    Face face{TTF_OpenFont(file.c_str(), kMeasured), TTF_OpenFont(file.c_str(), kMeasured)};
    // A font that can't be read is skipped, so faces[0] is the first that opened, not necessarily
    // the first in kFiles.
    if (!face.measured || !face.drawn) {
      LogWarning("{} - the font can't be read: {}", file, SDL_GetError());
      continue;
    }
    // Hinting would fit the advances to the pixel grid of the measuring size, and they would no
    // longer scale in proportion.
    TTF_SetFontHinting(face.measured, TTF_HINTING_NONE);
    TTF_SetFontHinting(face.drawn, TTF_HINTING_LIGHT);
    s.faces.push_back(face);
  }
}

// SDL_ttf wants its fonts closed before TTF_Quit.
void Close() {
  s.glyphs.clear();
  s.advances.clear();
  for (Face& face : s.faces) {
    TTF_CloseFont(face.measured);
    TTF_CloseFont(face.drawn);
  }
  s.faces.clear();
  TTF_Quit();
}

// The reference lasts until a later call empties the cache. A glyph that couldn't be made is
// cached as blank and not tried again until then.
const Glyph& GlyphOf(char32_t character, int pixels, int outline) {
  // Clearing comes before the insertion, so the glyph about to be returned survives.
  if (s.glyphs.size() > kMostGlyphs || s.generation != Window::Generation()) s.glyphs.clear();
  s.generation = Window::Generation();
  auto [place, isNew] = s.glyphs.try_emplace({character, pixels, outline});
  if (isNew) place->second = MakeGlyph(character, pixels, outline);
  return place->second;
}

// A `next` of 0 marks the end of the line and adds no kerning.
float Advance(char32_t character, char32_t next) {
  auto [place, isNew] = s.advances.try_emplace(static_cast<std::uint64_t>(character) << 32 | next);
  const Face* face = isNew ? FaceFor(character) : nullptr;
  if (face) {
    int advance = 0;
    TTF_GlyphMetrics32(face->measured, character, nullptr, nullptr, nullptr, nullptr, &advance);
    // Kerning exists only within one font, so a pair split between two faces gets none.
    if (next && FaceFor(next) == face) advance += TTF_GetFontKerningSizeGlyphs32(face->measured, character, next);
    place->second = static_cast<float>(advance) / kMeasured;
  }
  return place->second;
}

bool CanWrite(char32_t character) { return FaceThatHas(character) && !RunsLeft(character); }

float Width(std::string_view line, float size) {
  std::u32string text = FromUtf8(line);
  float width = 0;
  for (std::size_t i = 0; i < text.size(); ++i) width += Advance(text[i], i + 1 < text.size() ? text[i + 1] : 0);
  return width * size;
}

// Taken from the first face even if some letters come from another, so a mixed line keeps one base
// line.
float Ascent(float size) {
  return s.faces.empty() ? size : size * static_cast<float>(TTF_FontAscent(s.faces[0].measured)) / kMeasured;
}

float LineHeight(float size) {
  return s.faces.empty() ? size : size * static_cast<float>(TTF_FontLineSkip(s.faces[0].measured)) / kMeasured;
}
}  // namespace Font

namespace {
// Few raster sizes for large letters: growing text would fill the sheets with every size between.
int RasterSize(float pixels) {
  // Wanted sizes of 50 and 100 pixels become 52 and 96; beyond 320 the picture is enlarged
  // instead.
  int step = pixels <= 48 ? 1 : pixels <= 96 ? 4 : 16;
  return std::clamp(static_cast<int>(std::lround(pixels / static_cast<float>(step))) * step, 4, 320);
}
}  // namespace

void Painter::Text(std::string_view line, Vec2 start, float size, const Color& color, const Color& outline) const {
  float pixels = size * m_place.y.Length();
  if (pixels < 1 || line.empty()) return;
  int raster = RasterSize(pixels);
  // The length of one raster pixel in the painter's own units.
  float unit = size / static_cast<float>(raster);
  // Sharp needs a raster within half a pixel of the wanted size and a line that runs straight to
  // the right: 48.3 pixels pass with raster 48, but 50 with raster 52 don't.
  bool sharp = std::abs(pixels - static_cast<float>(raster)) <= 0.5f && m_place.x.y == 0 && m_place.x.x > 0;
  std::u32string text = FromUtf8(line);

  auto draw = [&](int border, const Color& paint) {
    Vec2 pen = start;
    for (std::size_t i = 0; i < text.size(); ++i) {
      const Glyph& glyph = Font::GlyphOf(text[i], raster, border);
      if (glyph.part.sheet) Letter(glyph, pen, unit, sharp, paint);
      pen.x += Font::Advance(text[i], i + 1 < text.size() ? text[i + 1] : 0) * size;
    }
  };
  // The whole line's outline goes down first, otherwise a letter's outline would cover its left
  // neighbour. At raster 48 it is 4 pixels wide.
  if (outline.a > 0) draw(std::max(1, raster / 12), outline);
  draw(0, color);
}
