/*
 * Turns raw pointer events into hooks, taps, drags and touch zone changes for the objects below
 * them. Handle keeps one Finger for each pointer and passes the event to Press, Move, Scroll or
 * Lift; these ask Under what lies there, first on the canvases from the top one down, then in the
 * level. LookUnder compares the answer with the last one and tells objects of the difference.
 * FollowScene does the same for pressed fingers when the scene has moved instead of the finger.
 */
#include "engine/ui/pointers.h"

#include <algorithm>
#include <map>

#include "engine/app/input.h"
#include "engine/physics/queries.h"
#include "engine/render/camera.h"
#include "engine/scene/internal.h"
#include "engine/scene/scene.h"
#include "engine/ui/widgets.h"

namespace {

// Tell looks its hook up here and uses the entry found without a check, so each hook passed to it
// needs a line in this table.
constexpr struct PointerHook {
  Hook hook;
  std::string_view name;
  void (Component::*call)();
} kPointerHooks[] = {
    {Hook::PointerDown, "PointerDown", &Component::PointerDown},
    {Hook::PointerUp, "PointerUp", &Component::PointerUp},
    {Hook::PointerIn, "PointerIn", &Component::PointerIn},
    {Hook::PointerOut, "PointerOut", &Component::PointerOut},
    {Hook::Tapped, "Tapped", &Component::Tapped},
};

struct Finger {
  Vec2 screen, pressedAt;  // 0..1 from the top left: the camera may move below a resting finger
  bool down = false;
  Ref<Object> over;     // what lies under it
  Ref<Object> pressed;  // what a tap would reach
  Ref<TouchZone> zone;
  Ref<Draggable> drags;
};
// A finger's entry goes when it is lifted; the mouse keeps its own, as it still hovers.
std::map<int, Finger> fingers;

// --- What lies where ---

bool Hears(const Object* object) {
  // Draggables and touch zones are served directly by the code below, so they count even without a
  // pointer hook.
  if (object->Get<Draggable>() || object->Get<TouchZone>()) return true;
  return std::ranges::any_of(object->Components(), [](const Component* component) {
    return std::ranges::any_of(kPointerHooks,
                               [&](const PointerHook& each) { return component->Class().Has(each.hook); });
  });
}

bool Catches(const Object* object, Vec2 world) {
  auto* rect = object->Get<Rect>();
  if (!rect || !rect->Contains(world)) return false;
  auto* image = object->Get<ImageView>();
  // An image with takesTaps catches without hearing anything, and so shields what is behind it.
  return (image && image->visible && image->takesTaps) || Hears(object);
}

// The last one drawn that takes the tap: children lie over their parent, later siblings over earlier ones.
Object* TopmostBelow(Object* object, Vec2 world) {
  // An inactive object, a group without taps or a mask that misses the point shuts out the whole
  // subtree. Without a mask, children are found outside their parent's rectangle too.
  if (!object->Active()) return nullptr;
  if (auto* group = object->Get<CanvasGroup>(); group && !group->takesTaps) return nullptr;
  if (auto* rect = object->Get<RectMask>() ? object->Get<Rect>() : nullptr; rect && !rect->Contains(world))
    return nullptr;
  auto& children = ChildrenOf(*object);
  for (auto child = children.rbegin(); child != children.rend(); ++child)
    if (Object* found = TopmostBelow(*child, world)) return found;
  return Catches(object, world) ? object : nullptr;
}

// A picture inside a button stands for the button.
Object* ListenerFrom(Object* hit) {
  for (Object* object = hit; object; object = object->Parent())
    if (Hears(object)) return object;
  // With no listener above it the hit itself is returned, not null, so the search doesn't go on to
  // lower canvases or the level.
  return hit;
}

Object* InLevel(Vec2 world) {
  for (Collider* collider : OverlappingCircle(world, 0.01f, ContactFilter(kAllLayers)))
    if (Hears(collider->object)) return collider->object;
  return nullptr;
}

Vec2 ToWorld(Vec2 position) {
  View view = View::Current();
  // Turns 0..1 from the top left into -1..1 with y upwards: (0, 0) becomes (-1, 1), the view's top
  // left corner.
  return view.center + Rotated(Vec2{position.x * 2 - 1, 1 - position.y * 2} * view.Half(), view.rotation);
}

// --- What happens to it ---

void ChangeZone(Finger& finger, TouchZone* zone) {
  if (finger.zone.Get() == zone) return;
  // The new zone is stored before either call, so code run by them finds the finger's state up to
  // date.
  Ref<TouchZone> before = std::exchange(finger.zone, zone);
  if (before) before->FingerOut();
  if (zone) zone->FingerIn();
}

void LookUnder(Finger& finger, bool present = true) {
  Object* over = present ? Pointers::Under(ToWorld(finger.screen)) : nullptr;
  if (finger.over.Get() != over) {
    Ref<Object> before = std::exchange(finger.over, over);
    Pointers::Tell(before, Hook::PointerOut);
    Pointers::Tell(over, Hook::PointerIn);
  }
  // Zones count only for a pressed finger that isn't dragging; starting a drag therefore leaves
  // the zone.
  ChangeZone(finger, over && finger.down && !finger.drags ? over->Get<TouchZone>() : nullptr);
}

// A press that turns into a drag ends without a tap.
void OfferDrag(Finger& finger) {
  // Goes up from the pressed object, so the innermost Draggable that wants the movement gets it
  // and a list can be dragged by a button in it.
  for (Object* object = finger.pressed; object && !finger.drags; object = object->Parent()) {
    auto* drag = object->Get<Draggable>();
    if (!drag || !drag->ActiveAndOn()) continue;
    // Both ends are converted with the present camera, so a camera that moves alone doesn't look
    // like a drag.
    if (!drag->Wants(object->ToLocal(ToWorld(finger.screen)) - object->ToLocal(ToWorld(finger.pressedAt)))) continue;
    finger.drags = drag;
    // With pressed emptied, Lift finds nothing to tap later.
    Pointers::Tell(std::exchange(finger.pressed, nullptr), Hook::PointerUp);
    // Starting from the press, not from here, lets the Dragged that follows in Move catch up the
    // way already gone.
    drag->DragBegan(ToWorld(finger.pressedAt));
  }
}

void Press(Finger& finger) {
  finger.down = true;
  finger.pressedAt = finger.screen;
  // Comes after down is set, or the zone below would not be entered, and before pressed is taken
  // from over.
  LookUnder(finger);
  finger.pressed = finger.over;
  Input::Select(finger.over);
  Pointers::Tell(finger.pressed, Hook::PointerDown);
  OfferDrag(finger);
}

void Move(Finger& finger) {
  if (finger.pressed && !finger.drags) OfferDrag(finger);
  if (finger.drags) finger.drags->Dragged(ToWorld(finger.screen));
  // Last, as the drag may have moved things below the finger.
  LookUnder(finger);
}

// By what has come since the last frame. A button that moved away meanwhile has still got its tap.
bool Covered(const Object* pressed, Vec2 world) { return Catches(pressed, world) && Pointers::Under(world) != pressed; }

// The order is zone, drag, PointerUp, Tapped. A tap needs the finger to be over the object it
// pressed, as of the last look; Covered then looks afresh for something that has come on top.
void Lift(Finger& finger, bool tap) {
  if (!finger.down) return;
  finger.down = false;
  ChangeZone(finger, nullptr);
  if (auto drag = std::exchange(finger.drags, nullptr)) drag->DragEnded();
  Ref<Object> pressed = std::exchange(finger.pressed, nullptr);
  Pointers::Tell(pressed, Hook::PointerUp);
  if (tap && pressed && pressed == finger.over && !Covered(pressed, ToWorld(finger.screen)))
    Pointers::Tell(pressed, Hook::Tapped);
}

void Scroll(const Finger& finger, float notches) {
  if (auto* scroll = finger.over ? finger.over->GetInParents<ScrollView>() : nullptr) scroll->Wheel(notches);
}

}  // namespace

