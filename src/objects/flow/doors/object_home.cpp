/*
 * Runs a goal door from two areas. The outer one, ObjectHomeChild, opens and closes it through
 * EnterArea and ExitArea, while a living hero's touch on the door itself ends the level. From then
 * on m_stop keeps the outer area from moving the door.
 */
#include "objects/flow/doors/object_home.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/running_level.h"
#include "core/sound_manager.h"
#include "core/st_game_controller.h"

COMPONENT(GoalDoor, Component) {
  FIELDS(m_finishPoint, m_startFinishPont, m_spine, m_audioOpen, m_audioWheel);
  METHODS(EnterArea, ExitArea, Open, Close);
}
COMPONENT(ObjectHome, GoalDoor) { METHODS(ChallengeEnd); }
COMPONENT(ObjectHomeChild, Component) { FIELDS(m_home); }

void GoalDoor::EnterArea() {
  if (!m_stop) Open();
}

void GoalDoor::ExitArea() {
  if (!m_stop) Close();
}

void GoalDoor::Open() {
  SoundManager::PlaySound3D(object->id, m_audioOpen, kHearing, false, object->Position());
  // Without a figure nothing completes, so the wheel sound never starts either.
  if (m_spine) m_spine->Play("open", false).OnComplete([this] { OnOpenComplete(); });
}

void GoalDoor::OnOpenComplete() {
  m_soundWheel.Release();
  m_soundWheel = SoundManager::PlaySound3D(object->id, m_audioWheel, kHearing, true, object->Position());
  m_spine->Play("open2", true);
}

void GoalDoor::Close() {
  if (m_spine) m_spine->Play("close", false);
}

// The dead still roll, slide and fall.
bool GoalDoor::HeroLives() {
  bool fights = RunningLevel()->playMode == PlayMode::StickFight;
  // The stick fighter's hit points live in STGameModel, the health of the other modes in the
  // running level.
  return (fights ? STGameModel::m_hp : RunningLevel()->health) > 0;
}

void GoalDoor::Finish() {
  // With neither point set, the way starts and ends at the door's own position.
  Object* start = m_startFinishPont ? m_startFinishPont.Get() : object;
  GameController::Finish(start->Position(), finishPoint());
}

bool ObjectHome::IsFor(const Collider* other) const { return IsHero(other); }

void ObjectHome::ChallengeEnd() { GameController::EndChallenge(); }

void ObjectHome::AreaEntered(Collider* other) {
  if (m_stop || !IsFor(other) || !HeroLives()) return;
  m_soundWheel.Release();
  m_stop = true;
  Finish();
}

void ObjectHomeChild::AreaEntered(Collider* other) {
  // The door itself decides whose hero counts, so this child serves any kind of GoalDoor.
  if (m_home && m_home->IsFor(other)) m_home->EnterArea();
}

void ObjectHomeChild::AreaLeft(Collider* other) {
  if (m_home && m_home->IsFor(other)) m_home->ExitArea();
}
