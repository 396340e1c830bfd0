/*
 * Opens a question board from the timeline and turns the answer into stopping, going on or showing
 * one of two groups. OnTrigger marks this trigger as the one that asked, and OnBoardResult acts on
 * the answer. If the cutscene ran on behind the question, the group is switched only in OnFastEnd.
 */
#include "play/cutscene/cutscene_board_trigger.h"

#include "core/running_level.h"
#include "play/cutscene/cut_scene_controller.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(CutSceneBoardTrigger, Component) {
  FIELDS(mesage, textOk, textCancel, m_okAction, m_cancelAction, m_showAds, m_timeWaiting, m_hasToPause, okGroups,
         cancelGroup);
  METHODS(OnTrigger, OnFastEnd);
}

namespace {
constexpr float kFastSpeed = 3;
}

void CutSceneBoardTrigger::Created() {
  CutSceneController::boardResultEvent.Listen(this, &CutSceneBoardTrigger::OnBoardResult);
}

void CutSceneBoardTrigger::Started() { Run(IHideGroups()); }

Task CutSceneBoardTrigger::IHideGroups() {
  co_await NextFrame();  // what stands in the groups has started by then
  CutSceneController::ActiveGroups(false, okGroups);
  CutSceneController::ActiveGroups(false, cancelGroup);
}

void CutSceneBoardTrigger::OnTrigger() {
  m_trigger = true;
  CutSceneController::PauseCutScene(m_hasToPause);
  CutSceneController::ActiveBoard(mesage, textOk, textCancel, m_showAds, m_timeWaiting, m_hasToPause);
}

void CutSceneBoardTrigger::OnBoardResult(bool isOk) {
  // Every trigger hears each board result. Taking the flag back here lets only the one that asked
  // act, and only once per question.
  if (!std::exchange(m_trigger, false)) return;
  switch (isOk ? m_okAction : m_cancelAction) {
    case ActionType::Stop:
      return CutSceneController::BeginFinish();
    case ActionType::Continue:
      return CutSceneController::PauseCutScene(false);
    case ActionType::ActiveGroup:
      break;
  }
  m_result = isOk;
  // In a paused cutscene the group is switched before the timeline goes on. Otherwise OK only
  // speeds up the stretch until OnFastEnd, and a refusal lets it play at its present speed.
  if (m_hasToPause) {
    SwitchGroups(isOk);
    CutSceneController::PauseCutScene(false);
  } else if (isOk) {
    CutSceneController::UpdateCutsceneSpeed(kFastSpeed);
  }
  if (isOk) TrackingManager::CutsceneBoardSave(RunningLevel()->level, RunningLevel()->world);
}

void CutSceneBoardTrigger::OnFastEnd() {
  if (m_hasToPause) return;
  CutSceneController::UpdateCutsceneSpeed(1);
  // Until an answer has been stored, m_result is false and cancelGroup is shown.
  SwitchGroups(m_result);
}

void CutSceneBoardTrigger::SwitchGroups(bool isOk) {
  CutSceneController::ActiveGroups(true, isOk ? okGroups : cancelGroup);
}
