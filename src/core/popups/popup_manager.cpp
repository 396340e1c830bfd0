/*
 * Turns open and close events into a sequence of popups. A type stands in m_prev from the moment
 * it starts to open until its closing motion has ended, while m_popups holds the instance only
 * until closing starts. New requests wait in m_queue as long as m_prev has an entry. The path is
 * OnOpenPopup, OpenPopup and IOpen, later OnClosePopup and Closed, and then GoOn, which opens the
 * next one or takes the mask away. Leaving a level or opening the game scene drops what no longer
 * belongs.
 */
#include "core/popups/popup_manager.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"

COMPONENT(PopupManager, Component) {
  FIELDS(m_mask, m_cheat, m_cheatLeaderBoard, m_cheatButtons, m_cheatLeaderBoardButton);
  METHODS(CheatLeftOnclick, CheatCenterOnclick, CheatRightOnclick, CheatLeaderBoardCenterOnClick);
}

namespace {

constexpr float kMotion = 0.25f;
constexpr int kLeaderBoardTaps = 7;

// These ask about the running level: elsewhere they make no sense.
constexpr PopupType kOfLevel[] = {PopupType::Pause,       PopupType::Revive,         PopupType::ReviveRedBlue,
                                  PopupType::ReviveStick, PopupType::LevelBonusFail, PopupType::LuckyChest,
                                  PopupType::BoostItems};
bool OfLevel(PopupType type) { return std::ranges::find(kOfLevel, type) != std::end(kOfLevel); }

Task IReset(int* counter) {
  co_await Seconds(1);
  *counter = -1;
}

// A clear pane over a closing popup: it takes the taps that come too late, also for what lies behind.
void Cover(Object* popup) {
  Object* pane = NewObject("pane", popup);
  auto* rect = pane->Add<Rect>();
  // Anchors in opposite corners and no extra size stretch the pane over the whole popup.
  rect->SetAnchors({0, 0}, {1, 1});
  rect->SetSize({0, 0});
  rect->SetAnchored({0, 0});
  pane->Add<ImageView>()->color = {0, 0, 0, 0};
}

}  // namespace

void PopupManager::Created() {
  Instance = this;
  MainController::openPopupEvent.Listen(this, &PopupManager::OnOpenPopup);
  MainController::closePopupEvent.Listen(this, &PopupManager::OnClosePopup);
  MainController::worldChangeEvent.Listen(this, &PopupManager::OnWorldChange);
  MainController::openSceneEvent.Listen(this, &PopupManager::OnOpenScene);
  MainController::clearAllPrevPopupEvent.Listen(this, &PopupManager::OnClearAllPrevPopup);
  GameController::finishEvent.Listen(this, [this](Vec2, Vec2) { OnLevelLeft(); });
  GameController::quitEvent.Listen(this, [this](QuitGameReason, bool) { OnLevelLeft(); });
}

// --- Opening ---

std::string PopupManager::Address(PopupType type) {
  std::string address = "popup";
  for (char letter : EnumName(type)) {
    // The first capital gets a dash too, which separates it from "popup": ReviveRedBlue becomes
    // "popup-revive-red-blue".
    if (letter >= 'A' && letter <= 'Z') address += '-';
    address += letter;
  }
  return ToLower(address);
}

void PopupManager::OnOpenPopup(PopupType type, bool playAnim) {
  bool isOpen = std::ranges::find(m_prev, type) != m_prev.end();
  // Refused are a popup already on the screen, a second WatchAds while one is open or loading, and
  // a popup of the level once that level has been left.
  if (OnScreen(type) || (type == PopupType::WatchAds && isOpen) || (m_levelLeft && OfLevel(type))) return;
  m_mask->object->SetActive(true);
  // WatchAds doesn't wait: it opens on top of whatever is showing. Other types queue up behind the
  // current one.
  if (m_prev.empty() || type == PopupType::WatchAds)
    OpenPopup(type, playAnim);
  else
    m_queue.push_back(type);
}

// Having an entry isn't enough, because the Ref in it turns empty when its object is destroyed by
// other means.
bool PopupManager::OnScreen(PopupType type) const {
  auto shown = m_popups.find(type);
  return shown != m_popups.end() && shown->second;
}

bool PopupManager::ShowsAny() const {
  return std::ranges::any_of(m_popups, [](const auto& shown) { return bool(shown.second); });
}

void PopupManager::OpenPopup(PopupType type, bool playAnim) {
  m_mask->color = type == PopupType::LuckySpin ? Color{1, 1, 1, 1} : Color{0, 0, 0, 0.8f};
  // Entered before the template is fetched, so that requests arriving during the wait are queued
  // instead of opening alongside.
  m_prev.push_back(type);
  Run(IOpen(type, playAnim));
}

