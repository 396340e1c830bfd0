/*
 * Moves two black bars over the screen for scene switches, teleports and cutscenes, which share
 * the same bars and the same input block. A scene switch has priority: OnTransition() takes the
 * bars outright and ends in Complete(), while the others must first get them from TakeBars().
 * m_isClose tells where the last finished switch or cutscene step left the bars, and decides
 * whether the next request has anything to move. Whoever waits for a movement is called at its
 * end.
 */
#include "play/effects/scene_transition.h"

#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "play/cutscene/cut_scene_controller.h"
#include "play/effects/mask_v_controller.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(SceneTransition, Component) { FIELDS(m_blockInput, m_top, m_bot, m_maskV, m_fastForward); }

namespace {

constexpr float kLetterbox = 120;
constexpr float kSwitchTime = 0.5f, kTeleportTime = 1;
constexpr float kStepDelay = 0.1f;

void Report(const char* event, const char* location) {
  TrackingManager::Log(event,
                       {{"feature_name", location}, {"game_level_str", TrackingManager::CurrentLevelIndexString()}});
}
void ReportOpen(const char* location) { Report("MASK_OPEN", location); }
void ReportClose(const char* location) { Report("MASK_CLOSE", location); }

}  // namespace

void SceneTransition::Created() {
  m_fastForward->SetActive(false);
  m_maskV->object->SetActive(RemoteConfig::useVMask);
  SetBars(Closed());
  // m_sceneHidden starts as true, so this keeps touches blocked until the first scene has opened.
  FreeInput();
  MainController::openSceneEvent.Listen(this, [this](SceneType) { m_leaving = false; });
  MainController::sceneTransitionEvent.Listen(this, &SceneTransition::OnTransition);
  GameController::teleportEvent.Listen(this, &SceneTransition::OnTeleport);
  GameController::skipCutsceneEvent.Listen(this, &SceneTransition::OnStartSkipCutscene);
  GameController::onRestartLevel.Listen(this, &SceneTransition::OnRestartLevel);
  CutSceneController::transitionEvent.Listen(this, &SceneTransition::OnCutSceneTransition);
  CutSceneController::finishEvent.Listen(this, &SceneTransition::OnCutSceneFinish);
  CutSceneController::activateFastForwardEvent.Listen(this, &SceneTransition::OnActivateFastForwardCutscene);
}

void SceneTransition::Started() { MainController::ActiveLoading(true, 1); }

// --- The bars ---

float SceneTransition::Closed() const { return Canvas::Size().y / 2; }

void SceneTransition::SetBars(float height) {
  m_top->SetHeight(height);
  m_bot->SetHeight(height);
}

void SceneTransition::StopBars() {
  KillTweens(m_top->object);
  KillTweens(m_bot->object);
}

// Both bars get the same height, time and delay, so the bottom bar's tween can stand for the pair.
Tween SceneTransition::MoveBars(const Move& move) {
  auto grow = [&](Rect* bar, Ease ease) {
    return SizeTo(bar->object, {bar->Size().x, move.height}, move.time)
        .Ease(ease)
        .Delay(move.delay)
        .RealTime(move.inPause);
  };
  grow(m_top, Ease::Linear);
  return grow(m_bot, move.softBottom ? Ease::OutQuad : Ease::Linear);
}

// --- Scene switches ---

void SceneTransition::OnTransition(bool isOpen, std::function<void()> action) {
  if (isOpen && m_leaving) return;  // the scene that is ready now is being left already
  m_leaving = !isOpen;
  m_sceneHidden = true;
  m_action = std::move(action);
  m_switching = true;
  m_blockInput->SetActive(true);
  MainModel::readyToCheckInternet = false;
  // Also ends a waiting IShowLoading(), which could otherwise bring up the loading display in the
  // middle of the new transition.
  StopTasks();
  StopBars();
  if (isOpen) MainController::ActiveLoading(false, 1);
  // With the V mask the bars stay out of sight, and Complete() comes through MaskVComplete() when
  // the clip ends.
  if (m_maskV->object->Active()) {
    SetBars(0);
    return m_maskV->TriggerMask(isOpen ? "out" : "in");
  }
  // Asked to open with m_isClose false, or to close with it true, the bars jump to their end and
  // the action runs without a movement.
  if (isOpen != m_isClose) {  // as asked already, or on the way back to it
    SetBars(isOpen ? 0 : Closed());
    ReportOpen(isOpen ? "ALREADY_OPENED" : "ALREADY_CLOSED");
    return Complete(!isOpen);
  }
  isOpen ? ReportOpen("SCENE_TRANSITION") : ReportClose("SCENE_TRANSITION");
  SetBars(isOpen ? Closed() : 0);
  MoveBars({isOpen ? 0 : Closed(), kSwitchTime}).OnComplete([this, isOpen] { Complete(!isOpen); });
}

void SceneTransition::Complete(bool closed) {
  MainModel::readyToCheckInternet = true;
  m_sceneHidden = closed;
  FreeInput();
  m_isClose = closed;
  m_switching = false;
  // The loading display comes only if the screen stays closed for a second; a transition that
  // starts earlier stops this task.
  if (closed && !m_maskV->object->Active()) Run(IShowLoading());
  if (auto action = std::exchange(m_action, nullptr)) action();  // last: it may ask for the next transition
}

