/*
 * Offers the game modes, locks those the player hasn't reached and marks unlocked ones not yet
 * played. UpdateMask works out each row's unlock level and look, and
 * SortChildPositionByLevelUnlock then orders the rows by that level, so it has to run second. A
 * tap starts the mode's first level or shows its map, records the mode as played and closes the
 * popup.
 */
#include "core/popups/popup_mode_selection.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupModeSelection, PopupBase) {
  FIELDS(m_scroll, m_modeDisplays);
  METHODS(RedBlueOnClick, StickFightOnClick, RamadanOnClick, PremiumOnClick);
}

namespace {

// Lies above the 900 up to which Show names a level, so such a mode reads "Coming soon..."
// instead.
constexpr int kNever = 999;

// Ramadan and RedBlue take their level from the remote configuration and StickFight stays closed;
// other modes keep the value set in their own row.
int UnlockLevel(const ObjectModeDisplay& row) {
  if (row.playMode == PlayMode::Ramadan) return RemoteConfig::levelShowButtonSurvival;
  if (row.playMode == PlayMode::RedBlue) return RemoteConfig::levelUnlockRedBlue;
  if (row.playMode == PlayMode::StickFight) return kNever;
  return row.levelUnlock;
}

// A mode that was never played starts with its first level at once.
void Enter(PlayMode mode, int reached, void (*showMap)()) {
  if (reached == 0) {
    MainController::ActiveReady(false);
    return MainController::PlayGame(0, 0, mode, true, false);
  }
  showMap();
  // Premium mode has no event view to switch on; its map is all that is shown.
  if (mode != PlayMode::PremiumMode) MainController::ActivateEventModeView(mode, true);
}

}  // namespace

void PopupModeSelection::Created() {
  m_playedModes = ConfigLoader::instance->LoadPlayedModes();
  m_scroll->SwitchOn(false);
  Run(IWakeScroll());
}

Task PopupModeSelection::IWakeScroll() {
  co_await Seconds(0.5f);
  m_scroll->SwitchOn(true);
}

void PopupModeSelection::UpdateMask() {
  for (auto& row : m_modeDisplays) Show(row);
}

void PopupModeSelection::Show(ObjectModeDisplay& row) {
  // Written back into the row because the sorting reads it from there.
  row.levelUnlock = UnlockLevel(row);
  // The level itself must be passed: with levelUnlock 5 the mode is locked at progress 5 and opens
  // at 6. Premium mode is never locked.
  bool locked = row.playMode != PlayMode::PremiumMode && row.levelUnlock >= ConfigLoader::instance->fakeMapLevel();
  bool isNew = std::ranges::find(m_playedModes, row.playMode) == m_playedModes.end();
  Object* mask = row.modeDisplayTransform->Find("mask");
  mask->SetActive(locked);
  row.modeDisplayTransform->Find("notice")->SetActive(!locked && isNew);
  row.modeDisplayTransform->GetInChildren<Button>(true)->interactable = !locked;
  if (locked)
    mask->GetInChildren<TextView>(true)->text =
        row.levelUnlock <= 900 ? "Unlock at level " + std::to_string(row.levelUnlock) : "Coming soon...";
}

void PopupModeSelection::SortChildPositionByLevelUnlock() {
  std::ranges::stable_sort(m_modeDisplays, {}, &ObjectModeDisplay::levelUnlock);
  // Moving each row to the end in turn leaves them all in sorted order. The sort is stable, so
  // rows with equal levels keep their places.
  for (auto& row : m_modeDisplays) row.modeDisplayTransform->SetLast();
}

// Once recorded here, the mode no longer shows its "notice" mark the next time the popup is
// created.
void PopupModeSelection::Leave(PlayMode played) {
  ConfigLoader::instance->SavePlayedModes(played, true);
  Close();
}

void PopupModeSelection::RedBlueOnClick() {
  PlayClick(*this);
  Enter(PlayMode::RedBlue, ConfigLoader::instance->redBlueMapLevel, [] { MainController::ShowRedBlueView(); });
  Leave(PlayMode::RedBlue);
}

void PopupModeSelection::StickFightOnClick() {
  PlayClick(*this);
  Enter(PlayMode::StickFight, ConfigLoader::instance->stickMapLevel, [] { MainController::ShowStickFightView(); });
  Leave(PlayMode::StickFight);
}

// Doesn't go through Enter: the Ramadan view is shown even if the mode was never played.
void PopupModeSelection::RamadanOnClick() {
  PlayClick(*this);
  MainController::ShowRamadanView();
  Leave(PlayMode::Ramadan);
}

void PopupModeSelection::PremiumOnClick() {
  PlayClick(*this);
  TrackingManager::Impression("IMPRESSION_PREMIUM_WORLD");
  Enter(PlayMode::PremiumMode, ConfigLoader::instance->premiumModeMapLevel, [] { MainController::ShowPremiumView(); });
  Leave(PlayMode::PremiumMode);
}
