/*
 * Leads the hero along a run of islands and starts their levels. OnShow restores or draws the run,
 * opens the map and, after a survival level, starts IShowLevelResult, which hops one island on,
 * back to the start or to the chest. survivalMapLevel in the config loader holds the progress and
 * picks the level to play, while m_destination holds where the hops will end. BackOnClick copies
 * the second into the first, so a player who leaves in the middle of the hops keeps the outcome.
 */
#include "home/maps/survival_map.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/save/data_key.h"
#include "core/save/saved_list.h"
#include "home/maps/survival_chest.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(SurvivalLevelUI, MapIsland) { FIELDS(m_iconSprites, m_lock); }
COMPONENT(SurvivalViewManager, Component) {
  FIELDS(config, m_chest, m_continueButton, m_restartButton, m_colorSelectButton);
}

// --- One island ---

void SurvivalLevelUI::Init(const LevelSurvival& level, int index, int saved) {
  m_levelName = level.levelName;
  worldLevelConfigIndex = static_cast<int>(level.season);
  // Worlds beyond the icons start over: with 4 icons, world 5 gets icon 1. At least one icon is
  // needed.
  m_icon->image = m_iconSprites.at(worldLevelConfigIndex % m_iconSprites.size());
  // With saved at 3, islands 0 to 3 are open and 4 is the first one locked.
  m_lock->object->SetActive(saved < index);
  Number(index, saved);
}

void SurvivalLevelUI::Unlock() {
  // On the way back to a level lost before, the islands are still open, so there is nothing to
  // fade.
  if (!m_lock->object->Active()) return;
  m_lock->color = Color();
  FadeTo(m_lock, 0, 1).OnComplete([this] {
    m_lock->object->SetActive(false);
    ActivateFlag(true);
  });
}

void SurvivalLevelUI::FadeLock(bool toVisible) {
  m_lock->object->SetActive(true);
  m_lock->color.a = toVisible ? 0 : 1;
  FadeTo(m_lock, toVisible ? 1 : 0, 1);
}

// --- Opening ---

void SurvivalViewManager::Created() {
  m_map = object->GetInChildren<IslandMap>(true);
  MainController::showSurvivalViewEvent.Listen(this, &SurvivalViewManager::OnShow);
  m_map->m_playButton->clickedEvent.Listen(this, &SurvivalViewManager::PlayOnClick);
  m_map->m_backButton->clickedEvent.Listen(this, &SurvivalViewManager::BackOnClick);
  m_continueButton->clickedEvent.Listen(this, &SurvivalViewManager::ContinueOnClick);
  m_restartButton->clickedEvent.Listen(this, &SurvivalViewManager::RestartOnClick);
}

void SurvivalViewManager::OnShow() {
  if (m_map->object->Active()) return;  // a result counts once
  // Comes before Open, since it sets the progress to 0 when no run is stored.
  const auto run = TakeRun();
  if (auto* world = ConfigLoader::instance->currentWorld()) m_map->m_scenery = world->background;
  m_map->Open(std::ssize(run), ConfigLoader::instance->survivalMapLevel);
  m_map->Dress(MainModel::currentSkin());
  m_destination = m_map->m_ballPosIndex;
  for (int i = 0; i < std::ssize(run); ++i) Island(i).Init(run[i], i, m_destination);
  m_chest->Close();
  OfferWayOn(false);
  ResetPlayButton();

  const auto& result = MainModel::levelResult;
  if (!result || result->playMode != PlayMode::Survival) return;
  m_map->ShowPlayButton(false);
  m_map->Run(IShowLevelResult(result->isComplete, result->coin));
}

// The saved run, or a new one. A level that has left its pool meanwhile is replaced.
std::vector<LevelSurvival> SurvivalViewManager::TakeRun() {
  auto names = LoadTexts(DataKey::SURVIVAL_ISLAND_LIST);
  if (names.empty()) ConfigLoader::instance->survivalMapLevel = 0;
  names.resize(config.size());
  std::vector<LevelSurvival> run;
  for (std::size_t i = 0; i < config.size(); ++i) {
    const auto& pool = config[i].levelList;
    auto level = std::ranges::find(pool, Trim(names[i]), &LevelSurvival::levelName);
    // Each pool needs a level, or there is nothing to draw. Draws know nothing of each other, so
    // islands with a common level in their pools may both get it.
    if (level == pool.end()) level = pool.begin() + Random::Between(0, static_cast<int>(pool.size()));
    run.push_back(*level);
    names[i] = level->levelName;
  }
  names.emplace_back();  // the stored list ends with a comma
  SaveList(DataKey::SURVIVAL_ISLAND_LIST, names);
  return run;
}

void SurvivalViewManager::EndRun() {
  Store::SetText(DataKey::SURVIVAL_ISLAND_LIST, "");
  ConfigLoader::instance->survivalMapLevel = m_destination = 0;
}

// --- The last level's outcome ---

Task SurvivalViewManager::IShowLevelResult(bool won, int coins) {
  const int played = m_map->m_ballPosIndex;
  const bool wonAll = won && played == m_map->Last();
  // With Last() at 9, a win on 3 leads to 4, a win on 9 to the chest and a new run from 0, and a
  // loss to 0. This and owed are set before the first wait, so that BackOnClick finds them
  // whenever it comes.
  m_destination = won && !wonAll ? played + 1 : 0;
  m_chest->owed = wonAll;
  if (won && !wonAll) ConfigLoader::instance->survivalMapLevel = m_destination;  // even if the game is closed now

  co_await Seconds(1);
  m_map->ShowOutcome(won, coins);
  if (won) TrackingManager::CompleteSurvivalLevel(played + 1);
  if (wonAll) {
    co_await IJumpToChest();
  } else if (won) {
    co_await Seconds(1);
    co_await IHopForward(m_destination);
  } else {
    co_await IJumpToStart();
  }
}

