#pragma once
#include "core/popups/popup_type.h"
#include "engine/engine.h"

// The last chance after the last heart: a video brings the hero back to the checkpoint, else the level is lost when the
// count runs out. The level goes on behind it.
class RevivePanel : public Component {
 public:
  Ref<TextView> m_textTime;

  void Started() override { Count(CountdownDuration()); }
  void RiviveOnclick();
  void CloseOnclick();

 protected:
  virtual PopupType Type() const = 0;
  virtual float CountdownDuration() const { return 10; }
  virtual void Counted() {}      // the time left has changed
  virtual void VideoFailed() {}  // the buttons work again, the count stands

  void Count(float seconds) { m_countdown.Run(this, ICountdown(seconds)); }
  bool Choose();  // false when a choice is made already; it stops the count
  void WatchVideo(const std::string& placement, std::function<void()> reward);

  float m_remainingTime = 0;

 private:
  Task ICountdown(float seconds);
  void GiveUp();

  bool m_activated = false;  // a choice is made, or its video runs
  TaskSlot m_countdown;
};

// The ball's panel comes in several layouts, and offers to skip a level that was lost too often.
class PanelRivive : public RevivePanel {
 public:
  Ref<ImageView> m_buttonReviveImage;
  Ref<FigureView> m_ball;
  Image m_alternateButtonSprite;
  std::string m_alternateAnimation;
  Ref<Object> m_timerBar;
  Ref<ImageView> m_timerProgress;
  Ref<Object> m_buttonSkipAd, m_buttonSkipFree;

  void Created() override;
  void Started() override;
  void Destroyed() override;
  void SkipOnClick(bool isAdButton);

 protected:
  PopupType Type() const override { return PopupType::Revive; }
  float CountdownDuration() const override;
  void Counted() override;
  void VideoFailed() override { Count(m_remainingTime); }

 private:
  int m_popupVersion = 0;
};

class PanelReviveRedBlue : public RevivePanel {
  PopupType Type() const override { return PopupType::ReviveRedBlue; }
};

class PanelReviveStick : public RevivePanel {
  PopupType Type() const override { return PopupType::ReviveStick; }
};
