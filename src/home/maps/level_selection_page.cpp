/*
 * Fills one page of the level list and starts the level that is tapped. Init has to come before
 * SpawnAllIsland, since the world, the islands and the premium levels are all derived from m_page.
 * The islands are created over time, then placed, set up and faded in together. Taps count only
 * while m_ready is true, which follows activeReadyEvent.
 */
#include "home/maps/level_selection_page.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "home/maps/world_level_island_premium.h"

COMPONENT(LevelSelectionPage, Component) { FIELDS(m_content, m_world, m_levels, m_premium); }

void LevelSelectionPage::Created() {
  MainController::activeReadyEvent.Listen(this, [this](bool ready) { m_ready = ready; });
}

const WorldLevelConfig& LevelSelectionPage::World() const {
  return *ConfigLoader::instance->GetWorldByIndex(m_page.world);
}

// --- Filling ---

void LevelSelectionPage::SpawnAllIsland() {
  if (std::exchange(m_spawned, true)) return;
  // Runs until the page is destroyed: were it cut off earlier, m_spawned would stay true and the
  // page would remain empty.
  Run(ISpawnAllIsland(), Until::Destroyed);
}

Task LevelSelectionPage::ISpawnAllIsland() {
  auto island = Load<Template>(World().levelPrefab);
  auto islands = co_await InstantiateLater(island.Shared(), m_page.levels, m_levels);
  if (islands.empty()) {
    LogError("failed to instantiate levels");
    m_spawned = false;  // tried again when the player comes near
    co_return;
  }
  Instantiate(Load<Template>(World().worldPrefab).Shared(), m_world);
  for (int i = 0; i < std::ssize(islands); ++i) {
    islands[i]->Get<Rect>()->SetAnchored(PlaceOnPage(i));
    SetUp(islands[i]->Get<WorldLevelIsland>(), m_page.levelStart + i);
  }
  SpawnPremium();
  auto* group = m_content->Get<CanvasGroup>();
  group->alpha = 0;
  FadeTo(group, 1, 0.25f);
}

void LevelSelectionPage::SetUp(WorldLevelIsland* island, int level) {
  auto& progress = *ConfigLoader::instance;
  const int world = m_page.world, number = progress.GetFakeLevelIndex(level, world);
  // Pairs compare by world first, then by level. With {2, 5} reached, {1, 11} is behind the
  // player, {2, 5} is the current level and {2, 6} is locked.
  const std::pair<int, int> here{world, level}, reached{progress.worldLevel, progress.mapLevel};

  island->UpdateText(ConfigLoader::GetLevelString(world, level, ""));
  island->UpdateIcon(here > reached);
  island->InitBallAndIcon(progress.GetWorldIndex(&World()), level);
  island->InitPreTreasureObject(world, level);
  island->DisplayStar(here < reached, progress.LoadLevelPoint(world, level));
  const bool challenge = World().levels[level].levelChallenge.challengeType != LevelChallengeType::None;
  const auto& completed = MainModel::challengeCompletedLevel;
  island->UpdateCrown(challenge, std::ranges::find(completed, number) != completed.end());
  if (here == reached) island->PlayCurrentAnim();

  auto* button = island->Get<Button>();
  button->interactable = here <= reached;
  button->isMain = here == reached;
  button->clickedEvent.Listen(this, [this, level] { ItemOnclick(level); });
}

void LevelSelectionPage::SpawnPremium() {
  // Each page of a world takes the next three premium levels. Of five, page 1 gets 3 and 4; with
  // only two, first is 3 and last is 2, so nothing is created and the holder is hidden.
  const int first = m_page.indexInWorld * kPremiumOnPage;
  const int last = std::min<int>(first + kPremiumOnPage, std::ssize(World().premiumLevels));
  for (int level = first; level < last; ++level) {
    Object* island = Instantiate(Load<Template>(World().levelPremiumPrefab).Shared(), m_premium);
    island->Get<WorldLevelIslandPremium>()->Init(m_page.world, level);
  }
  m_premium->SetActive(first < last);
}

// --- Into a level ---

void LevelSelectionPage::ItemOnclick(int level) {
  PlayClick(*this);
  if (!m_ready) return;
  // Withdrawn before the wait in IPlay, not after it: taps still arrive in that half second, and
  // another one would start a second PlayGame.
  MainController::ActiveReady(false);
  Run(IPlay(level));
}

Task LevelSelectionPage::IPlay(int level) {
  co_await Seconds(0.5f);
  MainController::PlayGame(m_page.world, level, PlayMode::Normal, true, false);
}