// With the ball on 0 and a target of 3 it hops to 1, 2 and 3; after a win it is a single hop.
Task SurvivalViewManager::IHopForward(int target) {
  for (int next = m_map->m_ballPosIndex + 1; next <= target; ++next) {
    ConfigLoader::instance->survivalMapLevel = next;
    co_await m_map->IHop(next);
    Island(next).Unlock();
    Island(next - 1).ActivateFlag(false);
  }
  co_await IDelayShowButtonPlay();
}

Task SurvivalViewManager::IJumpToStart() {
  // Kept before the hops change the ball's index: ContinueOnClick leads back to it, and a restart
  // locks the islands down from it.
  m_lastLevelReached = m_map->m_ballPosIndex;
  ConfigLoader::instance->survivalMapLevel = 0;
  for (int next = m_lastLevelReached - 1; next >= 0; --next) co_await m_map->IHop(next);
  OfferWayOn(true);
}

Task SurvivalViewManager::IJumpToChest() {
  co_await m_map->IHopTo(m_chest->object);
  jumpToChestEvent();
  auto paid = [this] { return !m_chest->owed; };
  co_await WaitUntil(paid);
  EndRun();  // who closes the game before can win the chest once more
}

// --- On, or once more from the start ---

void SurvivalViewManager::OfferWayOn(bool toShow) {
  // A loss on the first island leaves nothing to continue from, so just the restart is offered.
  m_continueButton->object->SetActive(toShow && m_lastLevelReached > 0);
  m_restartButton->object->SetActive(toShow);
}

void SurvivalViewManager::ContinueOnClick() {
  PlayClick(*this);
  AdsManager::api->ShowVideoReward([self = Ref(this)] {
    TrackingManager::Log("WATCH_AD_CONTINUE_SURVIVAL", {{"game_level_str", TrackingManager::CurrentLevelIndexString()},
                                                        {"login_index", TrackingManager::CurrentDailyLoginIndex()}});
    // The video may end long after the tap: the view can be gone, or the offer withdrawn by a
    // restart or a new opening. If only the map is closed, the progress is set without hops, for
    // the next opening.
    if (!self || !self->m_restartButton->object->Active()) return;
    self->OfferWayOn(false);
    self->m_destination = self->m_lastLevelReached;
    if (self->m_map->object->Active())
      self->m_map->Run(self->IHopForward(self->m_destination));
    else
      ConfigLoader::instance->survivalMapLevel = self->m_destination;
  });
}

void SurvivalViewManager::RestartOnClick() {
  PlayClick(*this);
  if (m_lastLevelReached > 0) Island(m_lastLevelReached).ActivateFlag(false);
  Island(0).ActivateFlag(true);
  TrackingManager::ImpressionRestartSurvival();
  OfferWayOn(false);
  m_map->Run(IDelayShowAllLock());
}

// From 3 it locks 3, 2 and 1, a second apart, then plays island 0; after a loss on 0 it plays at
// once.
Task SurvivalViewManager::IDelayShowAllLock() {
  for (int i = m_lastLevelReached; i > 0; --i) {
    Island(i).FadeLock(true);
    co_await Seconds(1);
  }
  PlayOnClick();
}

// --- Into the next level ---

void SurvivalViewManager::ResetPlayButton() {
  // Undoes what the end of the countdown in IDelayShowButtonPlay did to the button.
  Button& button = *m_map->m_playButton;
  button.interactable = true;
  button.Get<ImageView>()->color = Color();
  button.object->GetInChildren<TextView>(true)->text = "Play";
}

Task SurvivalViewManager::IDelayShowButtonPlay() {
  Button& button = *m_map->m_playButton;
  m_map->ShowPlayButton(true);
  // Five seconds, from 4 to 0, in which a tap can start the level earlier.
  for (int count = 4; count >= 0; --count) {
    button.object->GetInChildren<TextView>()->text = fmt::format("Play ({})", count);
    co_await Seconds(1);
  }
  ResetPlayButton();
  button.interactable = false;
  ColorTo(button.Get<ImageView>(), m_colorSelectButton, 0.2f);
  co_await Seconds(0.5f);
  PlayOnClick();
}

void SurvivalViewManager::PlayOnClick() {
  if (!m_map->ChooseLevel()) return;
  PlayClick(*this);
  const auto& island = Island(ConfigLoader::instance->survivalMapLevel);
  const int world = island.worldLevelConfigIndex;
  const int level = ConfigLoader::instance->GetLevelIndexByName(island.MyLevelName(), world);
  m_map->PlayLevel(world, level, PlayMode::Survival);
}

// What is still due when the player leaves is done at once.
void SurvivalViewManager::BackOnClick() {
  if (m_map->Left()) return;
  PlayClick(*this);
  m_map->Close();
  // Otherwise the next OnShow would play the same result again.
  MainModel::levelResult = nullptr;
  // Comes before the progress is written, so that the 0 EndRun puts into m_destination is what
  // gets stored. It leaves owed alone, which PayAtHome still needs.
  if (m_chest->owed) EndRun();
  ConfigLoader::instance->survivalMapLevel = m_destination;
  m_chest->PayAtHome();
}
