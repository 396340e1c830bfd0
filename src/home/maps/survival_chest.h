#pragma once
#include "engine/engine.h"

// Waits behind the last survival island. Who wins there gets the first premium skin not owned yet, or coins.
class SurvivalChest : public Component {
 public:
  static constexpr const char *ANIM_OPEN = "open", *ANIM_SHOW = "show", *ANIM_IDLE = "idle";
  static constexpr const char* ANIM_BALL_LAUGH = "3_laugh";

  Ref<FigureView> m_chestSpineUnder, m_chestSpineTop;  // the ball sits between its two layers
  Ref<FigureView> m_ballInsideSpine;
  Ref<Object> m_popupReward;
  Ref<FigureView> m_skinSpine;  // in the popup, like all below
  Ref<Particles> m_leftFirework, m_rightFirework;
  Sound m_soundSkin;
  Ref<Object> m_tabText;
  Ref<Button> m_tabButton;
  int coinReward = 5000;

  bool owed = false;  // won, not paid yet

  void Created() override;
  void Close();
  void PayAtHome();  // what is owed, when the map is left before the chest was open
  void OnClick();
  void ContinueOnClick();

 private:
  void OnJumpToChest();
  void Pay();
  Task IPresentSkin();
};
