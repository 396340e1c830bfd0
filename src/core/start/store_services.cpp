/*
 * Ties the store and the notification service to the game through three components that outlive
 * scene changes. Reviews are asked for by a call to Rate, while the update check and the update
 * itself answer events of SystemController. The check reports through flags in SystemVariable, one
 * of which holds back the opening of the home screen. The reminder is set up as soon as its
 * component is created.
 */
#include "core/start/store_services.h"

#include "core/main_controller.h"
#include "core/start/system_controller.h"
#include "engine/services/services.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(InAppReviewManager, Component) {}
COMPONENT(InAppUpdateManager, Component) {}
COMPONENT(NotificationManager, Component) {}

// --- Review ---

void InAppReviewManager::Created() {
  KeepAcrossScenes(object);
  instance = this;
}

void InAppReviewManager::Rate() {
  // The cover stays up until the store answers; the callback takes it down after success and
  // failure alike.
  MainController::ActiveLoading(true, 0);
  TheServices().store->AskForReview([](std::string error) {
    if (error.empty()) {
      LogInfo("InAppReviewManager - Android review success");
      TrackingManager::Impression("IMPRESSION_IN_APP_REVIEW");
    } else {
      LogInfo("InAppReviewManager - Android review fail:{}", error);
      // The answer comes later, so the component is looked up again instead of being captured.
      if (instance) instance->DirectlyOpen();
    }
    MainController::ActiveLoading(false, 0);
  });
}

void InAppReviewManager::DirectlyOpen() { TheServices().store->OpenPage(ApplicationId()); }

// --- Update ---

void InAppUpdateManager::Created() {
  KeepAcrossScenes(object);
  instance = this;
  SystemController::initInappUpdateEvent.Listen(this, &InAppUpdateManager::OnInit);
  SystemController::doUpdateEvt.Listen(this, &InAppUpdateManager::OnDoUpdate);
}

void InAppUpdateManager::OnInit() {
  if (!TheServices().store->Exists()) {  // the home screen waits for this answer
    SystemVariable::inAppUpdateReady = true;
    return;
  }
  TheServices().store->CheckUpdate([](bool available, std::string error) {
    // Set before the error is looked at: a failed check must release the home screen too.
    SystemVariable::inAppUpdateReady = true;
    if (!error.empty()) return LogInfo("InAppUpdateManager - Check update fail:{}", error);
    LogInfo("InAppUpdateManager - Check update successful");
    SystemVariable::showInAppUpdate = available;
    if (available) LogInfo("InAppUpdateManager - New update available");
  });
}

void InAppUpdateManager::OnDoUpdate() {
  // Withdrawn as the update starts, whatever comes of it.
  SystemVariable::showInAppUpdate = false;
  TheServices().store->RunUpdate([] { LogInfo("InAppUpdateManager - finish update"); });
}

// --- The evening reminder ---

void NotificationManager::Created() {
  KeepAcrossScenes(object);
  constexpr const char* kChannel = "notification-18h";
  constexpr int kId = 1000;
  constexpr Ticks kHour = 3600 * kTicksPerSecond;
  auto& notifications = *TheServices().notifications;
  auto status = notifications.StatusOf(kId);
  // This runs at each creation, so a reminder that is already known under this id is left as it
  // is.
  if (status == Notifications::Status::Scheduled || status == Notifications::Status::Delivered) return;
  // Midnight of the local day; 18 hours on top make it 18:00, and the last argument repeats it
  // every 24 hours.
  Ticks today = WallClock::FromDay(WallClock::DayOf(WallClock::Local()));
  notifications.AddChannel({kChannel, "Channel 18h", "Generic notifications"});
  notifications.Schedule(
      kChannel, {kId, "Time to relax with PLINTO now!", "Let's play and enjoy", today + 18 * kHour, 24 * kHour});
}
