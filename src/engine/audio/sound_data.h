#pragma once
#include <SDL_mixer.h>

#include <future>
#include <memory>
#include <string>

// A sound in memory. Long ones are unpacked beside the game while their length is known at once.
class SoundData {
 public:
  explicit SoundData(const std::string& file);  // throws when it is damaged
  float Length() const { return m_length; }
  Mix_Chunk* Chunk() const;  // none while it is being unpacked

 private:
  float m_length;
  std::shared_future<std::shared_ptr<Mix_Chunk>> m_chunk;
};

namespace SoundDevice {
void Open(bool audible);  // a silent one where there is no sound card
void Close();
bool Audible();
}  // namespace SoundDevice
