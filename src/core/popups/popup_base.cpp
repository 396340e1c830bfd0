/*
 * Closes a popup by handing its type to MainController; the button's way in adds the click sound.
 */
#include "core/popups/popup_base.h"

#include "core/main_controller.h"
#include "core/popups/popup_button_sound.h"

COMPONENT(PopupBase, Component) { METHODS(CloseOnclick); }

void PopupBase::CloseOnclick() {
  PlayClick(*this);
  Close();
}

void PopupBase::Close() { MainController::ClosePopup(Type()); }
