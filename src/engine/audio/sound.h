#pragma once
// A source plays one clip. Pooling, owners and volume settings are the game's.
#include "engine/data/asset.h"
#include "engine/scene/component.h"

class SoundSource : public Component {
 public:
  Sound clip;
  bool loop = false;
  float volume = 1;
  float hearingRange = 0;  // 0: heard everywhere; else fades to silence at that distance from the nearest listener
  bool playsWhilePaused = false;  // ignores PauseSounds

  void Play();  // from the start; nothing without a clip or on an inactive object
  void Stop();
  void Pause();
  void Resume();
  bool Playing() const { return m_playing; }  // true while paused; false after the clip's length, also without a card

  void Disabled() override;
  ~SoundSource() override;

 private:
  friend struct Mixer;
  bool m_playing = false, m_paused = false;
  bool m_started = false;  // on the sound card: not while its clip is being unpacked
  float m_left = 0;        // seconds to the end
  int m_channel = -1;      // of the mixer; none when it hasn't started, all were taken, or the same clip just began
};

class SoundListener : public Component {};  // an ear; the nearest one that is on hears

float LengthOf(const Sound& clip);  // seconds; 0 for none
void PauseSounds(bool paused);
