#pragma once
#include "engine/engine.h"

// How many stars the next skin needs. The level's stars fly in one by one, and the bar fills with them.
class StarLadder : public Component {
 public:
  float m_starPathDuration = 0.3f, m_starPathDelay = 0.15f;
  float m_unlockSkinPunchScaleStrength = 0.2f;
  float m_unlockSkinProgressUpdateDuration = 1;
  Ref<ImageView> m_skinAvatar, m_skinUnlockProgressFill;
  Ref<TextView> m_skinUnlockProgressLabel;
  Ref<Object> m_skinUnlockEffect;  // when the skin is reached
  Ref<Object> m_dummyStar;         // lies inactive where the flights are drawn
  Ref<Object> m_starIcon;          // where they end

  void Init(int wonStars);          // shows the bar as it was before them; not at all when no skin is left to reach
  Task ICollect(Ref<Object> from);  // where the stars come from

 private:
  void Launch(const Object* from, int step);
  void Arrived(int step);
  void ShowCount(float stars);

  int m_wonStars = 0, m_startCount = 0, m_endCount = 0, m_maxCount = 0;
};