namespace Pointers {

void Tell(Object* object, Hook hook) {
  auto known = std::ranges::find(kPointerHooks, hook, &PointerHook::hook);
  if (object) ::Tell(*object, hook, known->name, [&](Component& component) { (component.*known->call)(); });
}

Object* Under(Vec2 world) {
  auto canvases = FindAll<Canvas>();
  std::ranges::stable_sort(canvases, {}, &Canvas::order);  // as they are drawn
  // Highest order first; among equals the one later in the list wins.
  for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
    if (Object* hit = TopmostBelow((*canvas)->object, world)) return ListenerFrom(hit);
  return InLevel(world);
}

void Handle(const PointerEvent& event) {
  Finger& finger = fingers[event.finger];
  if (event.kind != PointerEvent::Up) finger.screen = event.position;  // it is lifted where it was last
  switch (event.kind) {
    case PointerEvent::Down:
      return Press(finger);
    case PointerEvent::Move:
      return Move(finger);
    case PointerEvent::Wheel:
      return Scroll(finger, event.notches);
    case PointerEvent::Up:
      Lift(finger, true);
      if (event.finger == kMouse) return;
      // A lifted finger is nowhere, so what it was over gets its PointerOut before the entry goes.
      LookUnder(finger, false);
      fingers.erase(event.finger);
  }
}

void FollowScene() {
  for (auto& [number, finger] : fingers)
    if (finger.down) LookUnder(finger);
}

// Objects still hear PointerUp and PointerOut, and drags end, unlike in Reset, which forgets the
// fingers without telling anyone.
void LiftAll() {
  for (auto& [number, finger] : fingers) {
    Lift(finger, false);
    LookUnder(finger, false);
  }
  fingers.clear();
}

void Reset() { fingers.clear(); }

}  // namespace Pointers
