#pragma once
// The small popups of the core: the bonus level's end, the store's update, coins for a video, and the debug panel.
#include "engine/engine.h"

class PopupBonusLevelFail : public Component {  // time stands still behind it
 public:
  void Enabled() override { m_hold = TimeHold(this); }
  void OnClickSkip();
  void OnClickRetry();
  void ClosePopup();

 private:
  TimeHold m_hold;
};

class PopupUpdate : public Component {
 public:
  void UpdateOnclick();
  void CloseOnclick();
};

class PopupWatchAds : public Component {
 public:
  void Started() override;
  void CloseOnclick();
  void WatchAdsOnclick();

 private:
  void Close();
};

class PopupCheat : public Component {
 public:
  Ref<TextInput> m_inputLevel, m_inputWorld;
  Ref<Object> m_ingameConsole;

  void OkOnclick();
  void CloseOnlick() { object->SetActive(false); }
  void IngameConsoleOnClick();
};
