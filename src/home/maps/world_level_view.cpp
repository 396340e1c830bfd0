/*
 * Opens the list of levels at a given page, fills its pages as the player leafs, and closes it
 * again. OnShow loads the data, adds pages and then moves the scroll view, whose page event spawns
 * islands and changes the background. The ready event locks buttons and dragging while a level
 * starts, and OnShow raises it anew to unlock them.
 */
#include "home/maps/world_level_view.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/popups/popup_type.h"
#include "core/remote/remote_config.h"
#include "core/save/player_pref_controller.h"
#include "home/coin_shower.h"
#include "home/maps/level_selection_page.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(WorldLevelView, Component) {
  FIELDS(m_panel, m_scroll, m_pageSample, m_textStar, m_currentBg, m_lastBg, m_buttonSurvival, m_buttonModeSelection,
         m_winObject, m_failObject, m_coins);
  METHODS(CloseOnclick, SurvivalOnClick, ModeSelectionOnClick);
}

void WorldLevelView::Created() {
  MainController::showWorldLevelsEvent.Listen(this, &WorldLevelView::OnShow);
  MainController::activeReadyEvent.Listen(this, &WorldLevelView::OnActiveReady);
  MainController::showLevelResultInLevelSelectionEvent.Listen(this, &WorldLevelView::OnShowLevelResult);
  m_scroll->pageEvent.Listen(this, &WorldLevelView::OnChangePage);
}

void WorldLevelView::OnShow(int worldIndex, int pageIndex) {
  auto& progress = *ConfigLoader::instance;
  m_textStar->text = std::to_string(MainModel::totalStar);
  m_buttonSurvival->SetActive(progress.fakeMapLevel() >= RemoteConfig::levelShowButtonSurvival);
  m_buttonModeSelection->SetActive(RemoteConfig::homeFeatureUnlockRemoteConfig.modeSelection.CheckUnlock());
  MainModel::challengeCompletedLevel = progress.LoadChallengeCompletedLevels();
  PlayerPrefController::LoadPremiumPoints();
  m_panel->SetActive(true);
  MainController::ActiveReady(true);
  MainController::ToggleMainPanel(false);

  AddMissingPages();
  // pageIndex counts within the world: if that world begins on page 4, a 1 leads to page 5.
  // AddMissingPages has to come first, as it fills m_levelPages.
  m_scroll->GoToPage(FirstPageOf(m_levelPages, worldIndex) + pageIndex, false);
}

// All at the first opening; later more only when the player has come into a new world.
void WorldLevelView::AddMissingPages() {
  auto& progress = *ConfigLoader::instance;
  std::vector<int> levels;
  for (const WorldLevelConfig& world : progress.worlds()) levels.push_back(std::ssize(world.levels));
  m_levelPages = LevelPages(levels, progress.worldLevel);
  // With 6 pages made and 8 needed, it makes just those at 6 and 7. Pages made before keep their
  // content, so a new world must add its pages at the end.
  while (m_pages.size() < m_levelPages.size()) {
    auto* page = Instantiate(m_pageSample.Shared(), m_scroll->content)->Get<LevelSelectionPage>();
    page->Init(m_levelPages[m_pages.size()]);
    m_pages.push_back(page);
  }
}

// --- Leafing ---

void WorldLevelView::OnChangePage(int pageIndex) {
  // The neighbours are filled as well, so that a drag doesn't reveal an empty page; the range
  // check drops -1 at page 0.
  for (int near = pageIndex - 1; near <= pageIndex + 1; ++near)
    if (near >= 0 && near < std::ssize(m_pages)) m_pages[near]->SpawnAllIsland();
  ShowBackground(m_levelPages[pageIndex].world);
}

void WorldLevelView::ShowBackground(int world) {
  auto image = Load<Texture>(ConfigLoader::instance->GetWorldByIndex(world)->background);
  // Pages with the same background start no fade when the player leafs between them.
  if (m_currentBg->image == image) return;
  m_lastBg->image = std::exchange(m_currentBg->image, image);
  // At the first background there is no former image, so the layer above stays clear rather than
  // fading out blank.
  m_lastBg->color.a = m_lastBg->image ? 1 : 0;
  FadeTo(m_lastBg, 0, 0.25f);
}

void WorldLevelView::OnActiveReady(bool ready) {
  m_ready = ready;
  m_scroll->SwitchOn(ready);
}

// --- The result of a repeated level ---

void WorldLevelView::OnShowLevelResult(std::shared_ptr<LevelResult> levelResult) {
  m_winObject->SetActive(levelResult->isComplete);
  m_failObject->SetActive(!levelResult->isComplete);
  m_coins->CreateCompleteCoin(levelResult->coin);
}

// --- Buttons: none of them while a level is starting ---

void WorldLevelView::Close() {
  m_panel->SetActive(false);
  // An opening without a result must not show the last one.
  m_winObject->SetActive(false);
  m_failObject->SetActive(false);
  MainController::ToggleMainPanel(true);
}

void WorldLevelView::CloseOnclick() {
  if (!m_ready) return;
  PlayClick(*this);
  Close();
}

void WorldLevelView::SurvivalOnClick() {
  if (!m_ready) return;
  Close();
  TrackingManager::ImpressionSurvival();
  PlayClick(*this);
  MainController::ShowSurvivalView();
}

void WorldLevelView::ModeSelectionOnClick() {
  if (!m_ready) return;
  PlayClick(*this);
  // The list stays open beneath the popup.
  MainController::OpenPopup(PopupType::ModeSelection, true);
}
