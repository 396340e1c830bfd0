#pragma once
// Pictures, texts and controls of the interface. Each sits on an object with a Rect. See docs/interface.md.
#include "engine/app/tween.h"
#include "engine/render/sprite.h"
#include "engine/scene/registry.h"
#include "engine/ui/rect.h"
#include "engine/ui/text_layout.h"

enum class FillKind { None, Horizontal, Vertical, Radial };  // from the left, from below, clockwise from the top

class ImageView : public Look {
 public:
  Image image;  // none: a plain area
  DrawMode mode = DrawMode::Plain;
  FillKind fillKind = FillKind::None;
  float fill = 1;
  bool grey = false;
  bool takesTaps = true;  // blocks what lies behind it, also while transparent
  void ToNativeSize();
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
};

class TextView : public Look {
 public:
  std::string text;  // always plain: names from outside are safe here
  std::string rich;  // used instead when set: <size=40>, <size=150%>, <color=#ffcc00>, <br>
  float fontSize = 40;
  bool wrap = false, shrinkToFit = true;
  Vec2 align{0.5f, 0.5f};
  Color outline{0, 0, 0, 0};
  Bounds WorldBounds() const override;
  Color Tint() const override { return Color().WithAlpha(color.a); }  // tags and the outline have their own colours
  void Draw(const Painter& painter) override;

 private:
  struct Source {
    std::string text, rich;
    float fontSize = 0;
    Vec2 box;
    bool wrap = false, shrinkToFit = false;
    bool operator==(const Source&) const = default;
  };
  const TextBlock& Lines() const;
  mutable Source m_source;
  mutable TextBlock m_block;
};

class Button : public Component {  // grows a little under the mouse and gives way to a press
 public:
  bool interactable = true;
  bool isMain = false;   // of its screen or popup: Enter taps it while no other control is chosen
  bool isBack = false;   // out of its screen or popup: Escape taps it
  BoundCalls onClick;    // from data
  Event<> clickedEvent;  // from code
  void Click();          // as if tapped

  void Tapped() override;
  void PointerDown() override;
  void PointerUp() override;
  void PointerIn() override;
  void PointerOut() override;
  void Disabled() override;

 private:
  void Show(bool hovered, bool pressed);
  void Swell(float swell);
  bool m_pressed = false, m_hovered = false;
  float m_swell = 1;
  Vec2 m_restScale{1, 1}, m_shownScale{1, 1};
  Tween m_swelling;
};

class Toggle : public Component {
 public:
  Ref<Object> mark;  // shown while on
  bool interactable = true;
  bool exclusive = false;  // among its siblings: one of them is on, and a tap doesn't switch it off
  BoundCalls onChange;
  Event<bool> changedEvent;  // every change, also from code; not the same value again
  bool On() const { return m_on; }
  void Set(bool on);
  void StartAs(bool on) { m_on = on; }  // reports nothing

  void Created() override;
  void Tapped() override;

 private:
  bool m_on = false;
};

// What can be dragged. The innermost one that wants the movement gets it, and the press below the finger ends untapped.
class Draggable : public Component {
 public:
  virtual bool Wants(Vec2 way) const = 0;  // in its own units, since the press; asked at the press too
  virtual void DragBegan(Vec2 world) = 0;
  virtual void Dragged(Vec2 world) = 0;
  virtual void DragEnded() {}
};

class Slider : public Draggable {
 public:
  float min = 0, max = 1;
  bool whole = false, interactable = true;
  Ref<ImageView> fill;  // of any fill kind
  Ref<Object> handle;   // moves by its anchors
  Event<float> changedEvent;
  float Value() const;
  void Set(float value);
  void StartAt(float value) { m_value = value; }  // reports nothing

  void Created() override;
  bool Wants(Vec2 way) const override { return interactable; }
  void DragBegan(Vec2 world) override { Dragged(world); }
  void Dragged(Vec2 world) override;

 private:
  void Show();
  float m_value = 0;
};

class TextInput : public Component {  // a tap begins typing; Enter or a tap elsewhere ends it
 public:
  Ref<TextView> label;
  int limit = 0;  // characters; 0: none
  Event<const std::string&> changedEvent, finishedEvent;
  const std::string& Text() const { return m_text; }
  void SetText(const std::string& text);
  bool IsTyping() const { return m_typing.Running(); }

  void Tapped() override;
  void Disabled() override;

 private:
  Task Typing();
  void Take(std::string_view typed);
  std::string m_text;
  TaskSlot m_typing;
};

// Moves its content within its own rectangle. Put a RectMask beside it to cut off what sticks out.
class ScrollView : public Draggable {
 public:
  Ref<Object> content;
  bool horizontal = false, vertical = true;
  bool endless = false;      // goes on past its ends: whoever fills the content moves its rows along
  Event<Vec2> changedEvent;  // normalised position
  Vec2 Normalized() const;   // 0..1 from bottom left
  void SetNormalized(Vec2 position);

  // Page snapping: pages are the content's active children.
  bool snaps = false;
  Event<int> pageEvent;  // also after moves by code, in the next late frame
  int Page() const;
  void GoToPage(int page, bool animated = true);  // one that doesn't exist is ignored
  void NextPage() { GoToPage(Page() + 1); }
  void PreviousPage() { GoToPage(Page() - 1); }
  void Wheel(float notches);  // of the mouse wheel, upwards

  void LateFrame() override;
  void Disabled() override;
  bool Wants(Vec2 way) const override;
  void DragBegan(Vec2 world) override;
  void Dragged(Vec2 world) override;
  void DragEnded() override;

 private:
  struct Ends {
    Vec2 bottomLeft, topRight;
  };
  Ends Reach() const;
  Vec2 Within(Vec2 place) const;  // the nearest place where the content may rest
  Vec2 Place() const;             // of the content
  void SetPlace(Vec2 place);
  std::vector<Object*> Pages() const;
  Vec2 PlaceOf(const Object* page) const;
  int NearestPage(Vec2 place) const;
  void GlideTo(Vec2 place);

  Vec2 m_grabbed, m_speed, m_lastPlace;
  bool m_dragging = false;
  int m_page = -1, m_reported = -1;
  Tween m_glide;
};

// A finger pressing or sliding onto it is "in", lifting or sliding off is "out". The mouse is a finger while pressed.
class TouchZone : public Component {
 public:
  BoundCalls onIn, onOut;
  bool Pressed() const { return m_fingers > 0; }
  void FingerIn();
  void FingerOut();

 private:
  int m_fingers = 0;
};
