#pragma once
#include "services/ads/native_ad_holder.h"

// A billboard with a native ad, which asks for a fresh one when it comes into view some time after the last.
class ObjectAdsPubScale : public Component {
 public:
  Ref<NativeAdHolder> m_adHolder;
  float m_refreshTime = 30;

  void Started() override;
  void Frame() override;
  void Seen() override;
  void AppPaused(bool paused) override;

 private:
  void OnDisableNativeAdHolder(bool disable);
  void OnClicked();
  void OnImpression();

  bool m_hasTime = false;    // the ad has been seen, and its time runs
  bool m_clickedAd = false;  // the player left the game through it
  float m_time = 0;
};
