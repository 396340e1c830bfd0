#pragma once
// What the stores of boosters and of event goods share: a row of cells, and the player's picture and hearts, which
// appear with the first purchase. What was bought flies there.
#include "core/popups/popup_base.h"

class ItemStore : public PopupBase {
 public:
  Ref<Object> m_liveObj;
  Ref<TextView> m_heartText;
  Ref<ImageView> m_avatar;
  Ref<Object> m_destination;

  void Created() override;
  void Receive(const Object* icon, int count);  // copies of the icon fly to the player
};

class StoreItemUI : public Component {
 public:
  Ref<Object> m_iconImage, m_getButton, m_soldOutText;
  Ref<ImageView> m_mask;  // a veil over what is sold out
  Ref<TextView> m_valueText;

 protected:
  void ShowSoldOut(bool soldOut);
  void FlyIcons(int count);
};
