#pragma once
#include "engine/anim/figure.h"
#include "engine/scene/registry.h"
#include "engine/ui/rect.h"

enum class FillKind { None, Horizontal, Vertical, Radial };

class ImageView : public Look {
 public:
  Image image;
  DrawMode mode = DrawMode::Plain;
  FillKind fillKind = FillKind::None;
  float fill = 1;
  bool grey = false;
  bool takesTaps = true;  // blocks what lies behind it
  void ToNativeSize();
  Bounds WorldBounds() const override;
};

class TextView : public Look {
 public:
  std::string text;  // always plain: names from outside are safe here
  std::string rich;  // used instead when set: <size=40>, <color=#ffcc00>, line breaks
  float fontSize = 40;
  bool bold = true, wrap = false, shrinkToFit = true;
  Vec2 align{0.5f, 0.5f};
  Color outline{0, 0, 0, 0};
  Vec2 NaturalSize() const;
  Bounds WorldBounds() const override;
};

class Button : public Component {
 public:
  bool interactable = true;
  BoundCalls onClick;    // from data
  Event<> clickedEvent;  // from code
  void Click();          // as if tapped
};

class Toggle : public Component {
 public:
  Ref<Object> mark;  // shown while on
  BoundCalls onChange;
  Event<bool> changedEvent;  // every change, also from code; not the same value again
  bool On() const;
  void Set(bool on);
};

class Slider : public Component {
 public:
  float min = 0, max = 1;
  bool whole = false, interactable = true;
  Ref<ImageView> fill;
  Ref<Object> handle;
  Event<float> changedEvent;
  float Value() const;
  void Set(float value);
};

class TextInput : public Component {
 public:
  Ref<TextView> label;
  int limit = 0;  // characters; 0: none
  Event<const std::string&> changedEvent, finishedEvent;
  const std::string& Text() const;
  void SetText(const std::string& text);
};

class ScrollView : public Component {
 public:
  Ref<Object> content;
  bool on = true, horizontal = false, vertical = true;
  Event<Vec2> changedEvent;  // normalised position
  Vec2 Normalized() const;   // 0..1 from bottom left
  void SetNormalized(Vec2 position);

  // Page snapping: pages are the content's children.
  bool snaps = false;
  Event<int> pageEvent;  // also after moves by code
  int Page() const;
  void GoToPage(int page, bool animated = true);
};

// A touch zone: a finger pressing or sliding onto it is "in", lifting or sliding off is "out". The mouse is a finger.
class TouchZone : public Component {
 public:
  BoundCalls onIn, onOut;
  bool Pressed() const;
};
