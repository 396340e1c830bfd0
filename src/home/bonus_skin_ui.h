#pragma once
#include "engine/engine.h"

// A new skin is presented: the ball in it rises into a light and goes over to the avatar.
class BonusSkinUI : public Component {
 public:
  Ref<Object> m_bonusSkin;  // the panel
  Ref<Rect> m_light, m_spineRect;
  Ref<FigureView> m_spine;

  void Created() override;
  void OnBonusSkin(const std::string& skin);

 private:
  Task IPresent();
  Vec2 m_restScale;
  TaskSlot m_presenting;
};
