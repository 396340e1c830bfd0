/*
 * Runs the cycle of a cloud that shakes, vanishes and returns. Disturb starts it as a task, which
 * repeats while Loaded says so.
 */
#include "objects/movers/vanishing_cloud.h"

#include "core/sound_manager.h"

COMPONENT(VanishingCloud, Component) { FIELDS(m_timeShow, m_timeHide, m_audioIn, m_audioOut, m_invisible); }

void VanishingCloud::Created() {
  m_collider = Get<BoxCollider>();
  m_animation = Get<FigureView>();
  // Only the picture is hidden; collider and timing work as usual.
  if (m_invisible) m_animation->color = Color().WithAlpha(0);
}

// Also after it was hidden while away.
void VanishingCloud::Enabled() {
  // The cycle may have been cut off while the collider was off, which would leave the cloud
  // without a footing.
  m_collider->SwitchOn(true);
  m_animation->Play("idle", true);
}

void VanishingCloud::Disturb() {
  if (!m_vanishing.Running()) m_vanishing = Run(IVanish());
}

Task VanishingCloud::IVanish() {
  do {
    m_animation->Play("hit", true);
    co_await Seconds(m_timeShow);
    PlaySound(m_audioOut);
    // The footing goes as the vanishing begins, but returns only once the "on" animation has
    // ended.
    m_collider->SwitchOn(false);
    co_await m_animation->Play("off", false);
    co_await Seconds(m_timeHide);
    PlaySound(m_audioIn);
    co_await m_animation->Play("on", false);
    m_collider->SwitchOn(true);
  } while (Loaded());
  m_animation->Play("idle", true);
}

void VanishingCloud::PlaySound(const Sound& sound) {
  SoundManager::PlaySound3D(object->id, sound, kHearingNear, false, object->Position());
}
