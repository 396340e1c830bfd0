/*
 * Plays the home screen's music and changes the track when the map of a mode opens or closes.
 * Music can begin at once or after a delay. A change fades the held sound out, begins the new
 * track when that is done and fades it in again.
 */
#include "home/home_music.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"

COMPONENT(HomeMusic, Component) { FIELDS(m_music); }

void HomeMusic::Created() { MainController::activateEventModeView.Listen(this, &HomeMusic::OnEventModeViewActivated); }

void HomeMusic::Disabled() {
  if (m_soundBGObject) SoundManager::AdjustVolumeMusic(1);  // the level's music doesn't inherit half a fade
}

void HomeMusic::Begin(const Sound& music) {
  m_soundBGObject.Release();  // before its source is taken for the new one
  m_soundBGObject = SoundManager::PlaySound(object->id, music, true, true);
}

void HomeMusic::SchedulePlaySoundBG(float delay) {
  if (!m_soundBGObject) m_scheduled.Run(this, IBegin(delay), Until::Destroyed);
}

Task HomeMusic::IBegin(float delay) {
  co_await Seconds(delay);
  Begin();
}

void HomeMusic::OnEventModeViewActivated(PlayMode playMode, bool toShow) {
  const Sound target = toShow ? ConfigLoader::instance->GetHomeMusicByMode(playMode, m_music) : m_music;
  // A delayed start would begin m_music over the track chosen here, so it goes before anything
  // else.
  m_scheduled.Stop();
  if (!m_soundBGObject) return Begin(target);
  const bool fading = m_adjustMusicVolumeTween.Running();
  m_adjustMusicVolumeTween.Kill();
  // During a fade out the source still holds the old clip, so a quick return finds its own track
  // and only lifts the volume again.
  if (m_soundBGObject.Get()->Source()->clip == target) {
    if (fading) FadeTo(1);  // back before the other one has begun
    return;
  }
  FadeTo(0).OnComplete([this, target] {
    Begin(target);
    FadeTo(1);
  });
}

Tween HomeMusic::FadeTo(float volume) {
  constexpr float kFadeTime = 0.5f;
  return m_adjustMusicVolumeTween = TweenValue(this, SoundManager::GetCurrentMusicVolume(), volume, kFadeTime,
                                               [](float step) { SoundManager::AdjustVolumeMusic(step); });
}
