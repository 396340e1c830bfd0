/*
 * Plays a timeline as a cutscene between two movements of the bars. m_state goes from None to
 * Begin, BeginFinish and Finish, though a skip or an early end can pass over steps;
 * nextActionEvent then starts, resumes or removes the scene. m_ending marks that the end is under
 * way, and MainModel::inCutscene is shared by all scenes. ObjectCutsceneIndependent only plays its
 * timeline once, without bars or input lock.
 */
#include "objects/flow/scenes/object_actions.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/main_model.h"
#include "core/save/player_pref_controller.h"
#include "core/sound_manager.h"
#include "play/cutscene/cut_scene_controller.h"

COMPONENT(ObjectActions, Component) {
  FIELDS(triggerKey, transitionDuration, activeBeginTransition, activeFinishTransition, stopMusic, m_canSkip);
  METHODS(OnBeginFinish, OnFinish, SkipCutscene);
}
COMPONENT(ObjectCutsceneIndependent, Component) { FIELDS(m_triggerKey); }

namespace {
constexpr float kEndingSpeed = 5;
constexpr float kSkipLead = 0.1f;  // seconds before the signal, so that it is still sent
}  // namespace

void ObjectActions::Created() { m_playable = Get<Timeline>(); }

void ObjectActions::Started() {
  GameController::triggerEvent.Listen(this, &ObjectActions::OnTrigger);
  GameController::ballHurtEvent.Listen(this, &ObjectActions::OnBallHurt);
  GameController::updateRevivalCameraEvent.Listen(this, &ObjectActions::OnRevived);
  GameController::maskSkipCutsceneClosedEvent.Listen(this, &ObjectActions::OnSkip);
  GameController::finishEvent.Listen(this, &ObjectActions::OnFinishLevel);
  GameController::onRestartLevel.Listen(this, &ObjectActions::OnRestartLevel);
  CutSceneController::nextActionEvent.Listen(this, &ObjectActions::OnNextAction);
  CutSceneController::pauseEvent.Listen(this, &ObjectActions::OnPause);
  CutSceneController::activeGroupEvent.Listen(this, &ObjectActions::OnActiveGroups);
  CutSceneController::beginFinishEvent.Listen(this, &ObjectActions::OnBeginFinish);
  CutSceneController::updateSpeedEvent.Listen(this, &ObjectActions::OnUpdateSpeed);
}

// Whatever ended the scene, a restart or the way home too.
void ObjectActions::Destroyed() { MuteMusic(false); }

// --- Start ---

void ObjectActions::AreaEntered(Collider* other) {
  if (m_actived || m_restarting || !IsHero(other)) return;
  m_actived = true;
  Run(DelayStartCutScene());
}

// The flag is ignored: the key starts the scene whether it is switched on or off.
void ObjectActions::OnTrigger(std::string key, bool, Object*) {
  if (key == triggerKey && !m_ballDead && !m_restarting) Run(DelayStartCutScene());
}

// During the frame of waiting, a restart can still cancel the start through StopTasks.
Task ObjectActions::DelayStartCutScene() {
  co_await NextFrame();
  if (m_state == State::Finish) co_return;  // the ball may still roll off the button that began it
  MainModel::inCutscene = true;
  m_ending = false;
  m_state = State::Begin;
  // A scene started by key may have no area at all.
  if (auto* area = Get<Collider>()) area->SwitchOn(false);
  GameController::ActiveInput(false);
  CutSceneController::DoCutSceneTransition(activeBeginTransition, transitionDuration, false);
  if (stopMusic) MuteMusic(true);
}

// --- Steps: each follows a movement of the bars ---

void ObjectActions::OnNextAction() {
  if (m_state == State::Begin) PlayScene();
  if (m_state == State::BeginFinish) CutSceneController::PauseCutScene(false);
  if (m_state == State::Finish) Leave();
}

// After SkipCutscene the state can still be Begin when its bars have moved; m_ending then keeps
// the control from coming back.
void ObjectActions::PlayScene() {
  m_playable->Play();
  // Only now: every movement of the bars hides the control.
  if (m_canSkip && !m_ending && GetCutsceneFinishTime() >= 0) CutSceneController::ActivateFastForward(true);
}

void ObjectActions::Leave() {
  Destroy(object);
  if (MainModel::inCutscene) return;  // the next one has begun
  GiveBackInput();
  GameController::ActivateUI(true);
}

