#pragma once
#include "engine/engine.h"

// Shows the special skin that the treasure room has just given.
class PopupClaimSkin : public Component {
 public:
  Ref<FigureView> m_skin;
  Ref<Object> m_buttonContinue, m_eff;
  Ref<ImageView> m_bg;
  Event<> closedEvent;

  void Started() override { Run(IShow()); }
  void ContinueOnClick();

 private:
  Task IShow();
  void Close();
};
