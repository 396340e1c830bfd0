#pragma once
#include "engine/engine.h"

// An arrow swings over zones, from the middle to one end, back and to the other. The zone below it multiplies a reward.
class MultiplierBar : public Component {
 public:
  std::vector<float> m_multiplierList{2, 3, 4, 5};  // from the ends to the middle
  ::Ease m_rewardMultiplierEase = Ease::Linear;
  float m_arrowCycleDuration = 4;   // there and back on both sides
  Ref<Rect> m_arrow;                // hangs on the middle
  Ref<Rect> m_multiplierContainer;  // its first children are the zones up to the middle, pinned to the left end
  std::vector<Ref<TextView>> m_multiplierZoneLabels;  // of all zones, from left to right

  Event<> movedEvent;

  void Created() override;
  void Begin() { m_swing.Run(this, RewardMultiplierAnimation()); }
  void Stop() { m_swing.Stop(); }
  float GetCurrentMultiplier() const;

 private:
  Task RewardMultiplierAnimation();
  void MoveArrow(float x);

  float m_rewardMultiplierCurrentX = 0;
  TaskSlot m_swing;
};
