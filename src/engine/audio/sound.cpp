/*
 * Keeps the list of playing sources and gives them mixer channels. Play puts a source into the
 * shared Mixer, which seeks a channel at once or, while the source waits or its clip is still
 * unpacking, in a later pass of Advance. Each pass also follows pause and loudness and counts down
 * the time of sources that don't loop, so playing ends by the clock and not by the card. Stop,
 * disabling and destruction take the source out, so that the Mixer keeps no pointer to a dead one.
 */
#include "engine/audio/sound.h"

#include <algorithm>
#include <limits>
#include <map>

#include "engine/app/modules.h"
#include "engine/app/time.h"
#include "engine/audio/sound_data.h"
#include "engine/scene/registry.h"
#include "engine/scene/scene.h"

COMPONENT(SoundSource, Component) { FIELDS(clip, loop, volume, hearingRange, playsWhilePaused); }
COMPONENT(SoundListener, Component) {}

namespace {
constexpr double kTogether = 0.05;  // seconds
// Quieter sounds neither swallow another nor are swallowed.
constexpr float kAudible = 0.1f;
}  // namespace

// What sounds now, and where on the sound card.
struct Mixer {
  std::vector<SoundSource*> playing;
  std::vector<SoundSource*> channels;   // who sounds on each
  std::map<std::string, double> begun;  // when each clip was last heard to begin, in real time
  bool paused = false;

  bool Waits(const SoundSource& source) const { return source.m_paused || (paused && !source.playsWhilePaused); }

  void Begin(SoundSource& source) {
    playing.push_back(&source);
    source.m_playing = true;
    source.m_paused = false;
    source.m_started = false;
    source.m_left = source.clip->Length();
    if (!Waits(source)) Sound(source);
  }

  // Leaves the channel running; Stop halts it beforehand, while m_channel still names it.
  void End(SoundSource& source) {
    std::erase(playing, &source);
    source.m_playing = false;
    if (source.m_channel >= 0) channels[source.m_channel] = nullptr;
    source.m_channel = -1;
  }

  // Equal sounds at once would only be louder: the first one plays for all.
  bool BeginsWithAnother(const SoundSource& source) {
    if (source.loop || Loudness(source) < kAudible) return false;
    // A first play passes even at time 0, as 0 + 0.05 is not below 0.05. After one at 10.00, one
    // at 10.03 is swallowed and one at 10.06 sounds, since swallowed ones don't move the mark.
    double& last = begun.try_emplace(source.clip.Address(), -kTogether).first->second;
    if (Time::RealNow() - last < kTogether) return true;
    last = Time::RealNow();
    return false;
  }

  // Gives the source a free channel, if its clip is unpacked by now.
  void Sound(SoundSource& source) {
    Mix_Chunk* chunk = source.clip->Chunk();
    if (!chunk) return;
    // Set before the tries below: a swallowed source, or one that finds no channel, stays silent
    // for its whole run and isn't tried again.
    source.m_started = true;
    if (BeginsWithAnother(source)) return;
    const int channel = Mix_PlayChannel(-1, chunk, source.loop ? -1 : 0);
    if (channel < 0) return;
    if (channels.size() <= static_cast<std::size_t>(channel)) channels.resize(channel + 1);
    // Otherwise the former source's Stop would halt the newcomer.
    if (SoundSource* former = channels[channel]) former->m_channel = -1;  // it fell silent a moment ago
    channels[channel] = &source;
    source.m_channel = channel;
    SetLoudness(source);
  }

  static float DistanceToNearestEar(Vec2 place) {
    float nearest = std::numeric_limits<float>::infinity();
    for (const auto* listener : FindAll<SoundListener>())
      if (listener->ActiveAndOn()) nearest = std::min(nearest, Distance(Vec2(listener->object->Position()), place));
    // With no listener on, everything counts as near.
    return std::isfinite(nearest) ? nearest : 0;
  }

  float Loudness(const SoundSource& source) const {
    // Volume 0.5 with range 10 at distance 4 gives 0.6 * 0.5 = 0.3.
    const float heard = source.hearingRange > 0
                            ? Clamp01(1 - DistanceToNearestEar(source.object->Position()) / source.hearingRange)
                            : 1;
    return Clamp01(source.volume * heard);
  }

  void SetLoudness(const SoundSource& source) const {
    Mix_Volume(source.m_channel, static_cast<int>(std::lround(Loudness(source) * MIX_MAX_VOLUME)));
  }

  void Advance(SoundSource& source) {
    const bool waits = Waits(source);
    if (source.m_channel >= 0) {
      if (waits != (Mix_Paused(source.m_channel) != 0)) (waits ? Mix_Pause : Mix_Resume)(source.m_channel);
      SetLoudness(source);
    }
    if (waits) return;
    if (!source.m_started) Sound(source);
    if (!source.loop && (source.m_left -= Time::RealDelta()) <= 0) End(source);
  }
};

namespace {
Mixer s_mixer;
}

void SoundSource::Play() {
  Stop();
  if (clip && object->ActiveInHierarchy()) s_mixer.Begin(*this);
}

void SoundSource::Stop() {
  if (m_channel >= 0) Mix_HaltChannel(m_channel);
  if (m_playing) s_mixer.End(*this);
}

void SoundSource::Pause() { m_paused = true; }
void SoundSource::Resume() { m_paused = false; }
void SoundSource::Disabled() { Stop(); }
SoundSource::~SoundSource() { Stop(); }

float LengthOf(const Sound& clip) { return clip ? clip->Length() : 0; }
void PauseSounds(bool paused) { s_mixer.paused = paused; }

namespace SoundModule {
void Start(bool audible) {
  // Also lifts a PauseSounds left from before.
  s_mixer = {};
  if (audible) SoundDevice::Open(true);
}

void Stop() { SoundDevice::Close(); }

void Advance() {
  // A copy, because End erases from the list during the loop.
  const auto playing = s_mixer.playing;
  for (SoundSource* source : playing) s_mixer.Advance(*source);
}

// Holds all channels, until the next Advance resumes those whose sources don't wait.
void Silence() { Mix_Pause(-1); }
}  // namespace SoundModule
