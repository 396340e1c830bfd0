#pragma once
// The small popups of the core: the bonus level's end, the store's update, coins for a video, and the debug panel.
#include "core/popups/popup_base.h"

class PopupBonusLevelFail : public PopupBase {  // time stands still behind it
 public:
  void Enabled() override { m_hold = TimeHold(this); }
  void OnClickSkip();
  void OnClickRetry();

 private:
  PopupType Type() const override { return PopupType::LevelBonusFail; }
  TimeHold m_hold;
};

class PopupUpdate : public PopupBase {
 public:
  void UpdateOnclick();
  void CloseOnclick() override;

 private:
  PopupType Type() const override { return PopupType::Update; }
};

class PopupWatchAds : public PopupBase {
 public:
  void Enabled() override;
  void Disabled() override;
  void WatchAdsOnclick();

 private:
  PopupType Type() const override { return PopupType::WatchAds; }
};

class PopupCheat : public Component {
 public:
  Ref<TextInput> m_inputLevel, m_inputWorld;
  Ref<Object> m_ingameConsole;

  void OkOnclick();
  void CloseOnlick() { object->SetActive(false); }
  void IngameConsoleOnClick();
};
