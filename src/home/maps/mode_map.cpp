/*
 * Drives the maps of the separate modes, with an IslandMap for the drawing and a record in kModes
 * for what differs. The mode's show event leads to OnShow, which picks up the last result if it
 * belongs to this mode, opens the map and sets up the islands. If there is a result,
 * IShowLevelResult then plays it out step by step. Play, retry and a tap on an island compete for
 * the one choice that ChooseLevel grants per visit.
 */
#include "home/maps/mode_map.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"

struct ModeMapRecord {
  PlayMode mode;
  Event<>& showEvent;
  std::vector<int> (SavedProgress::*loadPoints)() const;
  int (*totalStars)();
  bool wearsPlayerSkin, playsSavedLevel;  // Play goes on from the level reached, whichever was won last
  bool hasMusic;                          // which the home screen plays until the map closes
};

namespace {
// A mode that a subclass returns from Mode() needs a row here, because Created uses the found
// record without checking that there is one.
const ModeMapRecord kModes[] = {
    {PlayMode::PremiumMode, MainController::showPremiumViewEvent, &SavedProgress::LoadPremiumModePoint,
     MainModel::GetTotalPremiumModeStars, false, false, true},
    {PlayMode::Ramadan, MainController::showRamadanViewEvent, &SavedProgress::LoadRamadanPoints,
     MainModel::GetTotalRamadanStars, true, true, false},
    {PlayMode::RedBlue, MainController::showRedBlueViewEvent, &SavedProgress::LoadRedBluePoints,
     MainModel::GetTotalRedBlueStars, false, false, true},
    {PlayMode::StickFight, MainController::showStickFightViewEvent, &SavedProgress::LoadStickPoint,
     MainModel::GetTotalStickFightStars, false, false, true},
};
}  // namespace

COMPONENT(ModeLevelUI, MapIsland) { FIELDS(m_iconSprites, m_starContainer, m_treasure); }
COMPONENT(PremiumLevelUI, ModeLevelUI) {}
COMPONENT(RedBlueLevelUI, ModeLevelUI) {}
COMPONENT(STLevelUI, ModeLevelUI) {}

COMPONENT(ModeMap, Component) { FIELDS(m_starText); }
COMPONENT(PremiumViewManager, ModeMap) {}
COMPONENT(RedBlueViewManager, ModeMap) {}
COMPONENT(STViewManager, ModeMap) {}

// --- One island ---

void ModeLevelUI::Init(const LevelConfig& level, int index, int saved, bool hasLevelResult) {
  const bool locked = saved < index;
  if (m_iconSprites.empty())
    m_icon->grey = locked;
  else
    m_icon->image = m_iconSprites.at(locked);
  // The false or true of locked has served as index 0 or 1 of the two sprites above.
  Number(index, saved);
  // With a result to show, the animation is left to IShowLevelResult, which plays it on the next
  // island after the hop.
  if (index == saved && !hasLevelResult) PlayAnim("up-down");
  m_treasure->SetActive(ConfigLoader::IsBossLevel(level.levelPath));
}

void ModeLevelUI::UpdateStar(int collectedStars) {
  m_starContainer->SetActive(true);
  int index = 0;
  // With 2 stars collected, children 0 and 1 keep their colour and the rest turn grey.
  for (Object* star : m_starContainer->Children()) star->Get<ImageView>()->grey = index++ >= collectedStars;
}

// --- The map ---

void ModeMap::Created() {
  m_mode = std::ranges::find(kModes, Mode(), &ModeMapRecord::mode);
  m_map = object->GetInChildren<IslandMap>(true);
  m_mode->showEvent.Listen(this, &ModeMap::OnShow);
  m_map->m_playButton->clickedEvent.Listen(this, &ModeMap::PlayOnClick);
  m_map->m_retryButton->clickedEvent.Listen(this, &ModeMap::RetryOnClick);
  m_map->m_backButton->clickedEvent.Listen(this, &ModeMap::BackOnClick);
}

int ModeMap::SavedLevel() const { return *ConfigLoader::instance->MapLevelOf(Mode()); }

// Counts by asking for levels until one is missing, so the numbers must run from 0 without a gap.
int ModeMap::LevelCount() const {
  int count = 0;
  while (ConfigLoader::instance->GetLevel(0, count, Mode())) ++count;
  return count;
}

