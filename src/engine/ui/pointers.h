#pragma once
// Brings fingers and the mouse to what lies under them: the topmost control or image of the interface, else the
// colliders of the level. Game code uses the hooks of Component and the widgets instead.
#include <cstdint>

#include "engine/base/math.h"

class Object;
enum class Hook : std::uint32_t;

struct PointerEvent {
  enum Kind { Down, Move, Up, Wheel } kind;
  int finger;         // kMouse or the finger's number
  Vec2 position;      // 0..1 from the top left
  float notches = 0;  // of the wheel, upwards
};
constexpr int kMouse = -1;

namespace Pointers {
void Handle(const PointerEvent& event);
void FollowScene();  // what moved under a resting finger
void LiftAll();      // without taps
void Reset();
Object* Under(Vec2 world);             // what a tap there would reach
void Tell(Object* object, Hook hook);  // one of the pointer hooks; no object: nothing
}  // namespace Pointers