// What else moves the bars asks first: an opening is finished at once, as the level waits for it, and a closing goes
// on, as the level is being left. Who is on the way to a teleport's destination arrives at once.
bool SceneTransition::TakeBars() {
  // m_isClose changes only when a switch completes, so during one it still holds the old state:
  // true means that the bars are opening.
  if (m_switching && m_isClose) Complete(false);
  // Asked again, because the action run by Complete() may have started another switch.
  if (m_switching) return false;
  m_teleport.Complete();
  // Has to come after m_teleport.Complete(), whose handler starts the opening movement that is
  // stopped here.
  StopBars();
  FreeInput();
  return true;
}

Task SceneTransition::IShowLoading() {
  co_await Seconds(1);
  MainController::ActiveLoading(true, 1);
}

// --- Teleports and skipped cutscenes ---

// A pause that begins at the same moment could never be ended behind bars that wait for its end.
void SceneTransition::OnTeleport(Vec3 destination) {
  m_sceneStep.Complete();  // a cutscene that waits for the bars goes on without them
  if (!TakeBars()) return;
  ReportClose("TELEPORT");
  m_blockInput->SetActive(true);
  SetBars(0);
  // Only the closing half is kept in m_teleport, since the move to the destination hangs on it.
  // The opening half can be cut short without losing anything but the picture.
  m_teleport = MoveBars({.height = Closed(), .time = kTeleportTime, .inPause = true}).OnComplete([this, destination] {
    ReportOpen("TELEPORT");
    GameController::MaskTeleClosed(destination);
    MoveBars({.height = 0, .time = kTeleportTime, .delay = 1, .inPause = true}).OnComplete([this] { FreeInput(); });
  });
}

void SceneTransition::OnStartSkipCutscene() {
  if (!TakeBars()) return;
  ReportClose("CUTSCENE_SKIP");
  m_blockInput->SetActive(true);
  SetBars(0);
  // Unlike a teleport, this only closes the bars and starts no movement to open them.
  MoveBars({Closed(), kTeleportTime}).OnComplete([this] {
    GameController::MaskSkipCutsceneClosed();
    FreeInput();
  });
}

void SceneTransition::OnRestartLevel() { m_fastForward->SetActive(false); }
void SceneTransition::OnActivateFastForwardCutscene(bool toActive) { m_fastForward->SetActive(toActive); }

// --- Steps of a cutscene ---

void SceneTransition::NextStep(bool closed) {
  // Set before the call, as the next action may ask for a transition that reads it.
  m_isClose = closed;
  CutSceneController::NextCutSceneAction();
}

void SceneTransition::OnCutSceneTransition(bool isFull, float duration, bool finish) {
  if (!TakeBars()) return;
  // A duration of 2 gives 0.5 seconds to each movement.
  float step = duration / 4;
  StopTasks();
  m_fastForward->SetActive(false);
  MainController::ActiveLoading(false, 1);

  // An ending without full bars moves nothing and lets the cutscene go on at once.
  if (finish && !isFull) {
    MainModel::cutsceneEnding = true;
    CutSceneController::NextCutSceneAction();
  } else if (finish && m_isClose) {
    // The bars are closed already, so a short wait takes the place of the movement.
    Run(IDelayCall(kStepDelay, [] { CutSceneController::NextCutSceneAction(); }));
  } else if (finish) {
    ReportOpen("CUTSCENE");
    MainModel::cutsceneEnding = true;
    m_sceneStep = MoveBars({Closed(), step, kStepDelay, true}).OnComplete([this] { NextStep(true); });
  } else if (isFull && m_isClose) {
    // From closed bars the picture opens to the letterbox, and the cutscene goes on without
    // waiting for that.
    ReportClose("CUTSCENE");
    MoveBars({kLetterbox, step, kStepDelay});
    NextStep(false);
  } else if (isFull) {
    ReportClose("CUTSCENE");
    // From open bars the screen closes fully, then opens to the letterbox; the next action starts
    // at the moment between the two. m_isClose stays false, as the bars don't remain closed.
    m_sceneStep = MoveBars({Closed(), step, 0, true}).OnComplete([this, step] {
      ReportOpen("CUTSCENE");
      MoveBars({kLetterbox, step, kStepDelay});
      CutSceneController::NextCutSceneAction();
    });
  } else {
    ReportClose("CUTSCENE");
    // Without a full closing the bars go straight to the letterbox, and the cutscene waits for
    // them.
    m_sceneStep = MoveBars({kLetterbox, step, 0, true}).OnComplete([this] { NextStep(false); });
  }
}

void SceneTransition::OnCutSceneFinish() {
  if (!TakeBars()) return;
  // Opens the bars from wherever the last step left them; cutsceneEnding and the input block last
  // until they are gone.
  m_sceneStep = MoveBars({0, kSwitchTime, kStepDelay}).OnComplete([this] {
    MainModel::cutsceneEnding = false;
    FreeInput();
    NextStep(false);
  });
}

Task SceneTransition::IDelayCall(float delayTime, std::function<void()> action) {
  co_await Seconds(delayTime);
  action();
}
