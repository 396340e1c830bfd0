#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// The banner that tells the level's challenge, and celebrates when it is met.
class ChallengeDisplay : public Component {
 public:
  Ease m_ease = Ease::OutBack;
  float m_showTime = 2;
  Ref<TextView> m_descriptionText;
  Ref<ImageView> m_completeIcon;
  Ref<Rect> m_descriptionRect;               // the banner
  std::vector<Image> m_completeIconSprites;  // open, met
  Ref<Object> m_effectCompleteObject;        // a crown with its "light", flies into the banner
  Ref<Object> m_iconCrown, m_completeFinishPos;
  Ref<Object> m_tick, m_firework;
  Ease m_tickEase = Ease::OutBack;
  Sound m_audioAppear, m_audioComplete;

  void Started() override;
  void Frame() override;

 private:
  void OnUpdateDescription(std::string description);
  void OnDisplay();
  void OnCompleteChallenge();
  Task IComplete();
  Task IShow(bool met);
  Task IShowMet();  // slides in anew
  Task ITestShow();
  void ShowEffectTick();

  bool m_showing = false;
  TaskSlot m_show;
};
