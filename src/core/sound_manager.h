#pragma once
// All music and sound effects. Who plays a sound gives its object's id and gets a handle; only that id can release it.
//
//   SoundManager::PlaySound(object->id, "click");
//   m_engine = SoundManager::PlaySound3D(object->id, m_engineClip, 12, true, object->Position());  // a HeldSound
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/engine.h"

constexpr float kHearing = 10, kHearingNear = 5;  // from how far most things are heard

// The handle of one playing sound: a pooled source. A late release by a former owner does nothing.
class AudioHelper : public Component {
 public:
  int OwnerId = 0;

  void Init() { m_isActive = true; }
  void Play(const Sound& clip, bool loop);
  void Play3D(const Sound& clip, float distance, bool loop, Vec2 position);
  void Release(int ownerId);
  void Release(float delay, int ownerId);  // game time
  void SetPosition(const Vec3& position, bool isLocal);
  SoundSource* Source() const { return Get<SoundSource>(); }
  bool IsActive() const { return m_isActive; }
  void OnRelease() { StopTasks(); }

 private:
  void Start(const Sound& clip, bool loop, float distance);
  Task WaitComplete();
  bool m_isActive = false;
};

class SoundManager : public Component {
 public:
  static inline Ref<SoundManager> s_api;

  std::string m_audioPrefab;  // template of a pooled source
  int m_prewarmAmount = 10, m_poolMaxAmount = 30;
  std::vector<std::string> m_clips;  // playable by name

  static bool IsMusicOn();
  static bool IsSoundOn();
  static void MuteMusic(bool mute, bool save);  // not saved: until unmuted, which reads the settings back
  static void MuteSound(bool mute, bool save);
  static void AdjustVolumeMusic(float targetVolume);
  static float GetCurrentMusicVolume();

  // None when the clip is missing or came again too soon, and in a level opened on its own.
  static AudioHelper* PlaySound(int ownerId, const std::string& clipName, bool loop = false, bool music = false);
  static AudioHelper* PlaySound(int ownerId, const Sound& clip, bool loop = false, bool music = false,
                                bool unpause = false);
  static AudioHelper* PlaySound3D(int ownerId, const std::string& clipName, float distance, bool loop, Vec2 position);
  static AudioHelper* PlaySound3D(int ownerId, const Sound& clip, float distance, bool loop, Vec2 position);
  static void StopMusic();
  static SoundSource* GetSource();  // the music's; none without music
  Sound GetClip(const std::string& clipName) const;

  void Created() override;
  void Disabled() override;
  void AppQuit() override;

 private:
  friend class AudioHelper;
  struct Playback {
    float distance = 0;  // of a spatial one
    Vec2 position;
    bool loop = false;
  };
  bool TooSoon(const std::string& name, bool loop) const;
  AudioHelper* Take(int ownerId);
  AudioHelper* PlayEffect(int ownerId, const Sound& clip, const Playback& how);
  AudioHelper* PlayMusic(int ownerId, const Sound& clip, bool loop, float volume);
  void ReleaseSound(AudioHelper* sound);
  Task IPrewarm();

  std::unique_ptr<Pool<AudioHelper>> m_audioPool;
  Ref<AudioHelper> m_music;
  std::vector<Ref<AudioHelper>> m_sounds;
  bool m_musicOn = true, m_soundOn = true;
  float m_currentMusicVolume = 1;
  std::map<std::string, float> m_duration;  // when each clip last started
};

// A sound that ends with the component holding it, or when another one takes its place.
class HeldSound {
 public:
  HeldSound() = default;
  HeldSound(AudioHelper* sound);
  HeldSound(HeldSound&& other) noexcept;
  HeldSound& operator=(HeldSound&& other) noexcept;
  ~HeldSound() { Release(); }
  void Release();  // harmless when there is none
  AudioHelper* Get() const;
  explicit operator bool() const { return Get(); }

 private:
  Ref<AudioHelper> m_sound;
  int m_ownerId = 0;
};
