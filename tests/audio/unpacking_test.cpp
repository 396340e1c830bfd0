/*
 * Checks that the sound card goes on getting buffers while a piece of music is unpacked.
 */
#include <atomic>
#include <chrono>
#include <thread>

#include "engine/app/modules.h"
#include "engine/audio/sound_data.h"
#include "support/world.h"

class UnpackingTest : public WorldTest {};

TEST_F(UnpackingTest, OtherSoundsGoOnMeanwhile) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  SoundModule::Start(true);
  // Static, since a lambda handed over as a C callback can capture nothing, and atomic, since
  // SDL_mixer calls it from the audio thread.
  static std::atomic<int> s_buffers = 0;  // that the sound card has got
  Mix_SetPostMix([](void*, Uint8*, int) { ++s_buffers; }, nullptr);
  const SoundData music(ASSETS "/sounds/music-level.ogg");
  while (!music.Chunk()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  EXPECT_GT(s_buffers, 2);
  SoundModule::Stop();
  unsetenv("SDL_AUDIODRIVER");
}
