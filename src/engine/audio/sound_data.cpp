/*
 * Turns a sound file into its length and, where a sound card is open, a playable chunk. Clips of
 * up to 5 seconds are read on the spot, longer ones on a thread of their own, and Chunk gives
 * nothing until that is done. All of it hangs on the one device state: a load while it is closed
 * opens a silent device, and then only the length is read.
 */
#include "engine/audio/sound_data.h"

#include <SDL.h>
#include <vorbis/vorbisfile.h>

#include <stdexcept>

#include "engine/base/log.h"
#include "engine/data/catalogue.h"

namespace {
constexpr int kRate = 44100, kChannels = 64, kBuffer = 1024;
constexpr float kLong = 5;  // seconds

enum class Device { Closed, Silent, Audible } s_device = Device::Closed;

// The format holds also where the sound card has another of its own: what Unpack makes is played as it is.
bool OpenDevice() { return Mix_OpenAudioDevice(kRate, MIX_DEFAULT_FORMAT, 2, kBuffer, nullptr, 0) == 0; }

bool OpenSilentDevice() {
  SDL_QuitSubSystem(SDL_INIT_AUDIO);  // it would stay with the driver that failed
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
  const bool open = OpenDevice();
  // Else a later audible Open would be kept on the dummy driver as well.
  SDL_ResetHint(SDL_HINT_AUDIODRIVER);
  return open;
}

float ReadLength(const std::string& file) {
  const std::unique_ptr<Mix_Music, void (*)(Mix_Music*)> music(Mix_LoadMUS(file.c_str()), Mix_FreeMusic);
  const double length = music ? Mix_MusicDuration(music.get()) : 0;
  if (length <= 0) throw std::runtime_error("not a sound");
  return static_cast<float>(length);
}

std::shared_ptr<Mix_Chunk> Read(const std::string& file) { return {Mix_LoadWAV(file.c_str()), Mix_FreeChunk}; }

// Mix_LoadWAV keeps the sound card waiting all the while, and whoever begins another sound.
std::shared_ptr<Mix_Chunk> Unpack(const std::string& file) {
  OggVorbis_File packed;
  if (ov_fopen(file.c_str(), &packed) != 0) return Read(file);
  const std::unique_ptr<OggVorbis_File, int (*)(OggVorbis_File*)> closes(&packed, ov_clear);
  const vorbis_info* format = ov_info(&packed, -1);
  // Other rates and mono go through Read, which converts to the device's format.
  if (format->rate != kRate || format->channels != 2) return Read(file);
  const auto samples = std::make_shared<std::vector<Sint16>>(ov_pcm_total(&packed, -1) * 2);
  auto* bytes = reinterpret_cast<char*>(samples->data());
  const int size = static_cast<int>(samples->size() * sizeof(Sint16));
  // ov_read gives a piece at a time; on an early end or an error the rest stays zero, which is
  // silence.
  for (int filled = 0, count = 1; filled < size && count > 0; filled += count)
    count = ov_read(&packed, bytes + filled, size - filled, SDL_BYTEORDER == SDL_BIG_ENDIAN, 2, 1, nullptr);
  // The chunk only points into the samples, so its deleter holds them until it is freed.
  return {Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(bytes), size), [samples](Mix_Chunk* it) { Mix_FreeChunk(it); }};
}

std::shared_ptr<const SoundData> LoadSound(const std::string& file) {
  if (s_device == Device::Closed) SoundDevice::Open(false);
  return std::make_shared<const SoundData>(file);
}
const bool kLoadsSounds = AddLoader(LoadSound);
}  // namespace

SoundData::SoundData(const std::string& file) : m_length(ReadLength(file)) {
  if (!SoundDevice::Audible()) return;
  const bool isLong = m_length > kLong;
  m_chunk = std::async(isLong ? std::launch::async : std::launch::deferred, isLong ? Unpack : Read, file);
  // Runs the deferred Read here. Without it wait_for would report deferred, and Chunk would stay
  // empty.
  if (!isLong) m_chunk.wait();
}

Mix_Chunk* SoundData::Chunk() const {
  // Asks without blocking; the future is empty when no card was open at loading.
  const bool ready = m_chunk.valid() && m_chunk.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  return ready ? m_chunk.get().get() : nullptr;
}

namespace SoundDevice {
void Open(bool audible) {
  Close();
  if (audible && OpenDevice()) {
    s_device = Device::Audible;
    Mix_AllocateChannels(kChannels);
    return;
  }
  // Logged first, as the next opening may replace the error text.
  if (audible) LogInfo("Sound - no sound card: {}", SDL_GetError());
  if (OpenSilentDevice()) s_device = Device::Silent;
}

void Close() {
  if (s_device != Device::Closed) Mix_CloseAudio();
  s_device = Device::Closed;
}

bool Audible() { return s_device == Device::Audible; }
}  // namespace SoundDevice
