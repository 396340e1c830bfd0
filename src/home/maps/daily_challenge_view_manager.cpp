/*
 * Runs the daily challenge panel of the home screen. Enable shows the panel, starts the countdown
 * and calls Init, which fills the chest's progress and loads the islands; once they stand, later
 * visits reuse them. A tap on an island or on the play button ends in Play, and m_way lets one
 * visit start one level. The chest pays its reward when the stars suffice. The state of the event
 * lives in the main model and is read anew on each use.
 */
#include "home/maps/daily_challenge_view_manager.h"

#include "core/config/config_loader.h"
#include "core/config/game_constant.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "home/maps/world_level_island.h"

COMPONENT(DailyChallengeViewManager, Component) {
  FIELDS(m_panel, m_levelContainer, m_places, m_background, m_timerText, m_playerSpine, m_chestSpine, m_starProgressBar,
         m_starProgressText, m_chestOpenAnim, m_chestOpenIdleAnim, m_chestIdleAnim, m_chestIdleCompleteAnim);
  METHODS(OnClickPlay, OnClickChest);
}

namespace {

constexpr int kLevels = GameConstant::S_DAILY_CHALLENGE_LEVEL_AMOUNT;
constexpr int kStarsForChest = GameConstant::S_DAILY_CHALLENGE_STAR_COUNT;
constexpr int kCoinsInsteadOfSkin = 5000;  // for who owns all that the chest could hold

// Returns the model's own pointer by reference, so each use sees the present challenge. It can be
// null: Enable, OnClickPlay and OnClickChest check that before they go on.
auto& Challenge() { return MainModel::dailyChallengeInfo; }

const WorldLevelConfig& ChallengeWorld() {
  return *ConfigLoader::instance->GetWorldByIndex(Challenge()->m_currentWorld);
}

}  // namespace

// --- Shown and hidden ---

void DailyChallengeViewManager::Created() {
  MainController::changeSkinEvent.Listen(this, &DailyChallengeViewManager::OnUpdateCurrentSkin);
}

void DailyChallengeViewManager::Enable() {
  m_panel->SetActive(true);
  if (!Challenge()) return;
  m_timerCoroutine.Run(this, ICountDown());
  Init();
  GameExtension::SetSkin(m_playerSpine, MainModel::currentSkin());
}

void DailyChallengeViewManager::Disable() {
  m_panel->SetActive(false);
  m_timerCoroutine.Stop();
  // Stopping m_levelStart cancels a level that still waits in IPlayLater. Only LevelChosen is
  // taken back below; at LevelBegins, PlayGame has been called, so the way stays closed and
  // readiness isn't returned.
  m_levelStart.Stop();
  if (m_way == Way::LevelChosen) {  // and isn't played after all
    m_way = Way::Staying;
    MainController::ActiveReady(true);
  }
}

void DailyChallengeViewManager::OnUpdateCurrentSkin(const std::string&, const std::string& newSkin) {
  GameExtension::SetSkin(m_playerSpine, newSkin);
}

Task DailyChallengeViewManager::ICountDown() {
  for (;;) {
    // The end is read before the text is written, so the text is refreshed once more before the
    // loop breaks and EndEvent is called. An event that is over at the start gets there without
    // waiting a second.
    const bool ended = Challenge()->DailyChallengeEnded();
    m_timerText->text = Challenge()->TimeString();
    if (ended) break;
    co_await Seconds(1);
  }
  Challenge()->EndEvent();
}

// --- Its levels ---

void DailyChallengeViewManager::Init() {
  if (m_initialized) return;
  CheckChestProgress();
  m_background->image = Load<Texture>(ChallengeWorld().background);
  // m_initialized is set only after the islands are set up. If the panel is closed and opened
  // while they load, Running() prevents a second set; after a failed load the next Enable tries
  // again.
  if (!m_instantiateCoroutine.Running()) m_instantiateCoroutine.Run(this, IInstantiateLevels());
}

Task DailyChallengeViewManager::IInstantiateLevels() {
  auto island = co_await LoadLater<Template>(ChallengeWorld().levelPrefab);
  const auto entries = co_await InstantiateLater(island.Shared(), kLevels, m_levelContainer);
  if (entries.empty()) {
    LogError("failed to instantiate daily challenge level");
    co_return;
  }
  for (int level = 0; Object * entry : entries) SetupLevel(*entry->Get<WorldLevelIsland>(), level++);
  m_initialized = true;
}

