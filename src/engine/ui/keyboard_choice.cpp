#include "engine/ui/keyboard_choice.h"

#include <algorithm>

#include "engine/app/input.h"
#include "engine/render/shapes.h"
#include "engine/scene/internal.h"
#include "engine/scene/scene.h"
#include "engine/ui/pointers.h"
#include "engine/ui/widgets.h"

namespace {

bool IsControl(const Object* object) {
  return object->Get<Button>() || object->Get<Toggle>() || object->Get<TextInput>();
}

// What a tap couldn't reach can't be chosen either: a popup shuts off what lies behind it.
bool Reachable(const Object* object) {
  auto* rect = object->Get<Rect>();
  return rect && Pointers::Under(rect->WorldBounds().center) == object;
}

std::vector<Object*> Choices() {
  std::vector<Object*> choices;
  for (auto* canvas : FindAll<Canvas>())
    for (auto* rect : canvas->object->GetAllInChildren<Rect>())
      if (IsControl(rect->object) && Reachable(rect->object)) choices.push_back(rect->object);
  return choices;
}

Object* ReachableButton(bool Button::*mark) {
  for (auto* button : FindAll<Button>())
    if (button->*mark && Reachable(button->object)) return button->object;
  return nullptr;
}

// What Enter taps: the last control used, or the main button where that is gone or covered.
Object* Chosen() {
  Object* selected = Input::Selected();
  if (selected && IsControl(selected) && Reachable(selected)) return selected;
  return ReachableButton(&Button::isMain);
}

bool Typing() {
  auto* input = Input::Selected() ? Input::Selected()->Get<TextInput>() : nullptr;
  return input && input->IsTyping();
}

void GoBack() {
  Object* back = ReachableButton(&Button::isBack);
  if (!back) return;
  Input::Select(back);  // as a tap does, or Enter would open again what is closed now
  Pointers::Tell(back, Hook::Tapped);
}

void ChooseNext() {
  auto choices = Choices();
  if (choices.empty()) return;
  auto at = std::ranges::find(choices, Chosen());
  Input::Select(at == choices.end() || at + 1 == choices.end() ? choices.front() : at[1]);
}

}  // namespace

// A frame around the chosen control, from the first Tab until a finger or the mouse takes over.
class KeyboardMark : public LineView {
 public:
  KeyboardMark() {
    color = {1, 0.82f, 0.25f, 1};
    closed = true;
  }
  void LateFrame() override {
    points.clear();
    if (Object* chosen = Chosen()) Surround(chosen);
  }

 private:
  void Surround(const Object* control) {
    constexpr float kGap = 10, kWidth = 9, kRoundest = 44;  // canvas units
    constexpr int kCornerSteps = 6;
    if (auto* canvas = control->GetInParents<Canvas>()) Get<SortingGroup>()->order = canvas->order + 1;
    Bounds box = control->Get<Rect>()->LocalBounds();
    float radius = std::min({kRoundest, box.half.x, box.half.y});
    Vec2 inner = box.half - Vec2{radius, radius};
    constexpr Vec2 kCorners[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    for (int corner = 0; corner < 4; ++corner)
      for (int step = 0; step <= kCornerSteps; ++step) {
        Vec2 way = Rotated(Vec2{radius + kGap, 0}, 90.0f * (corner + static_cast<float>(step) / kCornerSteps));
        points.push_back(control->ToWorld(box.center + inner * kCorners[corner] + way));
      }
    width = kWidth * Canvas::Root()->object->LocalScale().y;
  }
};
COMPONENT(KeyboardMark, LineView) {}

namespace {

Ref<Object> s_mark;

void ShowMark() {
  s_mark = NewObject("keyboard-mark");
  s_mark->Add<SortingGroup>();
  s_mark->Add<KeyboardMark>();
  KeepAcrossScenes(s_mark);
}

}  // namespace

void KeyboardChoice::Advance() {
  if (s_mark && Input::TouchCount() > 0) Destroy(std::exchange(s_mark, nullptr));
  if (Input::Pressed(Key::Tab)) {
    if (s_mark || !Chosen()) ChooseNext();  // the first Tab only shows where one is
    if (!s_mark) ShowMark();
  }
  if (Input::Pressed(Key::Enter)) Pointers::Tell(Chosen(), Hook::Tapped);
  if (Input::Pressed(Key::Escape) && !Typing()) GoBack();
}
