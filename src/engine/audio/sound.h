#pragma once
// A source plays one clip. Pooling, owners and volume settings are the game's.
#include "engine/data/asset.h"
#include "engine/scene/component.h"

class SoundSource : public Component {
 public:
  Sound clip;
  bool loop = false;
  float volume = 1;
  float hearingRange = 0;         // 0: heard everywhere; else fades to silence at that distance from the listener
  bool playsWhilePaused = false;  // ignores PauseSounds

  void Play();
  void Stop();
  void Pause();
  void Resume();
  bool Playing() const;  // true while paused; false after the clip's length, also without a sound card
};

class SoundListener : public Component {};  // the active one hears

void PauseSounds(bool paused);
void SetMasterVolume(float volume);
