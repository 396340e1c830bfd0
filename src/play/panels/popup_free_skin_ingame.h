#pragma once
#include "engine/engine.h"

// Offers the skin that the ball found inside a level.
class PopupFreeSkinIngame : public Component {
 public:
  Ref<FigureView> m_ballSpine;
  Ref<Object> m_fireworkVfx;  // hidden until the skin is taken
  Sound m_audioClaimSkin;

  void Started() override;
  void GetOnClick();

 private:
  void ClaimSkin();
  void SpawnUniqueSkinEffect();
  Task DelayClosePopup();

  std::string m_skin;
  bool m_ready = false;
};
