#include <algorithm>
#include <cmath>

#include "engine/app/input.h"
#include "engine/app/time.h"
#include "engine/data/text.h"
#include "engine/ui/widgets.h"

COMPONENT(Button, Component) {
  FIELDS(interactable, isMain, isBack, onClick);
  METHODS(Click);
}
COMPONENT(Toggle, Component) {
  FIELDS(mark, interactable, exclusive, onChange);
  builder.Property("startsOn", &Toggle::On, &Toggle::StartAs);
  METHODS(Set);
}
COMPONENT(Draggable, Component) {}
COMPONENT(Slider, Draggable) {
  FIELDS(min, max, whole, interactable, fill, handle);
  builder.Property("value", &Slider::Value, &Slider::StartAt);
  METHODS(Set);
}
COMPONENT(TextInput, Component) { FIELDS(label, limit); }
COMPONENT(TouchZone, Component) { FIELDS(onIn, onOut); }

// --- Button ---

constexpr float kPressedSwell = 0.93f, kHoveredSwell = 1.04f, kSwellTime = 0.07f;

void Button::Click() {
  if (!interactable) return;
  CallAll(onClick);
  clickedEvent();
}
void Button::Tapped() { Click(); }

void Button::PointerDown() { Show(m_hovered, true); }
void Button::PointerUp() { Show(m_hovered, false); }
void Button::PointerIn() { Show(true, m_pressed); }
void Button::PointerOut() { Show(false, m_pressed); }

void Button::Show(bool hovered, bool pressed) {
  m_hovered = hovered;
  m_pressed = pressed;
  float swell = !interactable ? 1 : pressed ? kPressedSwell : hovered ? kHoveredSwell : 1;
  m_swelling.Kill();
  m_swelling = TweenValue(this, m_swell, swell, kSwellTime, [this](float value) { Swell(value); }).RealTime();
}

// Others may scale the button too: a scale that wasn't written here is the new scale at rest.
void Button::Swell(float swell) {
  if (!(object->LocalScale() == m_shownScale)) m_restScale = object->LocalScale();
  m_swell = swell;
  m_shownScale = m_restScale * swell;
  object->SetLocalScale(m_shownScale);
}

void Button::Disabled() {
  m_hovered = m_pressed = false;
  m_swelling.Kill();
  if (m_swell != 1) Swell(1);
}

// --- Toggle ---

void Toggle::Created() {
  if (mark) mark->SetActive(m_on);
}

void Toggle::Set(bool on) {
  if (on == m_on) return;
  m_on = on;
  if (mark) mark->SetActive(on);
  if (exclusive && on && object->Parent())
    for (Object* sibling : object->Parent()->Children())
      if (auto* other = sibling->Get<Toggle>(); other && other != this && other->exclusive) other->Set(false);
  CallAll(onChange);
  changedEvent(on);
}

void Toggle::Tapped() {
  if (interactable && !(exclusive && m_on)) Set(!m_on);
}

// --- Slider ---

float Slider::Value() const {
  float value = whole ? std::round(m_value) : m_value;
  return std::clamp(value, min, std::max(min, max));
}

void Slider::Created() { Show(); }

void Slider::Set(float value) {
  float before = Value();
  m_value = value;
  if (Value() == before) return;
  Show();
  changedEvent(Value());
}

void Slider::Show() {
  float part = max > min ? (Value() - min) / (max - min) : 0;
  if (fill) fill->fill = part;
  if (auto* rect = handle ? handle->Get<Rect>() : nullptr)
    rect->SetAnchors({part, rect->AnchorMin().y}, {part, rect->AnchorMax().y});
}

void Slider::Dragged(Vec2 world) {
  auto* rect = Get<Rect>();
  if (!rect) return;
  Bounds box = rect->LocalBounds();
  float part = (object->ToLocal(world).x - box.Min().x) / std::max(box.half.x * 2, 1.0f);
  Set(min + (max - min) * Clamp01(part));
}

// --- TextInput ---

void TextInput::SetText(const std::string& text) {
  std::u32string letters = FromUtf8(text);
  if (limit > 0 && letters.size() > static_cast<std::size_t>(limit)) letters.resize(limit);
  std::string taken = ToUtf8(letters);
  if (label) label->text = taken;
  if (taken == m_text) return;
  m_text = taken;
  changedEvent(m_text);
}

void TextInput::Tapped() {
  if (!m_typing.Running()) m_typing.Run(this, Typing());
}

void TextInput::Take(std::string_view typed) {
  std::u32string letters = FromUtf8(m_text);
  for (char32_t letter : FromUtf8(typed)) {
    if (letter != '\b')
      letters += letter;
    else if (!letters.empty())
      letters.pop_back();
  }
  SetText(ToUtf8(letters));
}

Task TextInput::Typing() {
  while (Input::Selected() == object && !Input::Pressed(Key::Enter) && !Input::Pressed(Key::Escape)) {
    Take(Input::Typed());
    bool blinkOn = std::fmod(Time::RealNow(), 1) < 0.5;
    if (label && blinkOn) label->text = m_text + "|";
    co_await NextFrame();
  }
  if (label) label->text = m_text;
  finishedEvent(m_text);
}

void TextInput::Disabled() {
  if (label) label->text = m_text;
}

// --- TouchZone ---

void TouchZone::FingerIn() {
  if (++m_fingers == 1) CallAll(onIn);
}
void TouchZone::FingerOut() {
  if (--m_fingers == 0) CallAll(onOut);
}
