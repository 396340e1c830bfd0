/*
 * Turns touches, keys and clicks into the static actions and into calls on GameController. Pointer
 * handlers and arrow keys set the same direction flags, which Frame reads to raise moves, jumps
 * and releases. It raises none while input is stopped or the game is paused, and behind a popup
 * only the release. Events from GameController stop and resume the input and decide which buttons
 * show.
 */
#include "play/display/input_controller.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_manager.h"
#include "core/remote/remote_config.h"
#include "core/sound_manager.h"
#include "objects/flow/people/object_chooseable.h"

COMPONENT(InputController, Component) {
  FIELDS(m_buttonSwapSkin, m_buttonMakeChoice, m_buttonJump, m_buttonSwitch, m_buttonFight, m_buttonDash,
         m_audioSwitchCharacter);
  METHODS(OnLeftPointerEnter, OnLeftPointerExit, OnRightPointerEnter, OnRightPointerExit, OnJumpPointerEnter,
          OnJumpPointerExit);
  METHODS(FightOnclick, DashOnClick, SwapSkinOnClick, MakeChoiceOnClick, SwitchCharacterOnClick);
}

namespace {
constexpr float kBannerRoom = 70;
constexpr const char* kTestKey = "key-test";  // switches for trying out a level

// Without a gameInfo the mode counts as Normal, so this can be asked before a game has been set
// up.
bool PlayModeIs(PlayMode mode) {
  return (MainModel::gameInfo ? MainModel::gameInfo->playMode : PlayMode::Normal) == mode;
}

bool Covered() { return PopupManager::Instance && PopupManager::Instance->ShowsAny(); }
}  // namespace

void InputController::Created() {
  // The listeners have to be in place before the object is switched off below: it is OnActive,
  // reached through them, that switches it on again.
  GameController::stopPlayerEvent.Listen(this, &InputController::Stop);
  GameController::resumePlayerEvent.Listen(this, &InputController::Resume);
  GameController::readyPlayEvent.Listen(this, &InputController::OnReadyPlay);
  GameController::activeInputEvent.Listen(this, &InputController::OnActive);
  GameController::buySkinIngameEvent.Listen(this, &InputController::OnSkinBought);
  GameController::activateChoosing.Listen(this, &InputController::OnActivateChoosing);
  GameController::offerSwitchEvent.Listen(this, &InputController::OnOfferSwitch);
  GameController::changePlayerEvent.Listen(this, &InputController::ShowInControl);
  GameController::offerDashEvent.Listen(this, &InputController::OnOfferDash);
  GameController::activeSwapRedBlueEvent.Listen(this, &InputController::OnActivateSwapRedBlue);
  m_buttonSwitch->SetActive(false);
  m_buttonDash->SetActive(false);
  object->SetActive(false);
  Input::Select(m_buttonJump);
}

void InputController::Started() {
  Get<Rect>()->SetAnchoredY(RemoteConfig::adaptiveBanner ? kBannerRoom : 0);
  OfferSwapSkin();
}

void InputController::Enabled() {
  // A zone flag left set from before the object was hidden would steer at once.
  ReleaseZones();
  m_buttonFight->SetActive(PlayModeIs(PlayMode::StickFight));
}

void InputController::AppPaused(bool paused) {
  ReleaseZones();
  if (auto* layout = Get<Layout>()) layout->Rebuild();
}

void InputController::Frame() {
  if (m_stop) return;
  // Comes before the checks for pause and popup, so that an arrow pressed or let go meanwhile
  // still changes its flag.
  ReadArrows();
  if (MainModel::paused) return;
  if (Covered()) return Wait();
  // Lets the next popup call ReleaseInput once more.
  m_waits = false;
  // On a phone the zone flags count only while a finger is down; elsewhere they count by
  // themselves.
  bool touched = !Input::OnPhone() || Input::TouchCount() > 0;
  RaiseMove(touched);
  RaiseJump(touched);
  if (!m_leftEnter && !m_rightEnter && !Input::Held(Key::Left) && !Input::Held(Key::Right)) releaseMove();
  if (Input::Pressed(Key::S)) fightAction();
  if (Input::Pressed(Key::O)) GameController::DoTrigger(kTestKey, true, nullptr);
  if (Input::Pressed(Key::P)) GameController::DoTrigger(kTestKey, false, nullptr);
  if (Input::Pressed(Key::D)) dashAction();
}

// Nobody steers what a popup hides, nor may the hero roll on there into the next pit.
void InputController::Wait() {
  // ReleaseInput is called once for each stretch behind a popup, releaseMove in every frame of it.
  if (!std::exchange(m_waits, true)) GameController::ReleaseInput();
  releaseMove();
}

