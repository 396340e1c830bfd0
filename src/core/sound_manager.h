#pragma once
// All music and sound effects. Who plays a sound gives its object's id and gets a handle; only that id can release it.
//
//   SoundManager::PlaySound(object->id, "click");
//   m_engine = SoundManager::PlaySound3D(object->id, m_engineClip, 12, true, object->Position());  // a HeldSound
#include <string>
#include <vector>

#include "engine/engine.h"

class IAudioPoolObject {
 public:
  virtual ~IAudioPoolObject() = default;
  virtual void Init() = 0;
  virtual void Release(int ownerId) = 0;
  virtual void Release(float delay, int ownerId) = 0;
  virtual void SetPosition(const Vec3& position, bool isLocal) = 0;
  virtual SoundSource* Source() = 0;
  virtual int OwnerId() const = 0;
  virtual bool IsActive() const = 0;
};

class AudioHelper;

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

  // None when the clip is missing or came again too soon.
  static AudioHelper* PlaySound(int ownerId, const std::string& clipName, bool loop = false, bool music = false);
  static AudioHelper* PlaySound(int ownerId, const Sound& clip, bool loop = false, bool music = false,
                                bool unpause = false);
  static AudioHelper* PlaySound3D(int ownerId, const std::string& clipName, float distance, bool loop, Vec2 position);
  static AudioHelper* PlaySound3D(int ownerId, const Sound& clip, float distance, bool loop, Vec2 position);
  static void StopMusic();
  static SoundSource* GetSource();  // the music's; none without music
  Sound GetClip(const std::string& clipName) const;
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
