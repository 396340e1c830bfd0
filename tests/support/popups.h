/*
 * Opens popups by type through the game's own manager and presses their buttons by path. The
 * canvas has to exist before the manager is made under it.
 */
#pragma once
// The game's own popups on a canvas of their own.
//
//   auto* wheel = Open<PopupLuckySpin>(PopupType::LuckySpin);
//   Tap(wheel, "panel/side/spin");
#include "core/main_controller.h"
#include "core/popups/popup_manager.h"
#include "support/game.h"

class PopupTest : public GameTest {
 protected:
  PopupTest() {
    canvas->Add<Canvas>();
    popups = Make(R"({
      "components": [{"class": "Rect", "anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]}, {"class": "PopupManager", "m_mask": "mask"}],
      "children": [{"name": "mask", "active": false, "components": [
        {"class": "Rect", "anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]}, {"class": "ImageView", "color": "#22304aaa"}]}]
    })",
                  canvas);
  }

  template <class Popup>
  Popup* Open(PopupType type) {
    MainController::OpenPopup(type, true);
    // The popup is looked for only after some frames, which its opening needs.
    RunSeconds(0.6f);
    return popups->GetInChildren<Popup>();
  }
  // Calls the button itself instead of feeding a touch, so it doesn't matter what lies over it.
  // The path begins at the popup's object and must exist.
  static void Tap(Component* popup, const char* path) { popup->object->Find(path)->Get<Button>()->Click(); }

  Object* canvas = NewObject("canvas");
  Object* popups;
};
