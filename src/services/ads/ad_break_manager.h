/*
 * Runs a timed, masked animation, opened and closed by events, and tells the requester when it is
 * over.
 */
#pragma once
// A short break with two small actors before an interstitial.
#include <functional>

#include "engine/engine.h"

class AdBreakManager : public Component {
 public:
  Ref<Object> m_adBreakContainer;
  Ref<ImageView> m_adBreakMask;
  Ref<FigureView> m_ballSpine, m_tvSpine;
  std::string m_ballBeginAnim, m_ballSurpriseAnim;
  std::string m_tvAppearAnim, m_tvIdleAnim, m_tvFlashAnim;
  float m_tvFlashIntervalDelay = 0.5f;

  void Created() override;
  void OnScheduleAdBreak(float showDuration, std::function<void()> completeCallback);
  void OnOpenAdBreak();
  void OnCloseAdBreak();

 private:
  Task ISchedule(float showDuration, std::function<void()> completeCallback);
  Task IWatchdog(float time, std::function<void()> completeCallback);
  Task IFlash();
  void Close();

  // The slots let one method stop what another started: the schedule and the watchdog stop each
  // other, and both stop the flashing.
  TaskSlot m_schedule, m_timeout, m_interval;
};
