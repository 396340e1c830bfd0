#pragma once
#include <string>

#include "engine/data/asset.h"
#include "engine/scene/component.h"

class Painter;

// Where a look stands among others: sorting group order, sprite order, then place in the hierarchy.
class Look : public Component {
 public:
  Color color;
  int order = 0;
  bool visible = true;

  virtual Bounds WorldBounds() const = 0;         // what lies outside the view isn't drawn
  virtual void Draw(const Painter& painter) {}    // in the object's own coordinates, see draw.h
  void FlashTo(const Color& flat, float amount);  // fills towards one flat colour, 0..1
};

enum class DrawMode { Plain, Sliced, Tiled };

class Sprite : public Look {
 public:
  Image image;  // a picture from the catalogue
  DrawMode mode = DrawMode::Plain;
  Vec2 size;  // in units, for sliced and tiled; zero: the picture's own
  bool flipX = false, flipY = false;
  Vec2 scroll;  // shifts a tiled picture, in pictures
  Bounds WorldBounds() const override;
};

class SortingGroup : public Component {  // draws its subtree as one
 public:
  int order = 0;
};

class RectMask : public Component {  // clips its subtree
 public:
  Vec2 size;
};
