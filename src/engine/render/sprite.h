#pragma once
#include <string>

#include "engine/data/asset.h"
#include "engine/scene/component.h"

class Painter;

// Where a look stands among others: sorting group order, its own order, then place in the hierarchy.
// Among the looks of one object it is the order of the components.
class Look : public Component {
 public:
  Color color;
  int order = 0;
  bool visible = true;

  virtual Color Tint() const { return color; }    // colours all that Draw draws
  virtual Bounds WorldBounds() const = 0;         // what lies outside the view isn't drawn
  virtual void Draw(const Painter& painter) {}    // in the object's own coordinates, see draw.h
  void FlashTo(const Color& flat, float amount);  // fills towards one flat colour, 0..1

  void DrawAt(const Painter& world);  // placed, coloured and flashed
  bool Shown() const { return visible && ActiveAndOn(); }

 private:
  friend class SeenList;
  Color m_flat;
  float m_flash = 0;
  bool m_seen = false;
};

enum class DrawMode { Plain, Sliced, Tiled };

class Sprite : public Look {
 public:
  Image image;  // a picture from the catalogue
  DrawMode mode = DrawMode::Plain;
  Vec2 size;  // in units, for sliced and tiled; zero: the picture's own
  bool flipX = false, flipY = false;
  Vec2 scroll;  // shifts a tiled picture, in pictures

  Vec2 PictureSize() const;  // in units, without the object's scale; a tiled sprite shows it many times
  Vec2 DrawnSize() const;
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
};

// Changes how the whole subtree of its object is drawn.
class DrawScope : public Component {
 public:
  virtual Painter Within(const Painter& world) const;  // the painter for the subtree, in world coordinates
};

// Over the level lies its darkness, over that the interface.
constexpr int kDarknessOrder = 20000, kInterfaceOrder = 30000;

class SortingGroup : public DrawScope {  // draws its subtree as one
 public:
  int order = 0;
};

class RectMask : public DrawScope {  // clips its subtree
 public:
  Vec2 size;  // around its object; zero: the object's interface rectangle
  Painter Within(const Painter& world) const override;
};
