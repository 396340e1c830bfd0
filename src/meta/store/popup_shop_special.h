#pragma once
#include "core/popups/popup_base.h"

// Three offers, drawn anew at each opening: a premium skin and coins for a video each, and a heart for coins.
class PopupShopSpecial : public PopupBase {
 public:
  Ref<ImageView> m_iconItem1;
  Ref<TextView> m_textItem2, m_priceItem3;
  Ref<Button> m_buttonItem1, m_buttonItem2, m_buttonItem3;

  void Created() override;
  void Enabled() override;

  void Item1Onclick();
  void Item2Onclick();
  void Item3Onclick();

 private:
  PopupType Type() const override { return PopupType::SpecialShop; }
  void ShowAffordable();

  std::string m_skin;
  int m_coin = 0, m_heartPrice = 0;
};
