#pragma once
#include "core/popups/popup_base.h"

// Tells where the key of the chest lies that was found.
class PopupPreTreasureInfor : public PopupBase {
 public:
  Ref<FigureView> m_chest;
  Ref<TextView> m_text;

  void Started() override;

 protected:
  PopupType Type() const override { return PopupType::PreTreasureInfor; }
};
