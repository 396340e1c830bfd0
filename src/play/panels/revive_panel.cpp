/*
 * Counts down towards losing the level unless the player chooses first. Both buttons pass through
 * Choose, which blocks further choices and stops the count; a failed video lifts the block. Giving
 * up and running out of time share GiveUp.
 */
#include "play/panels/revive_panel.h"

#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/popups/popup_button_sound.h"
#include "core/running_level.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(RevivePanel, Component) {
  FIELDS(m_textTime);
  METHODS(RiviveOnclick, CloseOnclick);
}
COMPONENT(PanelReviveRedBlue, RevivePanel) {}
COMPONENT(PanelReviveStick, RevivePanel) {}

void RevivePanel::RiviveOnclick() {
  if (!Choose()) return;
  // The type is copied, so the reward needs nothing from the panel itself.
  WatchVideo("WATCH_AD_REVIVE", [type = Type()] {
    const GameInfo& info = *RunningLevel();
    // Copied before Revive, so the log doesn't depend on what that does to the record.
    int level = info.level, world = info.world;
    GameController::Revive();
    TrackingManager::ReviveLevel(level, world);
    MainController::ClosePopup(type);
  });
}

void RevivePanel::CloseOnclick() {
  if (!Choose()) return;
  GiveUp();
}

bool RevivePanel::Choose() {
  if (std::exchange(m_activated, true)) return false;
  PlayClick(*this);
  m_countdown.Stop();
  return true;
}

void RevivePanel::WatchVideo(const std::string& placement, std::function<void()> reward) {
  AdsManager::api->ShowVideoReward(placement, std::move(reward), [self = Ref(this)] {
    if (!self) return;
    self->m_activated = false;
    self->VideoFailed();
  });
}

Task RevivePanel::ICountdown(float seconds) {
  // Counted in a member, so a subclass can go on from the time left after a failed video. Rounding
  // up shows 9.3 as 10 and 0.2 as 1, and 0 is never shown.
  for (m_remainingTime = seconds; m_remainingTime > 0; m_remainingTime -= kPhysicsStep) {
    m_textTime->text = fmt::format("({})", std::ceil(m_remainingTime));
    Counted();
    co_await NextStep();
  }
  // Set directly, since Choose would play a click and stop the very task that runs here.
  m_activated = true;
  GiveUp();
}

void RevivePanel::GiveUp() {
  object->SetLocalScale(0);  // out of the closing curtain's way
  MainController::ClosePopup(Type());
  GameController::FailLevel();
  GameController::Quit(QuitGameReason::Fail, true);
}
