#pragma once
#include "core/popups/popup_type.h"
#include "engine/engine.h"

// What all popups have: a closing button, and a way to close themselves. Once it closes, PopupManager keeps taps away.
class PopupBase : public Component {
 public:
  virtual void CloseOnclick();

 protected:
  virtual PopupType Type() const = 0;
  void Close();
  Object* Panel() const { return object->Find("panel"); }  // grows and shrinks with the popup
};
