/*
 * Moves the goal door and ends the level. ObjectHomeChild passes the hero's coming and going to
 * EnterArea and ExitArea, which open and close the door. Once the hero touches the door itself,
 * m_stop makes both ignore further visits.
 */
#include "objects/flow/object_home.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjectHome, Component) {
  FIELDS(m_finishPoint, m_startFinishPont, m_spine, m_audioOpen, m_audioWheel);
  METHODS(EnterArea, ExitArea, Open, Close, ChallengeEnd);
}
COMPONENT(ObjectHomeChild, Component) { FIELDS(m_home); }

namespace {
constexpr float kHearing = 10;
}

void ObjectHome::EnterArea() {
  if (!m_stop) Open();
}

void ObjectHome::ExitArea() {
  if (!m_stop) Close();
}

void ObjectHome::Open() {
  SoundManager::PlaySound3D(object->id, m_audioOpen, kHearing, false, object->Position());
  // The wheel sound hangs on the end of this clip, so OnOpenComplete runs only with a figure and
  // needs no check of its own.
  if (m_spine) m_spine->Play("open", false).OnComplete([this] { OnOpenComplete(); });
}

void ObjectHome::OnOpenComplete() {
  m_soundWheel.Release();
  m_soundWheel = SoundManager::PlaySound3D(object->id, m_audioWheel, kHearing, true, object->Position());
  m_spine->Play("open2", true);
}

void ObjectHome::Close() {
  if (m_spine) m_spine->Play("close", false);
}

void ObjectHome::ChallengeEnd() { GameController::EndChallenge(); }

void ObjectHome::AreaEntered(Collider* other) {
  if (m_stop || !IsHero(other)) return;
  m_soundWheel.Release();
  // Set before Finish, so that another touch can't end the level twice.
  m_stop = true;
  // A point that is not set falls back to the door's own position.
  Object* start = m_startFinishPont ? m_startFinishPont.Get() : object;
  Object* end = m_finishPoint ? m_finishPoint.Get() : object;
  GameController::Finish(start->Position(), end->Position());
}

void ObjectHomeChild::AreaEntered(Collider* other) {
  if (m_home && IsHero(other)) m_home->EnterArea();
}

void ObjectHomeChild::AreaLeft(Collider* other) {
  if (m_home && IsHero(other)) m_home->ExitArea();
}