void InputController::ReadArrows() {
  if (Input::Pressed(Key::Left) || Input::Pressed(Key::Right)) TakeEnter();
  if (Input::Pressed(Key::Left)) m_leftEnter = true;
  if (Input::Pressed(Key::Right)) m_rightEnter = true;
  // Releases are read after presses, so a key tapped within a single frame ends up as not held.
  if (Input::Released(Key::Left)) m_leftEnter = false;
  if (Input::Released(Key::Right)) m_rightEnter = false;
}

void InputController::RaiseMove(bool touched) {
  if (!touched) return;
  // With both directions set, left wins.
  if (m_leftEnter)
    leftAction();
  else if (m_rightEnter)
    rightAction();
}

// The fighter jumps once a press; balls jump again while it is held.
void InputController::RaiseJump(bool touched) {
  bool oncePerPress = PlayModeIs(PlayMode::StickFight);
  auto down = oncePerPress ? Input::Pressed : Input::Held;
  if (!(touched && m_jumpEnter) && !down(Key::Space) && !down(Key::Up)) return;
  jumpAction();
  // The zone's flag would otherwise stay set until the pointer leaves and raise a jump in every
  // frame. The keys need no such reset, as Pressed is already once per press.
  if (oncePerPress) m_jumpEnter = false;
}

void InputController::OnActive(bool active) {
  m_stop = !active;
  object->SetActive(active);
  if (active)
    TakeHeldArrows();
  else
    releaseMove();  // nobody else will: a cart would drive on
}

void InputController::Stop() {
  m_stop = true;
  ReleaseZones();
}

void InputController::Resume() {
  m_stop = false;
  // TakeHeldArrows overwrites the two directions anyway; this is what clears the jump.
  ReleaseZones();
  TakeHeldArrows();
}

// An arrow pressed meanwhile counts, or the hero would run the way it went before.
void InputController::TakeHeldArrows() {
  m_leftEnter = Input::Held(Key::Left);
  m_rightEnter = Input::Held(Key::Right);
}

void InputController::FightOnclick() {
  if (!m_stop) fightAction();
}

void InputController::DashOnClick() {
  if (!m_stop) dashAction();
}

// Just one of the two buttons shows at a time. TakeEnter comes last because it selects whichever
// is active.
void InputController::ShowJump(bool jump) {
  m_buttonJump->SetActive(jump);
  m_buttonMakeChoice->SetActive(!jump);
  TakeEnter();
}

// It would go on tapping what the mouse has clicked.
void InputController::TakeEnter() { Input::Select(m_buttonJump->Active() ? m_buttonJump : m_buttonMakeChoice); }

void InputController::OnActivateChoosing(bool toActive, ObjectChooseable* target) {
  // Without a target or an icon the button keeps the picture it had.
  if (target && target->icon) {
    auto* icon = m_buttonMakeChoice->Find("chooseable-icon")->Get<ImageView>();
    icon->image = target->icon;
    icon->ToNativeSize();
  }
  ShowJump(!toActive);
  // A jump zone still held as the buttons change places would go on jumping.
  m_jumpEnter = false;
}

void InputController::MakeChoiceOnClick() {
  GameController::MakeChoice(MainModel::currentChoice);
  ShowJump(true);
}

void InputController::OnOfferSwitch(PlayerType type, Object* hero) {
  (type == PlayerType::Red ? m_playerRed : m_playerBlue) = hero;
  // Shows with the first hero offered, but a click does nothing until both are known.
  m_buttonSwitch->SetActive(true);
}

void InputController::OnActivateSwapRedBlue(bool toActive) {
  if (PlayModeIs(PlayMode::RedBlue)) m_buttonSwitch->SetActive(toActive);
}

void InputController::SwitchCharacterOnClick() {
  if (!m_playerRed || !m_playerBlue) return;
  bool toBlue = MainModel::currentPlayer == PlayerType::Red;
  // Type and hero must change together: with Red in control, this passes Blue and m_playerBlue.
  GameController::ChangePlayer(toBlue ? PlayerType::Blue : PlayerType::Red, toBlue ? m_playerBlue : m_playerRed);
  SoundManager::PlaySound(object->id, m_audioSwitchCharacter);
}

void InputController::ShowInControl(PlayerType type, Object* hero) {
  // Follows changePlayerEvent rather than the click, so a change made elsewhere through that event
  // shows too.
  m_buttonSwitch->Find("red")->SetActive(type == PlayerType::Red);
  m_buttonSwitch->Find("blue")->SetActive(type == PlayerType::Blue);
}
