/*
 * Collects window events and fed input in queues and turns them, once a frame, into key states,
 * typed text and pointer events. The queues and the state of the current frame share one static
 * object. BeginFrame polls SDL, then settles keys and text; DeliverPointers comes later and passes
 * the fingers on to Pointers. Fed input joins the same queues, so it follows the same rules as
 * real input. Quitting and pausing skip the queues and act as soon as their event is polled.
 */
#include "engine/app/input.h"

#include <SDL.h>

#include <bitset>
#include <map>
#include <set>
#include <vector>

#include "engine/app/app.h"
#include "engine/app/modules.h"
#include "engine/render/window.h"
#include "engine/scene/object.h"
#include "engine/ui/keyboard_choice.h"
#include "engine/ui/pointers.h"

namespace {

const std::map<SDL_Keycode, Key> kKeys{
    {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},
    {SDLK_SPACE, Key::Space},
    {SDLK_ESCAPE, Key::Escape},
    {SDLK_AC_BACK, Key::Escape},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_TAB, Key::Tab},
    {SDLK_a, Key::A},
    {SDLK_d, Key::D},
    {SDLK_o, Key::O},
    {SDLK_p, Key::P},
    {SDLK_s, Key::S},
    {SDLK_1, Key::One},
    {SDLK_F1, Key::F1},
    {SDLK_F12, Key::F12},
};

struct KeyEvent {
  Key key;
  bool down;
};

using KeySet = std::bitset<32>;

struct State {
  // Indexed by the value of Key. The 16 keys fit in 32 bits, but operator[] doesn't check the
  // range, so a much longer enum needs a wider set.
  KeySet held, pressed, released;
  std::string typed;
  std::set<int> fingersDown;
  Vec2 pointer;  // 0..1 from the top left
  Ref<Object> selected;
  bool away = false;

  // Waiting for the next frame
  std::vector<KeyEvent> keys;
  std::vector<PointerEvent> pointers;
  std::string text;
} s;

std::size_t Bit(Key key) { return static_cast<std::size_t>(key); }

// A press and its release within one frame would go unseen: the release, and all after it, wait for the next frame.
void TakeUpKeys() {
  s.pressed.reset();
  s.released.reset();
  auto event = s.keys.begin();
  for (; event != s.keys.end(); ++event) {
    auto bit = Bit(event->key);
    // Key repeats and other events that change nothing are used up here, so a key that is kept
    // down counts as pressed in one frame.
    if (s.held[bit] == event->down) continue;
    // Down and up of Space in one frame: the down sets held and pressed, the up finds pressed set
    // and stops the loop. The next frame then begins with that up.
    if (s.pressed[bit] || s.released[bit]) break;
    s.held[bit] = event->down;
    (event->down ? s.pressed : s.released)[bit] = true;
  }
  s.keys.erase(s.keys.begin(), event);
}

Vec2 InWindow(Uint32 window, int x, int y) {
  // The ones here and the max below keep the division defined for a window without a size. Mouse
  // positions come in window units, so x 320 of 640 becomes 0.5.
  int width = 1, height = 1;
  SDL_GetWindowSize(SDL_GetWindowFromID(window), &width, &height);
  return Window::InPicture({static_cast<float>(x) / std::max(width, 1), static_cast<float>(y) / std::max(height, 1)});
}

// Keeps the low 31 bits of SDL's 64-bit id, so the number fits an int and is never negative.
int FingerNumber(SDL_FingerID id) { return static_cast<int>(id & 0x7fffffff); }

void Pause(bool paused) {
  s.away = paused;
  if (paused) {
    // Fingers may be lifted while the app is away without an event reaching it, so none stays
    // counted as down.
    s.fingersDown.clear();
    Pointers::LiftAll();
  }
  App::SetPaused(paused);
}

