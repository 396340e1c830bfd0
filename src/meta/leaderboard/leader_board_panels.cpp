/*
 * Runs three panels: one changes the player's name, one switches between two boards, and one feeds
 * typed numbers into the running level's score. A new name is checked here, goes to
 * LeaderBoardManager, and comes back as an event that uses up the day's change. The other two work
 * on their own views and on GameController.
 */
#include "meta/leaderboard/leader_board_panels.h"

#include "core/game_controller.h"
#include "core/popups/popup_button_sound.h"
#include "core/save/data_key.h"
#include "engine/render/font.h"
#include "meta/leaderboard/leader_board_manager.h"
#include "meta/rewards/day_stamp.h"

COMPONENT(PopupInfoUser, PopupBase) {
  FIELDS(m_inputName, m_textOutput, m_buttonSubmmit);
  METHODS(UpdateUserOnclick);
}
COMPONENT(PopupLeaderBoard, PopupBase) {
  FIELDS(m_tabLevel, m_tabCoin, m_loading, m_toggleLevel, m_toggleCoin, m_myRank, m_myValue);
  METHODS(LevelOnclick, CoinOnclick, CloseOnclick);
}
COMPONENT(PopupCheatLeaderBoard, Component) {
  FIELDS(m_inputCoin, m_inputMonster, m_inputStars, m_ingameConsole);
  METHODS(OkOnclick, CloseOnlick, IngameConsoleOnClick);
}

namespace {

constexpr const char* ERROR_HAVE_SPECIAL_CHARACTERS = "Name have special characters!!!";
constexpr const char* ERROR_NOT_ENOUGHT_CHARACTERS = "Please don't use your real full name!\n(6-15 characters)";
constexpr const char* ERROR_SAME_NAME = "Same name, please use new name!\n(6-15 characters)";
constexpr std::size_t kFewestCharacters = 6;

const char* FaultOf(const std::string& name, const std::string& current) {
  // The length is counted in characters, not bytes: "Zoë12" takes six bytes but is five
  // characters, and so too short.
  const std::u32string letters = FromUtf8(name);
  auto good = [](char32_t letter) { return IsLetterOrDigit(letter) && Font::CanWrite(letter); };
  if (!std::ranges::all_of(letters, good)) return ERROR_HAVE_SPECIAL_CHARACTERS;
  // This is tested before the length, so an unchanged short name is reported as the same one. An
  // empty name passes the test of letters and is caught here or by the length.
  if (name == current) return ERROR_SAME_NAME;
  return letters.size() < kFewestCharacters ? ERROR_NOT_ENOUGHT_CHARACTERS : "";
}

}  // namespace

// --- The player's name ---

void PopupInfoUser::Created() {
  LeaderBoardManager::onUpdateUserResultEvent.Listen(this, &PopupInfoUser::OnUpdated);
  m_realName = LeaderBoardManager::api->NameUser();
}

bool PopupInfoUser::HasUpdateInfoUser() { return !StampedToday(DataKey::INFO_USER_TIME, true); }

void PopupInfoUser::Refresh() {
  m_inputName->SetText(m_realName);
  // The button follows the day's stamp, so it is locked each time the panel opens on a day whose
  // change is used up.
  m_buttonSubmmit->interactable = HasUpdateInfoUser();
  m_buttonSubmmit->Get<ImageView>()->grey = !m_buttonSubmmit->interactable;
}

void PopupInfoUser::UpdateUserOnclick() {
  PlayClick(*this);
  const std::string& name = m_inputName->Text();
  m_textOutput->text = FaultOf(name, m_realName);
  // The text shown is also the verdict: only an empty one lets the name go to the server.
  if (!m_textOutput->text.empty()) return;
  m_realName = name;
  LeaderBoardManager::api->UpdateUser(name);
}

void PopupInfoUser::OnUpdated() {
  // The day's change is spent only once the server has taken the name, so a failed request costs
  // nothing. The stamp must come before Refresh, which reads it to lock the button.
  StampToday(DataKey::INFO_USER_TIME);
  Refresh();
}

// --- The home screen's boards ---

void PopupLeaderBoard::Enabled() {
  InitMe(0, 0);
  m_toggleLevel->Set(false);  // so that it tells its change, also when it was on before
  m_toggleLevel->Set(true);
}

void PopupLeaderBoard::InitMe(int rank, int value) {
  m_myRank->text = std::to_string(rank);
  m_myValue->text = std::to_string(value);
}

void PopupLeaderBoard::ShowTab(Component* toggle, Object* shown) {
  // A toggle also reports being switched off; only the one now on may choose the tab, or the two
  // reports would undo each other.
  if (!As<Toggle>(toggle)->On()) return;
  m_loading->SetActive(true);
  for (Object* tab : {m_tabLevel, m_tabCoin}) tab->SetActive(tab == shown);
}

// --- A score set by hand ---

void PopupCheatLeaderBoard::OkOnclick() {
  PlayClick(*this);
  auto coins = ParseInt(m_inputCoin->Text()), monsters = ParseInt(m_inputMonster->Text());
  auto stars = ParseInt(m_inputStars->Text());
  // All three fields must hold numbers, otherwise nothing is changed and the panel stays open.
  if (!coins || !monsters || !stars) return;
  GameController::UpdateCoinLeaderBoard(*coins);
  GameController::UpdatePointMonster(*monsters);
  // Stars are held within 0 to 3, so 7 counts as 3; the other two numbers go in as typed.
  GameController::UpdatePointStars(std::clamp(*stars, 0, 3));
  object->SetActive(false);
  GameController::Finish({}, {});
}

void PopupCheatLeaderBoard::CloseOnlick() {
  PlayClick(*this);
  object->SetActive(false);
}

void PopupCheatLeaderBoard::IngameConsoleOnClick() {
  PlayClick(*this);
  m_ingameConsole->SetActive(true);
}
