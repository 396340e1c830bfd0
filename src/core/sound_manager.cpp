/*
 * Plays effects and music on pooled AudioHelper objects, with one manager that outlives scene
 * changes and is reached through s_api. A play call finds the clip, takes a helper from the pool,
 * marks it with the caller's owner id, sets the volume and starts it. Release leads back through
 * ReleaseSound to the pool, by itself at the end of a sound that doesn't loop. As helpers are
 * reused, the owner id shows whether a caller still holds the one it was given. Muting sets the
 * volume to 0 and leaves the sounds running.
 */
#include "core/sound_manager.h"

#include "core/main_model.h"
#include "core/save/data_key.h"
#include "core/start/cannot_start.h"

COMPONENT(AudioHelper, Component) {}
COMPONENT(SoundManager, Component) { FIELDS(m_audioPrefab, m_prewarmAmount, m_poolMaxAmount, m_clips); }

namespace {

// Least seconds between two starts of a clip.
const std::map<std::string, float> kDurationConfig = {{"collect-coin", 0.1f}, {"collect-coin-2", 0.1f}};

// Needs s_api to be set, so the mute, volume and on/off calls may only come after Created.
SoundManager& Manager() { return *SoundManager::s_api; }
// A player who never chose has the sound on, since the default is 1.
bool Setting(const char* key) { return Store::GetInt(key, 1) == 1; }

}  // namespace

// --- A playing sound ---

void AudioHelper::Start(const Sound& clip, bool loop, float distance) {
  auto* source = Source();
  source->clip = clip;
  source->loop = loop;
  source->hearingRange = distance;
  source->playsWhilePaused = false;  // what the last user of this source wanted
  source->Play();
  // A looping sound has no such end, so its holder must release it.
  if (!loop) Run(WaitComplete());
}

void AudioHelper::Play(const Sound& clip, bool loop) { Start(clip, loop, 0); }

void AudioHelper::Play3D(const Sound& clip, float distance, bool loop, Vec2 position) {
  // Placed before it starts, so a reused helper isn't heard from its last position.
  object->SetPosition(Vec3(position));
  Start(clip, loop, distance);
}

Task AudioHelper::WaitComplete() {
  co_await WaitUntil([this] { return !Source()->Playing(); });
  Release(OwnerId);
}

void AudioHelper::Release(int ownerId) {
  // If owner 7's sound has ended and owner 9 now has the helper, a late Release(7) does nothing.
  // The active flag stops a second release by the same owner, which would put the helper into the
  // pool twice.
  if (ownerId != OwnerId || !m_isActive) return;
  m_isActive = false;
  if (SoundManager::s_api) SoundManager::s_api->ReleaseSound(this);
}

void AudioHelper::Release(float delay, int ownerId) {
  // The lambda captures nothing on purpose: it is gone before the delay ends, while parameters are
  // copied into the coroutine. The owner is compared only after the delay, so a helper passed on
  // meanwhile is left alone.
  auto later = [](AudioHelper* self, float delay, int ownerId) -> Task {
    co_await Seconds(delay);
    self->Release(ownerId);
  };
  Run(later(this, delay, ownerId));
}

void AudioHelper::SetPosition(const Vec3& position, bool isLocal) {
  isLocal ? object->SetLocalPosition(position) : object->SetPosition(position);
}

// --- A sound held by a component ---

HeldSound::HeldSound(AudioHelper* sound) : m_sound(sound), m_ownerId(sound ? sound->OwnerId : 0) {}
HeldSound::HeldSound(HeldSound&& other) noexcept
    : m_sound(std::exchange(other.m_sound, nullptr)), m_ownerId(other.m_ownerId) {}

HeldSound& HeldSound::operator=(HeldSound&& other) noexcept {
  // Lets go of the sound held so far; otherwise a loop would play on with no holder.
  Release();
  m_sound = std::exchange(other.m_sound, nullptr);
  m_ownerId = other.m_ownerId;
  return *this;
}

void HeldSound::Release() {
  if (m_sound) m_sound->Release(m_ownerId);
  m_sound = nullptr;
}

