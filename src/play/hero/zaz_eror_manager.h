#pragma once
#include "engine/engine.h"

// Shows how long the ball's big form lasts, and offers to make it last once more for a video.
class ZazErorManager : public Component {
 public:
  Ref<Object> m_progress;  // the countdown
  Ref<Object> m_buttonAds;
  Ref<ImageView> m_processImage;

  void Created() override;
  void AdsGetFreeOnClick();

 private:
  void OnEatZazEror(float duration, std::string firstKey, std::string secondKey, bool hasAds);
  void OnZazErorActivate(bool isActive, std::string key, std::string secondKey);
  void OnActiveInput(bool active);
  void Hide();
  Task IExtend();

  float m_duration = 0;
  std::string m_firstKey, m_secondKey;  // of the last pickup
  bool m_hasAdsMoreTime = false;
  Ref<Object> m_user;  // who took it, where there are several heroes
  Tween m_countdownTween, m_scaleTween;
};
