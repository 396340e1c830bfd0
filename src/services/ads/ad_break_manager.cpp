/*
 * Covers the screen with a mask and two animated figures for a set time, then calls the requester
 * back. A scheduled break runs two tasks: one opens, waits and closes, the other is a watchdog set
 * one second later. If the break is closed from outside, the first task stops and the watchdog
 * gives the answer. The open and close events can also be used without a schedule, and then nobody
 * is called back.
 */
#include "services/ads/ad_break_manager.h"

#include "core/main_controller.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(AdBreakManager, Component) {
  FIELDS(m_adBreakContainer, m_adBreakMask, m_ballSpine, m_tvSpine, m_ballBeginAnim, m_ballSurpriseAnim, m_tvAppearAnim,
         m_tvIdleAnim, m_tvFlashAnim, m_tvFlashIntervalDelay);
}

namespace {

// About 0.78, the opacity at which the fade of the mask ends.
constexpr float kMaskAlpha = 200.0f / 255;

void Report(const char* event) {
  TrackingManager::Log(
      event, {{"feature_name", "ads-break-inter"}, {"game_level_str", TrackingManager::CurrentLevelIndexString()}});
}

}  // namespace

void AdBreakManager::Created() {
  m_adBreakContainer->SetActive(false);
  MainController::scheduleAdBreakEvent.Listen(this, &AdBreakManager::OnScheduleAdBreak);
  MainController::openAdBreakEvent.Listen(this, &AdBreakManager::OnOpenAdBreak);
  MainController::closeAdBreakEvent.Listen(this, &AdBreakManager::OnCloseAdBreak);
}

// Whichever of the two ends first stops the other, so that the caller hears once.
void AdBreakManager::OnScheduleAdBreak(float showDuration, std::function<void()> completeCallback) {
  // For a break of 3 seconds the watchdog is due after 4, so it acts only if the schedule hasn't
  // finished by then.
  m_timeout.Run(this, IWatchdog(showDuration + 1, completeCallback), Until::Destroyed);
  m_schedule.Run(this, ISchedule(showDuration, completeCallback), Until::Destroyed);
}

Task AdBreakManager::ISchedule(float showDuration, std::function<void()> completeCallback) {
  OnOpenAdBreak();
  co_await RealSeconds(showDuration);
  Close();
  // Stopped before the callback, or the watchdog would answer a second time; a break started
  // inside the callback also keeps its own watchdog.
  m_timeout.Stop();
  if (completeCallback) completeCallback();
}

Task AdBreakManager::IWatchdog(float time, std::function<void()> completeCallback) {
  co_await RealSeconds(time);
  m_adBreakContainer->SetActive(false);
  m_interval.Stop();
  m_schedule.Stop();
  if (completeCallback) completeCallback();
}

void AdBreakManager::OnOpenAdBreak() {
  Report("MASK_CLOSE");
  m_adBreakContainer->SetActive(true);
  m_adBreakMask->color = {0, 0, 0, 0};
  FadeTo(m_adBreakMask, kMaskAlpha, 0.1f).RealTime();
  m_ballSpine->Play(m_ballBeginAnim, false).OnComplete([this] { m_ballSpine->Play(m_ballSurpriseAnim, true); });
  m_tvSpine->Play(m_tvAppearAnim, false).OnComplete([this] {
    m_tvSpine->Play(m_tvIdleAnim, true);
    // The flashes start once the figure has appeared, so they don't play over its entrance.
    m_interval.Run(this, IFlash(), Until::Destroyed);
  });
}

Task AdBreakManager::IFlash() {
  for (;;) {
    float length = m_tvSpine->Play(1, m_tvFlashAnim, false).Length();
    // With a delay of 0.5 and a flash of 1.5 seconds, flashes start 2 seconds apart.
    co_await RealSeconds(m_tvFlashIntervalDelay + length);
  }
}

void AdBreakManager::Close() {
  Report("MASK_OPEN");
  m_interval.Stop();
  // A fade still running would write its own alpha over the zero set next.
  KillTweens(m_adBreakMask);
  m_adBreakMask->color.a = 0;
  m_adBreakContainer->SetActive(false);
}

void AdBreakManager::OnCloseAdBreak() {
  m_schedule.Stop();  // the watchdog still answers whoever waits
  Close();
}