// Gives null once the sound has ended or the helper belongs to another owner. Ask again before
// each use and don't keep the pointer.
AudioHelper* HeldSound::Get() const {
  return m_sound && m_sound->IsActive() && m_sound->OwnerId == m_ownerId ? m_sound.Get() : nullptr;
}

// --- The manager ---

void SoundManager::Created() {
  KeepAcrossScenes(object);
  // The first manager stays in charge; a later one doesn't replace it.
  if (!s_api) s_api = this;
  m_musicOn = Setting(DataKey::MUSIC);
  m_soundOn = Setting(DataKey::SOUND);
  auto prefab = Load<Template>(m_audioPrefab);
  if (!prefab) return CannotStartWithout(fmt::format("the template \"{}\"", m_audioPrefab));
  m_audioPool = std::make_unique<Pool<AudioHelper>>(
      Pool<AudioHelper>::Hooks{
          .create = [this, prefab] { return Instantiate(prefab.Shared(), object)->Get<AudioHelper>(); },
          .take =
              [](AudioHelper* sound) {
                sound->Init();
                sound->object->SetActive(true);
              },
          .giveBack =
              [this](AudioHelper* sound) {
                sound->OnRelease();
                sound->object->SetActive(false);
                // A holder may have put the helper under an object of its own. Back under the
                // manager it no longer shares that object's fate.
                sound->object->SetParent(object);
              },
          .discard = [](AudioHelper* sound) { Destroy(sound->object); }},
      m_poolMaxAmount);
  Run(IPrewarm());
}

Task SoundManager::IPrewarm() {
  std::vector<AudioHelper*> taken;
  // All are taken before one is given back, so that the pool can't serve the same helper again and
  // has to make the full number.
  for (int i = 0; i < m_prewarmAmount; ++i) taken.push_back(m_audioPool->Take());
  co_await NextStep();
  for (auto* sound : taken) m_audioPool->GiveBack(sound);
}

void SoundManager::Disabled() { StopMusic(); }
void SoundManager::AppQuit() { MainModel::SaveAllInfo(); }

bool SoundManager::IsMusicOn() { return Manager().m_musicOn; }
bool SoundManager::IsSoundOn() { return Manager().m_soundOn; }

void SoundManager::MuteMusic(bool mute, bool save) {
  auto& self = Manager();
  if (save) {
    Store::SetInt(DataKey::MUSIC, !mute);
    Store::Flush();
  }
  // Read after the save above, so a new choice counts at once. Without saving, muting is
  // temporary: unmuting later brings back the stored choice, and music the player turned off stays
  // off.
  self.m_musicOn = !mute && Setting(DataKey::MUSIC);
  if (self.m_music) self.m_music->Source()->volume = self.m_musicOn ? 1 : 0;
}

void SoundManager::MuteSound(bool mute, bool save) {
  auto& self = Manager();
  if (save) {
    Store::SetInt(DataKey::SOUND, !mute);
    Store::Flush();
  }
  self.m_soundOn = !mute && Setting(DataKey::SOUND);
  // References to destroyed helpers go first, because the loop below uses each one unchecked.
  std::erase_if(self.m_sounds, [](auto& sound) { return !sound; });
  for (auto& sound : self.m_sounds) sound->Source()->volume = self.m_soundOn ? 1 : 0;
}

void SoundManager::AdjustVolumeMusic(float targetVolume) {
  auto& self = Manager();
  // While music is off the volume is neither applied nor remembered; applying it would make muted
  // music audible.
  if (!self.m_musicOn) return;
  self.m_currentMusicVolume = targetVolume;
  if (self.m_music) self.m_music->Source()->volume = targetVolume;
}

float SoundManager::GetCurrentMusicVolume() { return GetSource() ? GetSource()->volume : 1; }
SoundSource* SoundManager::GetSource() { return Manager().m_music ? Manager().m_music->Source() : nullptr; }

Sound SoundManager::GetClip(const std::string& clipName) const {
  // A name missing from m_clips gives an empty sound, for which PlayEffect and PlayMusic return
  // null.
  return std::ranges::find(m_clips, clipName) == m_clips.end() ? Sound() : Load<SoundData>(clipName);
}

