#pragma once
// Glyphs of the game's font as pictures. Characters that it lacks come from a second font.
#include "engine/render/sheet.h"

struct Glyph {
  SheetPart part;  // white, to be tinted; no sheet for a space
  Vec2 size;       // pixels
  Vec2 offset;     // from the pen on the base line to the top left corner; y downwards
};

namespace Font {
void Open(const std::string& folder);
void Close();
// `outline` is its width in pixels; 0 is the letter itself.
const Glyph& GlyphOf(char32_t character, int pixels, int outline);
float Advance(char32_t character, char32_t next);  // of the pen, for size 1
bool CanWrite(char32_t character);
}  // namespace Font
