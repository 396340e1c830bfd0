#pragma once
#include "core/sound_manager.h"

// The music of the home screen.
class HomeMusic : public Component {
 public:
  Sound m_music;

  void Begin() { m_soundBGObject = SoundManager::PlaySound(object->id, m_music, true, true); }
  void SchedulePlaySoundBG(float delay);  // nothing when it plays already

 private:
  Task IBegin(float delay);
  HeldSound m_soundBGObject;
};
