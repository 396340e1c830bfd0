#pragma once
#include "engine/engine.h"

// Makes the shape on this object a circle, or an arc when the shape is open-ended.
class ShapeCircle : public Component {
 public:
  float m_radius = 5;
  int m_piceCut = 1;  // an arc leaves out one point less than this
  void UpdateCirCle();
};

// Ties the two ends of a shape to marker objects.
class SpriteShapeLine : public Component {
 public:
  Ref<Object> m_start, m_end;
  Ref<ShapeView> m_shape;
  void UpdateLine();
};

// Has the shape drawn and solid from its first frame on.
class SpriteShapeInitializer : public Component {
 public:
  Ref<ShapeView> m_spriteShape;
  void Created() override { m_spriteShape->Build(); }
};
