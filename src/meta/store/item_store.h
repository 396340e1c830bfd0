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

// A cell that a veil can darken.
class VeiledCell : public Component {
 public:
  Ref<ImageView> m_mask;

  void UpdateMaskColor(float transparent, float fadeTime);  // 0 s: at once
};

class StoreItemUI : public VeiledCell {
 public:
  Ref<Object> m_iconImage, m_getButton, m_soldOutText;
  Ref<TextView> m_valueText;

 protected:
  void ShowSoldOut(bool soldOut, float fadeTime = 0);
  void FlyIcons(int count);
};
