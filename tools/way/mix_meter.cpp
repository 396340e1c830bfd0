/*
 * Takes the place of the sound card: SDL_OpenAudioDevice here only notes the format and the
 * callback, and LateFrame calls that callback itself once a frame. It keeps the highest peak so
 * far, with its time and the clips that were playing then. Start sets the driver before it starts
 * the sound module.
 */
#include "mix_meter.h"

#include <SDL.h>

#include <thread>

#include "engine/app/modules.h"
#include "engine/audio/sound_data.h"

COMPONENT(MixMeter, Component) {}

namespace {
SDL_AudioSpec s_card{};
}

// The mixer library finds this one instead of SDL's.
extern "C" SDL_AudioDeviceID SDL_OpenAudioDevice(const char*, int, const SDL_AudioSpec* wanted, SDL_AudioSpec* got,
                                                 int) {
  s_card = *wanted;
  s_card.size = s_card.samples * s_card.channels * sizeof(Sint16);
  *got = s_card;
  return 2;  // 1 would be SDL's own first device
}

MixMeter* MixMeter::Start() {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  SoundModule::Start(true);
  return NewObject("mix-meter")->Add<MixMeter>();
}

void MixMeter::Created() { KeepAcrossScenes(object); }

void MixMeter::LateFrame() {
  std::vector<std::string> clips;
  for (auto* source : FindAll<SoundSource>()) {
    if (!source->Playing()) continue;
    while (!source->clip->Chunk()) std::this_thread::sleep_for(std::chrono::milliseconds(1));  // the game doesn't wait
    if (source->volume > 0) clips.push_back(source->clip.Address());
  }
  // As much sound as the frame lasted: 1/60 s at 48000 Hz gives 800 samples for each channel, 1600
  // in stereo.
  std::vector<Sint16> samples(std::lround(Time::RealDelta() * s_card.freq) * s_card.channels);
  s_card.callback(s_card.userdata, reinterpret_cast<Uint8*>(samples.data()),
                  static_cast<int>(samples.size() * sizeof(Sint16)));
  const auto [least, most] = std::ranges::minmax(samples);
  // Both signs make an int of the sample, so -32768 turns into 32768 without overflow.
  const float peak = static_cast<float>(std::max(-least, +most)) / std::numeric_limits<Sint16>::max();
  if (peak <= m_peak) return;
  m_peak = peak;
  m_when = Time::RealNow();
  m_clips = std::move(clips);
}

std::string MixMeter::AtPeak() const { return fmt::format("{} at {:.1f} s", fmt::join(m_clips, ", "), m_when); }