void TakeUp(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      App::Quit();
      break;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
        Pause(true);
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED || event.window.event == SDL_WINDOWEVENT_RESTORED)
        Pause(false);
      break;
    case SDL_APP_WILLENTERBACKGROUND:
      Pause(true);
      break;
    case SDL_APP_DIDENTERFOREGROUND:
      Pause(false);
      break;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      if (auto key = kKeys.find(event.key.keysym.sym); key != kKeys.end())
        s.keys.push_back({key->second, event.type == SDL_KEYDOWN});
      // Backspace brings no text event of its own, so it is put into the text in its place: "ab",
      // Backspace, "c" becomes "ab\bc".
      if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_BACKSPACE) s.text += '\b';
      break;
    case SDL_TEXTINPUT:
      s.text += event.text.text;
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      // SDL can also report a touch as a mouse event. The finger events below already cover it,
      // and it would count twice.
      if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
      s.pointers.push_back({event.type == SDL_MOUSEBUTTONDOWN ? PointerEvent::Down : PointerEvent::Up, kMouse,
                            InWindow(event.button.windowID, event.button.x, event.button.y)});
      break;
    case SDL_MOUSEMOTION:
      if (event.motion.which == SDL_TOUCH_MOUSEID) break;
      s.pointers.push_back(
          {PointerEvent::Move, kMouse, InWindow(event.motion.windowID, event.motion.x, event.motion.y)});
      break;
    case SDL_MOUSEWHEEL:
      s.pointers.push_back({PointerEvent::Wheel, kMouse,
                            InWindow(event.wheel.windowID, event.wheel.mouseX, event.wheel.mouseY),
                            event.wheel.preciseY});
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION: {
      auto kind = event.type == SDL_FINGERDOWN ? PointerEvent::Down
                  : event.type == SDL_FINGERUP ? PointerEvent::Up
                                               : PointerEvent::Move;
      // SDL gives finger positions as 0..1 already, so they skip the division in InWindow.
      s.pointers.push_back(
          {kind, FingerNumber(event.tfinger.fingerId), Window::InPicture({event.tfinger.x, event.tfinger.y})});
      break;
    }
    default:
      break;
  }
}

// As with keys, a finger that is lifted in the frame of its press is lifted in the next one.
std::vector<PointerEvent> PointersOfFrame() {
  std::vector<PointerEvent> now, later;
  std::set<int> pressed, waiting;
  for (auto& event : s.pointers) {
    // Down, Up, Down, Up of one finger spreads over three frames: Down, then Up and Down, then Up.
    // Other fingers aren't held back, unlike keys, where the first conflict stops the whole queue.
    if (event.kind == PointerEvent::Up && pressed.contains(event.finger)) waiting.insert(event.finger);
    if (event.kind == PointerEvent::Down) pressed.insert(event.finger);
    (waiting.contains(event.finger) ? later : now).push_back(event);
  }
  s.pointers = std::move(later);
  return now;
}

}  // namespace

namespace InputModule {

void Reset() {
  s = {};
  Pointers::Reset();
}

bool Away() { return s.away; }

void TakeUpEvents() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) TakeUp(event);
}

void BeginFrame() {
  TakeUpEvents();
  TakeUpKeys();
  // Text isn't spread over frames as keys are: all that has gathered becomes this frame's, and
  // without new text Typed() is empty.
  s.typed = std::exchange(s.text, {});
}

void DeliverPointers() {
  // The loop runs over a list of its own, so input fed by a handler joins the queue and waits for
  // the next frame.
  for (auto& event : PointersOfFrame()) {
    // A lift leaves the pointer where it was, so its position may be left empty, as the script's
    // "lift" does.
    if (event.kind != PointerEvent::Up) s.pointer = event.position;
    if (event.kind == PointerEvent::Down) s.fingersDown.insert(event.finger);
    if (event.kind == PointerEvent::Up) s.fingersDown.erase(event.finger);
    Pointers::Handle(event);
  }
  Pointers::FollowScene();
  KeyboardChoice::Advance();
}

}  // namespace InputModule

namespace Input {

bool Pressed(Key key) { return s.pressed[Bit(key)]; }
bool Released(Key key) { return s.released[Bit(key)]; }
bool Held(Key key) { return s.held[Bit(key)]; }
const std::string& Typed() { return s.typed; }
int TouchCount() { return static_cast<int>(s.fingersDown.size()); }
Vec2 Pointer() { return s.pointer * Screen::Size(); }

bool OnPhone() {
#if defined(__ANDROID__) || defined(__IPHONEOS__)
  return true;
#else
  return false;
#endif
}

void Select(Object* control) { s.selected = control; }
Object* Selected() { return s.selected; }

void FeedKey(Key key, bool down) { s.keys.push_back({key, down}); }
void FeedText(std::string_view text) { s.text += text; }
void FeedTouch(int finger, Vec2 position, bool down) {
  s.pointers.push_back({down ? PointerEvent::Down : PointerEvent::Up, finger, position});
}
void FeedTouchMove(int finger, Vec2 position) { s.pointers.push_back({PointerEvent::Move, finger, position}); }

}  // namespace Input