bool SoundManager::TooSoon(const std::string& name, bool loop) const {
  auto least = kDurationConfig.find(name);
  auto last = m_duration.find(name);
  // After "collect-coin" starts at 2.0 s, another start at 2.05 s is refused and one at 2.2 s is
  // allowed. Loops and clips without an entry in the table are not limited.
  return !loop && least != kDurationConfig.end() && last != m_duration.end() &&
         Time::Now() - last->second < least->second;
}

AudioHelper* SoundManager::Take(int ownerId) {
  AudioHelper* sound = m_audioPool->Take();
  sound->OwnerId = ownerId;
  return sound;
}

AudioHelper* SoundManager::PlayEffect(int ownerId, const Sound& clip, const Playback& how) {
  if (!clip || TooSoon(clip.Address(), how.loop)) return nullptr;
  AudioHelper* sound = Take(ownerId);
  // A muted effect still plays at volume 0 and is listed in m_sounds, so MuteSound can make it
  // audible halfway through.
  sound->Source()->volume = m_soundOn ? 1 : 0;
  if (how.distance > 0) {
    sound->Play3D(clip, how.distance, how.loop, how.position);
  } else {
    // Only sounds without a position note their start, so positioned ones don't delay later
    // starts.
    m_duration[clip.Address()] = Time::Now();
    sound->Play(clip, how.loop);
  }
  m_sounds.emplace_back(sound);
  return sound;
}

AudioHelper* SoundManager::PlayMusic(int ownerId, const Sound& clip, bool loop, float volume) {
  // Checked before StopMusic, so a missing clip leaves the present music playing.
  if (!clip) return nullptr;
  StopMusic();
  AudioHelper* music = Take(ownerId);
  m_music = music;
  music->Source()->volume = m_musicOn ? volume : 0;
  music->Play(clip, loop);
  return music;
}

AudioHelper* SoundManager::PlaySound(int ownerId, const std::string& clipName, bool loop, bool music) {
  if (!s_api) return nullptr;
  auto& self = Manager();
  Sound clip = self.GetClip(clipName);
  // Music started by name plays at full volume; the overload that takes a clip uses the volume
  // last set by AdjustVolumeMusic.
  return music ? self.PlayMusic(ownerId, clip, loop, 1) : self.PlayEffect(ownerId, clip, {.loop = loop});
}

AudioHelper* SoundManager::PlaySound(int ownerId, const Sound& clip, bool loop, bool music, bool unpause) {
  if (!s_api) return nullptr;
  auto& self = Manager();
  AudioHelper* sound = music ? self.PlayMusic(ownerId, clip, loop, self.m_currentMusicVolume)
                             : self.PlayEffect(ownerId, clip, {.loop = loop});
  // Must follow the start, because AudioHelper::Start resets this flag to false.
  if (sound) sound->Source()->playsWhilePaused = unpause;
  return sound;
}

AudioHelper* SoundManager::PlaySound3D(int ownerId, const std::string& clipName, float distance, bool loop,
                                       Vec2 position) {
  return s_api ? PlaySound3D(ownerId, s_api->GetClip(clipName), distance, loop, position) : nullptr;
}

AudioHelper* SoundManager::PlaySound3D(int ownerId, const Sound& clip, float distance, bool loop, Vec2 position) {
  return s_api ? s_api->PlayEffect(ownerId, clip, {distance, position, loop}) : nullptr;
}

void SoundManager::StopMusic() {
  if (!s_api) return;
  auto& music = Manager().m_music;
  // Passes the helper's own owner id, so the owner check lets it through. ReleaseSound clears
  // m_music during this call, so the reference is empty afterwards.
  if (music) music->Release(music->OwnerId);
}

void SoundManager::ReleaseSound(AudioHelper* sound) {
  if (m_music.Get() == sound) m_music = nullptr;  // the source may soon be somebody else's
  // If it stayed listed, MuteSound would change the volume of a helper that may by then be playing
  // music.
  std::erase(m_sounds, sound);
  m_audioPool->GiveBack(sound);
}