// The scene stands still while the bars move, and OnNextAction lets it go on. At speed 5, a tail
// of 10 seconds takes 2.
void ObjectActions::OnBeginFinish() {
  if (m_state != State::Begin || m_ending) return;
  m_ending = true;
  m_playable->SetSpeed(kEndingSpeed);
  m_state = State::BeginFinish;
  CutSceneController::PauseCutScene(true);
  CutSceneController::DoCutSceneTransition(activeFinishTransition, transitionDuration, true);
}

void ObjectActions::OnFinish() {
  if (m_state == State::Finish) return;
  // Set first, since the timeline, a revival and the level's end can all lead here, and only one
  // of them may do the work.
  m_state = State::Finish;
  MainModel::inCutscene = false;  // or it would still hold the controls
  GiveBackInput();
  CutSceneController::Finish();
  CutSceneController::ActivateFastForward(false);
  PlayerPrefController::SaveAllPlayedCutscene(m_playable->timeline.Address());
  m_playable->Pause();
}

void ObjectActions::GiveBackInput() {
  if (!m_levelOver) GameController::ActiveInput(true);
}

void ObjectActions::MuteMusic(bool mute) {
  // The exchange returns the old value, so the SoundManager hears only of changes, and Destroyed
  // may call this for a scene that muted nothing.
  if (std::exchange(m_muted, mute) != mute) SoundManager::MuteMusic(mute, false);
}

// --- Skipping ---

void ObjectActions::OnSkip() {
  float finish = GetCutsceneFinishTime();
  if (m_ending || m_state != State::Begin || finish < 0) return;
  // With the signal at 12 seconds the scene jumps to 11.9 and still runs across it.
  m_playable->SetTime(finish - kSkipLead);
  m_playable->Play();
  SkipCutscene();
}

void ObjectActions::SkipCutscene() {
  if (m_state == State::BeginFinish || m_state == State::Finish) return;
  m_ending = true;
  m_playable->SetSpeed(kEndingSpeed);
  CutSceneController::DoCutSceneTransition(activeFinishTransition, transitionDuration, true);
}

// Looks at the first two tracks only. The result -1 means that there is no such signal, and then
// the scene can't be skipped; 0 is a valid time.
float ObjectActions::GetCutsceneFinishTime() const {
  for (const auto& marker : m_playable->Markers())
    if (marker.track < 2 && marker.kind == "signal" && marker.signal == "cutscene-finish") return marker.time;
  return -1;
}

// --- What boards ask for ---

void ObjectActions::OnPause(bool pause) {
  // Otherwise the end of a pause would start a scene that has not begun.
  if (m_state == State::None) return;
  pause ? m_playable->Pause() : m_playable->Play();
}

void ObjectActions::OnActiveGroups(bool active, std::vector<std::string> groups) {
  for (const auto& group : groups) m_playable->MuteChildren(group, !active);
}

// --- What else ends a scene ---

void ObjectActions::OnBallHurt(bool isDead) {
  // Keeps a key from starting the scene until the ball is back.
  m_ballDead = isDead;
  // Only stopped here; OnRevived brings the scene to its end.
  if (isDead && MainModel::inCutscene) m_playable->Stop();
}

void ObjectActions::OnRevived() {
  m_ballDead = false;
  if (m_state != State::None) OnFinish();
}

// A scene that never began goes to Finish too, so it can't start after the level is over.
void ObjectActions::OnFinishLevel() {
  m_levelOver = m_ending = true;
  OnFinish();
}

// The flag blocks new starts and StopTasks ends a waiting one. The shared inCutscene has to be
// cleared by hand, as it doesn't belong to this object.
void ObjectActions::OnRestartLevel() {
  m_restarting = true;
  StopTasks();
  MainModel::inCutscene = false;
}

// --- A scene beside the game ---

void ObjectCutsceneIndependent::Created() {
  GameController::triggerEvent.Listen(this, &ObjectCutsceneIndependent::OnTrigger);
}

void ObjectCutsceneIndependent::AreaEntered(Collider* other) {
  if (IsHero(other)) PlayOnce();
}

void ObjectCutsceneIndependent::OnTrigger(std::string key, bool state, Object*) {
  if (key == m_triggerKey && state) PlayOnce();
}

void ObjectCutsceneIndependent::PlayOnce() {
  // Area and key share the flag, so whichever comes first plays the scene.
  if (!std::exchange(m_played, true)) Get<Timeline>()->Play();
}
