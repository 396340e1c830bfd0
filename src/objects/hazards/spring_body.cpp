/*
 * Launched tells every spring that listens to the shared event that the kind is busy, and Left
 * frees them all again, also when the launching spring itself goes.
 */
#include "objects/hazards/spring_body.h"

#include "core/sound_manager.h"

COMPONENT(SpringBody, Component) { FIELDS(m_force, m_audio); }

void SpringBody::Launched() {
  m_launched = true;
  m_busy(true);
  SoundManager::PlaySound3D(object->id, m_audio, kHearingNear, false, object->Position());
  ShowLaunch();
}

void SpringBody::Left() {
  m_launched = false;
  m_busy(false);
}

// What it launched can no longer leave it.
void SpringBody::Leaving() {
  if (m_launched) Left();
}