void DailyChallengeViewManager::SetupLevel(WorldLevelIsland& entry, int level) {
  const int world = Challenge()->m_currentWorld, current = Challenge()->m_currentLevel;
  entry.UpdateText(std::to_string(level + 1));
  // With the current level at 3, islands 0 to 3 can be tapped, 3 also plays its animation, and 4
  // onwards are locked. The labels count from 1, so island 3 reads "4".
  entry.UpdateIcon(current < level);
  entry.InitBallAndIcon(world, level);
  entry.InitPreTreasureObject(world, level);
  entry.DisplayStar(level <= current, Challenge()->GetStarLevel(level));
  entry.UpdateCrown(false, false);
  if (level == current) entry.PlayCurrentAnim();
  // Islands beyond the end of m_places keep the position they were created with.
  if (level < std::ssize(m_places)) entry.Get<Rect>()->SetAnchored(m_places[level]);
  auto* button = entry.Get<Button>();
  button->interactable = level <= current;
  button->clickedEvent.Listen(this, [this, level] { ItemOnclick(level); });
}

void DailyChallengeViewManager::ItemOnclick(int level) {
  if (m_way != Way::Staying) return;
  PlayClick(*this);
  // Readiness is withdrawn for the half second before the level starts; Disable gives it back if
  // the panel closes within that time.
  MainController::ActiveReady(false);
  m_way = Way::LevelChosen;
  m_levelStart.Run(this, IPlayLater(level));
}

Task DailyChallengeViewManager::IPlayLater(int level) {
  co_await Seconds(0.5f);
  Play(level);
}

void DailyChallengeViewManager::OnClickPlay() {
  if (m_way != Way::Staying || !Challenge()) return;
  PlayClick(*this);
  Play(Challenge()->m_currentLevel);
}

void DailyChallengeViewManager::Play(int level) {
  m_way = Way::LevelBegins;
  MainController::PlayGame(Challenge()->m_currentWorld, level, PlayMode::DailyChallenge, true, false);
}

// --- The chest ---

void DailyChallengeViewManager::CheckChestProgress() {
  // Clamped so that surplus stars don't overfill the bar: 34 count as 30/30, while 18 give 18/30
  // and a fill of 0.6.
  const int stars = std::clamp(Challenge()->TotalStars(), 0, kStarsForChest);
  m_chestSpine->object->SetActive(!Challenge()->RewardCollected() && !Challenge()->EventEnded());
  m_chestSpine->Play(stars < kStarsForChest ? m_chestIdleAnim : m_chestIdleCompleteAnim, true);
  m_starProgressBar->fill = static_cast<float>(stars) / kStarsForChest;
  m_starProgressText->text = fmt::format("{}/{}", stars, kStarsForChest);
}

void DailyChallengeViewManager::OnClickChest() {
  if (!Challenge()) return;
  // Missing stars are checked first, so 29 of 30 bring the "Collect" notice even when the event
  // has ended.
  if (Challenge()->TotalStars() < kStarsForChest)
    MainController::ShowNotice(fmt::format("Collect {} stars to claim this reward!", kStarsForChest));
  else if (Challenge()->RewardAvailable())
    OpenChest();
  else if (Challenge()->RewardCollected())
    MainController::ShowNotice("Reward collected!\n See you tomorrow!");
  else if (Challenge()->EventEnded())
    MainController::ShowNotice("Event ended!\n See you tomorrow!");
}

void DailyChallengeViewManager::OpenChest() {
  const std::string skin = Challenge()->CollectReward();
  if (skin.empty()) MainController::BonusCoin(kCoinsInsteadOfSkin);  // paid at once, even if the player leaves now
  // The skin is captured by value because OpenChest has returned long before the opening animation
  // completes and runs this.
  auto present = [this, skin] {
    m_chestSpine->object->SetActive(false);
    if (!skin.empty()) MainController::OnUnlockSkinHome(skin);
    m_chestSpine->Play(m_chestOpenIdleAnim, true);
  };
  m_chestSpine->Play(m_chestOpenAnim, false).OnComplete(present);
}