Task PopupManager::IOpen(PopupType type, bool playAnim) {
  // This reference stays valid across the wait below, even if other types are added meanwhile,
  // because std::map doesn't move its elements.
  TemplateAsset& popup = m_templates[type];
  if (!popup) popup = co_await LoadLater<Template>(Address(type));
  if (!popup || (m_levelLeft && OfLevel(type))) {  // logged already, or too late; the next one gets its turn
    std::erase(m_prev, type);
    GoOn();
    co_return;
  }
  if (OnScreen(type)) co_return;  // it was on its way when all were forgotten, and asked for again
  Object* instance = Instantiate(popup.Shared(), object);
  m_popups[type] = instance;
  if (Object* panel = instance->Find("panel")) {
    panel->SetLocalScale(playAnim ? 0 : 1);
    // Runs in real time, since a popup such as PopupBonusLevelFail holds the game's time while it
    // is open.
    ScaleTo(panel, 1, playAnim ? kMotion : 0).Ease(Ease::OutBack).RealTime();
  }
}

// --- Closing ---

void PopupManager::OnClosePopup(PopupType type) {
  auto entry = m_popups.find(type);
  // A type that was never shown, is still loading or is already closing has no entry, so a second
  // tap on the closing button does nothing.
  if (entry == m_popups.end()) return;
  MainModel::lastPopup = type;
  Ref<Object> popup = entry->second;
  // Removed before the motion starts, so ShowsAny no longer counts it. Its place in m_prev stays
  // until Closed and holds back the queue.
  m_popups.erase(entry);
  if (popup) Cover(popup);
  Object* panel = popup ? popup->Find("panel") : nullptr;
  if (!panel) return Closed(type, popup);
  // The opening motion may still be running and would pull the scale the other way.
  KillTweens(panel);
  panel->SetLocalScale(1);
  ScaleTo(panel, 0, kMotion).Ease(Ease::InBack).RealTime().OnComplete([this, type, popup] { Closed(type, popup); });
}

void PopupManager::Closed(PopupType type, Ref<Object> popup) {
  std::erase(m_prev, type);
  if (popup) Destroy(popup);
  GoOn();
}

void PopupManager::GoOn() {
  // When WatchAds closes on top of Pause, m_prev still holds Pause, so the mask stays and the
  // queue waits until that closes too.
  if (!m_prev.empty()) return;
  if (!m_queue.empty()) {
    PopupType next = m_queue.front();
    m_queue.pop_front();
    return OpenPopup(next, true);
  }
  m_mask->object->SetActive(false);
  MainController::FinishPopup();
}

// Forgets the order only; popups on the screen stay there and keep their entries in m_popups.
void PopupManager::OnClearAllPrevPopup() {
  m_queue.clear();
  m_prev.clear();
}

// The flag also stops popups of the level that are still loading, as IOpen looks at it again after
// its wait. Those already shown are left open.
void PopupManager::OnLevelLeft() {
  m_levelLeft = true;
  std::erase_if(m_queue, OfLevel);
}

// A second finger may have opened one on Home while the first one chose a level.
void PopupManager::Clear() {
  StopTasks();  // of those on their way
  m_cheatCounter = m_cheatLeaderBoardCounter = -1;
  OnClearAllPrevPopup();
  // The map is emptied before the first object is destroyed, so code that runs during the
  // destruction finds no popup listed.
  for (auto& [type, popup] : std::exchange(m_popups, {}))
    if (popup) Destroy(popup);
  m_mask->object->SetActive(false);
}

void PopupManager::OnWorldChange(bool) {
  auto* world = ConfigLoader::instance->currentWorld();
  if (world && !world->background.empty()) m_mask->image = Load<Texture>(world->background);
}

// --- Debug panels ---

void PopupManager::OnOpenScene(SceneType type) {
  m_levelLeft = false;
  // Only the game scene starts with a clean screen; popups that are open when Home appears stay.
  if (type == SceneType::Game) Clear();
  for (auto& area : m_cheatButtons) area->SetActive(type == SceneType::Home);
  if (m_cheatLeaderBoardButton) m_cheatLeaderBoardButton->SetActive(type == SceneType::Game);
  if (m_cheatLeaderBoard) m_cheatLeaderBoard->SetActive(false);  // its level has gone
}

// Left, centre, right, each within a second of the one before.
void PopupManager::Tap(int place) {
  // The counter holds the last correct place, -1 at first: left needs -1, centre 0 and right 1. A
  // tap out of turn is ignored and doesn't restart the time.
  if (m_cheatCounter != place - 1) return;
  m_cheatCounter = place;
  m_cheatTimer.Run(this, IReset(&m_cheatCounter));
  if (place < 2) return;
  m_cheatCounter = -1;
  m_cheat->SetActive(true);
}

void PopupManager::CheatLeaderBoardCenterOnClick() {
  // The first tap makes the counter 0 and the sixth makes it 5, so the seventh finds 7 - 2 and
  // opens the panel.
  if (m_cheatLeaderBoardCounter == kLeaderBoardTaps - 2) {
    if (m_cheatLeaderBoard) m_cheatLeaderBoard->SetActive(true);
    m_cheatLeaderBoardCounter = -1;
  }
  ++m_cheatLeaderBoardCounter;
  m_cheatLeaderBoardTimer.Run(this, IReset(&m_cheatLeaderBoardCounter));
}
