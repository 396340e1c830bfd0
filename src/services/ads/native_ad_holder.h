#pragma once
#include "engine/engine.h"
#include "engine/services/services.h"

// The place of a native ad, in a panel or in the level. Absent while such ads are switched off.
class NativeAdHolder : public Component {
 public:
  std::string m_clickReport;  // the event that tells of a click; "" when somebody else does
  Event<> clickedEvent, impressionEvent;

  void Show(bool on);  // the loaded ad, if there is one
  void Fetch();
  void FetchWhenMet();  // once the player comes upon it

  void Created() override;

 private:
  void OnClicked();

  std::unique_ptr<NativeAd> m_ad;
};
