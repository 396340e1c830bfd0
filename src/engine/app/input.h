#pragma once
// Keys and fingers. The mouse counts as a finger.
#include <string>
#include <string_view>

#include "engine/base/math.h"

class Object;

enum class Key {
  Left,
  Right,
  Up,
  Down,
  Space,
  Escape,
  Enter,
  Tab,
  A,
  D,
  O,
  P,
  S,
  One,
  F1,
  F12,
};

namespace Input {
bool Pressed(Key key);  // this frame
bool Released(Key key);
bool Held(Key key);
const std::string& Typed();  // text of this frame; '\b' takes one character back
int TouchCount();
Vec2 Pointer();                // the latest finger or the mouse, in pixels from the top left
bool OnPhone();                // touch zones then act only while a finger is on the screen
void Select(Object* control);  // the control that the keyboard starts from; none: nothing is selected
Object* Selected();

// For tests and input scripts: taken up by the next frame. Positions are 0..1 from the top left.
void FeedKey(Key key, bool down);
void FeedText(std::string_view text);
void FeedTouch(int finger, Vec2 position, bool down);
void FeedTouchMove(int finger, Vec2 position);
}  // namespace Input
