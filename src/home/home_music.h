#pragma once
#include "core/sound_manager.h"
#include "core/types.h"

// The music of the home screen. The map of a mode may have its own: one fades out, then the other one in.
class HomeMusic : public Component {
 public:
  Sound m_music;

  void Created() override;
  void Disabled() override;
  void Begin() { Begin(m_music); }
  void SchedulePlaySoundBG(float delay);  // nothing when it plays already
  void OnEventModeViewActivated(PlayMode playMode, bool toShow);

 private:
  void Begin(const Sound& music);
  Task IBegin(float delay);
  Tween FadeTo(float volume);

  HeldSound m_soundBGObject;
  TaskSlot m_scheduled;
  Tween m_adjustMusicVolumeTween;
};
