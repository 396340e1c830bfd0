/*
 * Builds one page for each world from the first one on the maps up to m_endWorld, then a closing
 * page for the unknown one. The scroll view counts its pages from 0, so the way from a world to
 * its page and back goes through m_firstWorld. A tap carries no world of its own: the levels that
 * open are those of the page the scroll view is on.
 */
#include "home/maps/world_view.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "home/main_scene.h"
#include "home/maps/level_pages.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(WorldView, Component) { FIELDS(m_textWorld, m_scroll, m_page, m_lockWorld); }

namespace {
constexpr float kLockedWorldFill = 0.8f;
constexpr Color kLockedWorldColor{0.36f, 0.47f, 0.66f, 1};
}  // namespace

void WorldView::Created() {
  MainController::activeReadyEvent.Listen(this, [this](bool ready) { m_ready = ready; });
}

void WorldView::Started() {
  auto& progress = *ConfigLoader::instance;
  m_firstWorld = FirstWorldOnMaps(progress.worldLevel);
  // Beyond the end of the catalogue the player's own world still gets a page: with 10 worlds and
  // worldLevel 12 the end is 13.
  m_endWorld = std::max<int>(std::ssize(progress.worlds()), progress.worldLevel + 1);
  for (int world = m_firstWorld; world < m_endWorld; ++world) AddWorld(world);
  Instantiate(m_lockWorld.Shared(), Instantiate(m_page.Shared(), m_scroll->content));
  m_scroll->pageEvent.Listen(this, &WorldView::OnWorldSelectChange);
  m_scroll->GoToPage(progress.worldLevel - m_firstWorld, false);
}

void WorldView::Enabled() {  // again: back to where the player is
  // m_endWorld is 0 until Started has built the pages; before that there is nothing to scroll to.
  if (m_endWorld > 0) m_scroll->GoToPage(ConfigLoader::instance->worldLevel - m_firstWorld, false);
}

void WorldView::AddWorld(int world) {
  auto& progress = *ConfigLoader::instance;
  const auto& worlds = progress.worlds();
  const auto& config = worlds[CatalogueWorld(world, std::ssize(worlds), RemoteConfig::worldLoopBegin)];
  const bool unlocked = progress.worldLevel >= world;

  Object* page = Instantiate(m_page.Shared(), m_scroll->content);
  Object* island = Instantiate(Load<Template>(config.worldPrefab).Shared(), page);
  island->Find("lock")->SetActive(!unlocked);
  island->Get<Button>()->interactable = unlocked;
  island->Get<Button>()->clickedEvent.Listen(this, &WorldView::ItemOnclick);
  if (!unlocked) island->Find("spine")->Get<FigureView>()->FlashTo(kLockedWorldColor, kLockedWorldFill);
  if (world == progress.worldLevel) island->Find("ball")->SetActive(true);
}

void WorldView::OnWorldSelectChange(int page) {
  const auto& worlds = ConfigLoader::instance->worlds();
  const int world = m_firstWorld + page;
  // The page after the last world maps to m_endWorld itself and gets question marks. Titles count
  // from 1.
  m_textWorld->text =
      world < m_endWorld ? fmt::format("{}.{}", world + 1, worlds[world % worlds.size()].worldName) : "???";
}

void WorldView::ItemOnclick() {
  // Taps are dropped until activeReadyEvent has reported true, and again after it reports false.
  if (!m_ready) return;
  PlayClick(*this);
  MainController::ShowWorldLevels(m_firstWorld + m_scroll->Page(), 0);
  TrackingManager::Impression("IMPRESSION_SELECT_LEVEL");
}
