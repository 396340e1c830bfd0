#pragma once
// How looks put themselves on the screen. A look overrides Draw and speaks in its own object's coordinates, y upwards:
//
//   void ImageView::Draw(const Painter& painter) { painter.Picture(image.Get(), box); }
//
// The painter already carries the look's colour, flash and clipping. It is a small value: make changed ones freely.
//
//   painter.At(Affine::Pose(hand, 30)).Tinted(shade).Picture(glove, box);
#include <memory>
#include <optional>
#include <span>
#include <string_view>

#include "engine/base/math.h"
#include "engine/render/texture.h"

class Object;

// Carries points from one space into another: `x` and `y` are where the unit vectors go.
struct Affine {
  Vec2 x{1, 0}, y{0, 1}, origin;

  Vec2 operator()(Vec2 p) const { return origin + x * p.x + y * p.y; }
  Bounds operator()(const Bounds& box) const;   // the upright box around the carried one
  Affine operator*(const Affine& inner) const;  // first `inner`, then this
  static Affine Pose(Vec2 position, float degrees = 0, Vec2 scale = {1, 1});
  static Affine Of(const Object* object);  // from its space to the world, as it is drawn
};

struct Corner {
  Vec2 position;
  Vec2 picture;  // place in the picture: 0..1 from its top left
  Color color;
};

class DrawTarget;  // the screen, or a recording
class Recording;
class Sheet;
struct Glyph;
struct SDL_Vertex;

class Painter {
 public:
  // --- Changed copies ---
  Painter At(const Affine& inner) const;  // draws in the space that `inner` carries into the present one
  Painter Tinted(const Color& color) const;
  Painter Clipped(const Bounds& box) const;  // to an upright box in present coordinates
  Painter InGrey(bool grey = true) const;
  Painter Flashed(const Color& flat, float amount) const;

  Painter InWorld() const;  // for what stays behind when its object moves on

  bool Sees(const Bounds& box) const;  // any of it; large looks skip what is out of view

  // --- Drawing; a missing texture draws nothing ---
  void Fill(const Bounds& box, const Color& color = {}) const;
  void Picture(const Texture* texture, const Bounds& box, const Color& color = {}) const;
  void Part(const Texture* texture, const Bounds& box, const Bounds& part, const Color& color = {}) const;
  // Stretched along the picture's middle lines: its four corners keep their size, `unit` of a pixel each.
  void Sliced(const Texture* texture, const Bounds& box, float unit, const Color& color = {}) const;
  // Repeated from the box's bottom left; a picture's pixel is `unit` long. `scroll` shifts it, in pictures.
  void Tiled(const Texture* texture, const Bounds& box, float unit, Vec2 scroll = {}, const Color& color = {}) const;
  // Triangles; three indices each. Without texture: flat colours.
  void Mesh(const Texture* texture, std::span<const Corner> corners, std::span<const int> indices) const;
  // One line; `start` is the left end of its base line. For measures see Font.
  void Text(std::string_view line, Vec2 start, float size, const Color& color = {},
            const Color& outline = {0, 0, 0, 0}) const;

  void Again(const Recording& recording) const;

  explicit Painter(DrawTarget& target, const Affine& place = {}) : m_target(&target), m_world(place), m_place(place) {}

 private:
  void Quad(const Texture* texture, const Bounds& box, const Bounds& part, const Color& color) const;
  void Letter(const Glyph& glyph, Vec2 pen, float unit, bool sharp, const Color& color) const;
  void Send(const std::shared_ptr<Sheet>& sheet, std::span<SDL_Vertex> corners, std::span<const int> indices) const;
  template <class Emit>
  void InShades(const Texture& texture, const Color& color, Emit emit) const;

  DrawTarget* m_target;
  Affine m_world, m_place;  // from the world and from the present coordinates into the target's space
  Color m_tint, m_flat;
  float m_flash = 0;  // how far everything is filled with the flat colour
  bool m_grey = false;
  std::optional<Bounds> m_clip;  // in the target's space
};

// Measures of text. `size` is the font's size in whatever unit; results are in the same unit.
namespace Font {
float Width(std::string_view line, float size);
float Ascent(float size);      // from the base line up to the top of the line
float LineHeight(float size);  // from one base line to the next
}  // namespace Font
