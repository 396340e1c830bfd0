#pragma once
// The small parts of the home screen that live by themselves.
#include "engine/engine.h"

// The player's coins, counted up or down to each new value.
class CoinBarUI : public Component {
 public:
  Ref<TextView> m_textCoin;

  void Created() override;
  void Started() override;
  void OnUpdateCoin(int coin);

 private:
  int m_currentCoins = 0;  // as shown
  Tween m_coinTween;
};

// Covers the screen while something loads, for a few seconds at most.
class CircleLoading : public Component {
 public:
  Ref<Object> m_fader;  // its children are the looks to choose from

  void Created() override;
  void OnActive(bool active, int childIndex);

 private:
  Task IHideLater();
};

// Stops the game while the device has no connection, where the remote values ask for one.
class InternetUI : public Component {
 public:
  Ref<Object> m_panel;

  void Started() override;

 private:
  Task IWatch();
  TimeHold m_hold;
};

// The player's ball in its skin. It idles, and every few seconds shows one of its moods.
class BallUi : public Component {
 public:
  static constexpr float S_MAX_TIME_IDLE = 5;

  Ref<FigureView> m_spine;
  float m_idleTime = S_MAX_TIME_IDLE;
  std::vector<std::string> m_animations{"3_laugh",     "5_skinbuy",    "7_getads1", "8_getads2", "9_like",
                                        "10_coineyes", "11_hearteyes", "12_wow",    "13_glass",  "14_glass2",
                                        "15_glass3",   "16_glass4",    "17_glass5", "tayphai",   "taytrai"};

  void Created() override;
  void Started() override;
  void SetAnimation(const std::string& animation);  // instead, for good

 private:
  Task IIdle();
  bool m_customAnim = false;
};
