#include "engine/ui/keyboard_choice.h"

#include <algorithm>

#include "engine/app/input.h"
#include "engine/scene/internal.h"
#include "engine/scene/scene.h"
#include "engine/ui/pointers.h"
#include "engine/ui/widgets.h"

namespace {

// What a tap couldn't reach can't be chosen either: a popup shuts off what lies behind it.
bool Reachable(const Object* object) {
  auto* rect = object->Get<Rect>();
  return rect && Pointers::Under(rect->WorldBounds().center) == object;
}

std::vector<Object*> Choices() {
  std::vector<Object*> choices;
  for (auto* canvas : FindAll<Canvas>())
    for (auto* rect : canvas->object->GetAllInChildren<Rect>()) {
      Object* object = rect->object;
      if ((object->Get<Button>() || object->Get<Toggle>() || object->Get<TextInput>()) && Reachable(object))
        choices.push_back(object);
    }
  return choices;
}

void ChooseNext() {
  auto choices = Choices();
  if (choices.empty()) return;
  Ref<Object> before = Input::Selected();
  auto at = std::ranges::find(choices, before.Get());
  Object* next = at == choices.end() || at + 1 == choices.end() ? choices.front() : at[1];
  Pointers::Tell(before, Hook::PointerOut);
  Input::Select(next);
  Pointers::Tell(next, Hook::PointerIn);
}

}  // namespace

void KeyboardChoice::Advance() {
  if (Input::Pressed(Key::Tab)) ChooseNext();
  Object* chosen = Input::Selected();
  if (Input::Pressed(Key::Enter) && chosen && Reachable(chosen)) Pointers::Tell(chosen, Hook::Tapped);
}
