#pragma once
#include <vector>

#include "core/popups/popup_base.h"
#include "core/types.h"

struct ObjectModeDisplay {
  Ref<Object> modeDisplayTransform;  // a row with a button and the children "mask" and "notice"
  PlayMode playMode = PlayMode::Normal;
  int levelUnlock = 0;  // the global level after which the mode opens
  RECORD(modeDisplayTransform, playMode, levelUnlock)
};

// Lists the extra modes with their unlock levels, and starts them.
class PopupModeSelection : public PopupBase {
 public:
  Ref<ScrollView> m_scroll;
  std::vector<ObjectModeDisplay> m_modeDisplays;

  void Created() override;
  void Started() override { UpdateMask(); }
  void UpdateMask();
  void SortChildPositionByLevelUnlock();
  void RedBlueOnClick();
  void StickFightOnClick();
  void RamadanOnClick();
  void PremiumOnClick();

 private:
  PopupType Type() const override { return PopupType::ModeSelection; }
  void Show(ObjectModeDisplay& row);
  void Leave(PlayMode played);
  Task IWakeScroll();

  std::vector<PlayMode> m_playedModes;
};
