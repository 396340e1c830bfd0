#pragma once
#include "core/popups/popup_base.h"
#include "meta/rewards/progress_chest.h"

// The stars of the event's levels open chests beside a bar; Play leads to the event's map.
class PopupEventRamadan : public PopupBase {
 public:
  Ref<ImageView> m_processImage;
  Ref<TextView> m_processText;
  std::vector<Ref<ProgressChest>> m_chests;

  void Started() override;
  void PointerDown() override;  // beside the buttons
  void PlayOnClick();

 private:
  PopupType Type() const override { return PopupType::EventRamadan; }
};
