#pragma once
// Interface rectangles live on the root canvas, about 1080 units high. An object with a Rect is placed by it;
// its ordinary transform stays readable and writable.
#include "engine/scene/component.h"

class Rect : public Component {
 public:
  Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
  Vec2 anchored;        // the pivot's place from the anchors
  Vec2 size{100, 100};  // added to the anchors' span
  Vec2 ActualSize() const;
  Bounds WorldBounds() const;
};

// The root canvas, placed before the current camera and scaled to fill its view.
class Canvas : public Component {
 public:
  static Canvas* Root();
  static float HeightScale();  // screen pixels ÷ canvas height
  static Vec2 Size();          // in canvas units
  static Bounds SafeArea();    // in pixels
};

class CanvasGroup : public Component {
 public:
  float alpha = 1;
  bool takesTaps = true;
};

enum class LayoutKind { Horizontal, Vertical, Grid };
class Layout : public Component {
 public:
  LayoutKind kind = LayoutKind::Horizontal;
  Vec2 spacing, cell{100, 100};
  float padding = 0;
  int columns = 0;  // of a grid; 0: as many as fit
  bool fitToContent = false;
  Vec2 align{0.5f, 0.5f};
  void Rebuild();  // now, not with the next frame
};