void ModeMap::OnShow() {
  m_result = MainModel::levelResult;
  if (m_result && m_result->playMode != Mode()) m_result = nullptr;
  m_map->Open(LevelCount(), m_result ? m_result->mapLevel : SavedLevel());
  // Read back from the map, because Open clamps the index to the islands there are.
  currentLevel = m_map->m_ballPosIndex;
  if (m_mode->wearsPlayerSkin) m_map->Dress(MainModel::currentSkin());
  m_starText->text = std::to_string(m_mode->totalStars());
  TakeRescuedSkin();  // its island shows that it is free
  InitIslands();
  if (!m_result) return;
  m_map->ShowPlayButton(false);
  m_map->Run(IShowLevelResult());
}

void ModeMap::TakeRescuedSkin() {
  if (!m_result || m_result->skin <= 0) return;
  const std::string skin = std::to_string(m_result->skin);
  // A price of 0 makes it a gift; a skin already owned is left alone when the level is won or
  // played again.
  if (!MainModel::IsSkinUnlock(skin)) MainController::BuyCoinSkin(0, skin);
}

void ModeMap::InitIslands() {
  const auto points = (ConfigLoader::instance->*m_mode->loadPoints)();
  const int saved = SavedLevel();
  for (int i = 0; i <= m_map->Last(); ++i) {
    auto& island = m_map->At<ModeLevelUI>(i);
    island.Init(*ConfigLoader::instance->GetLevel(0, i, Mode()), i, saved, MainModel::levelResult != nullptr);
    // Islands past the saved level get neither stars nor a listener. The others can be given one
    // on each visit without doubling, since Open has just built them anew.
    if (i > saved) continue;
    if (i < std::ssize(points)) island.UpdateStar(points[i]);
    island.Get<Button>()->interactable = true;
    island.Get<Button>()->clickedEvent.Listen(this, [this, i] { ItemOnClick(i); });
  }
}

// One second after opening comes the outcome. After a loss it ends there, with retry in place of
// play; after the last level neither button is shown. Otherwise the heroes hop on a second later,
// and play returns once they have landed. It runs on the map, so closing the map stops it.
Task ModeMap::IShowLevelResult() {
  co_await Seconds(1);
  m_map->ShowOutcome(m_result->isComplete, m_result->coin);
  m_map->m_retryButton->object->SetActive(!m_result->isComplete);
  if (!m_result->isComplete || currentLevel == m_map->Last()) co_return;

  co_await Seconds(1);
  const int next = currentLevel + 1;
  co_await m_map->IHop(next);
  m_map->At<ModeLevelUI>(currentLevel).ActivateFlag(false);
  m_map->At<ModeLevelUI>(next).PlayAnim("up-down");
  m_map->ShowPlayButton(true);
}

// --- Into a level, and back home ---

void ModeMap::PlayOnClick() {
  if (!m_map->ChooseLevel()) return;
  PlayClick(*this);
  // currentLevel remains the level just played, even after the hop, so a win adds 1 here: level 4
  // won leads to 5. On the last island min keeps the level within the map.
  const int next = currentLevel + (m_result && m_result->isComplete ? 1 : 0);
  m_map->PlayLevel(0, m_mode->playsSavedLevel ? SavedLevel() : std::min(next, m_map->Last()), Mode());
}

void ModeMap::RetryOnClick() {
  // The result is tested first; otherwise a retry without one would use up the visit's only
  // choice.
  if (!m_result || !m_map->ChooseLevel()) return;
  PlayClick(*this);
  m_map->PlayLevel(0, m_result->mapLevel, Mode());
}

void ModeMap::ItemOnClick(int itemLevel) {
  if (!m_map->ChooseLevel()) return;
  PlayClick(*this);
  m_map->At<ModeLevelUI>(itemLevel).OnClick();
  // The choice is taken at once, but the level starts half a second later. Until then the back
  // button still works, and Close stops this task.
  m_map->Run(IStartLater(itemLevel));
}

Task ModeMap::IStartLater(int level) {
  co_await Seconds(0.5f);
  m_map->PlayLevel(0, level, Mode());
}

void ModeMap::BackOnClick() {
  // Once PlayLevel has run, going back would close the map under a level that is about to start.
  if (m_map->Left()) return;
  PlayClick(*this);
  m_map->Close();
  // Cleared so that the next opening doesn't show the same outcome again.
  MainModel::levelResult = nullptr;
  if (m_mode->hasMusic) MainController::ActivateEventModeView(Mode(), false);
}
