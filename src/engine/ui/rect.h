#pragma once
// Interface rectangles live on a canvas, 1080 units high. An object with a Rect is placed by its anchors: fractions
// of the parent's rectangle, from its bottom left. The ordinary transform stays writable: anchored position and local
// position are two readings of the same place.
#include "engine/render/sprite.h"

class Rect : public Component {
 public:
  Vec2 Anchored() const;  // the pivot's place, seen from the anchors
  void SetAnchored(Vec2 position);
  void SetAnchoredX(float x) { SetAnchored({x, Anchored().y}); }
  void SetAnchoredY(float y) { SetAnchored({Anchored().x, y}); }

  Vec2 Size() const { return m_size; }  // added to the anchors' span
  void SetSize(Vec2 size);
  void SetWidth(float width) { SetSize({width, m_size.y}); }
  void SetHeight(float height) { SetSize({m_size.x, height}); }
  Vec2 ActualSize() const;

  Vec2 AnchorMin() const { return m_anchorMin; }
  Vec2 AnchorMax() const { return m_anchorMax; }
  void SetAnchors(Vec2 min, Vec2 max);  // keeps the anchored position
  void SetAnchor(Vec2 point) { SetAnchors(point, point); }
  void SetAnchorMin(Vec2 min) { SetAnchors(min, m_anchorMax); }
  void SetAnchorMax(Vec2 max) { SetAnchors(m_anchorMin, max); }
  Vec2 Pivot() const { return m_pivot; }
  void SetPivot(Vec2 pivot);

  Bounds LocalBounds() const;  // around the pivot, which is the object's own place
  Bounds WorldBounds() const;
  bool Contains(Vec2 world) const;  // right for turned ones too

  void Created() override;
  void Attached(Keep keep) override;

 private:
  Vec2 AnchorPoint() const;
  template <class F>
  void Change(F&& change);  // of size, anchors or pivot: keeps the anchored position, takes the children along
  void Fit();               // into the parent's rectangle
  static void FitBelow(Object* parent);

  Vec2 m_anchorMin{0.5f, 0.5f}, m_anchorMax{0.5f, 0.5f}, m_pivot{0.5f, 0.5f};
  Vec2 m_size{100, 100};
  Bounds m_frame;  // the parent's rectangle as last seen
};

constexpr float kCanvasHeight = 1080;

// A canvas stands before the current camera and is scaled to fill its view; what lies on it is drawn over the level.
class Canvas : public SortingGroup {
 public:
  static Canvas* Root();       // the first one
  static float HeightScale();  // screen pixels ÷ canvas height
  static Vec2 Size();          // in canvas units
  static Bounds SafeArea();    // in pixels

  Canvas() { order = kInterfaceOrder; }
  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Place();
};

class CanvasGroup : public DrawScope {  // for its whole subtree
 public:
  float alpha = 1;
  bool takesTaps = true;
  Painter Within(const Painter& world) const override;
};

enum class LayoutKind { Horizontal, Vertical, Grid };

// Lines up the active children that have a Rect, whenever they or the rectangle change.
class Layout : public Component {
 public:
  LayoutKind kind = LayoutKind::Horizontal;
  Vec2 spacing, cell{100, 100};  // cell: of a grid
  float padding = 0;
  int columns = 0;  // of a grid; 0: as many as fit
  bool fitToContent = false;
  Vec2 align{0.5f, 0.5f};
  void Rebuild();       // now, not with the next frame
  void RebuildLater();  // before the next drawing; changes of the children and the rectangle do this by themselves

  void Enabled() override;
  void ChildrenChanged() override;

 private:
  bool m_waiting = false;
};
