/*
 * Checks how long sources play and which mixer channels they take, first without a sound card and
 * then with SDL's dummy driver. The base fixture writes a half-second clip to a temporary folder
 * and hands it to one source, so that playing time can be held against simulated time. The derived
 * fixture starts the sound module on top and loads the clip again, after which its tests read
 * channel counts and volumes straight from SDL_mixer.
 */
#include <SDL_mixer.h>

#include <filesystem>

#include "engine/app/modules.h"
#include "engine/data/catalogue.h"
#include "engine/data/files.h"
#include "support/world.h"

namespace fs = std::filesystem;

class SoundTest : public WorldTest {
 protected:
  SoundTest() {
    WriteFile(folder + "/sounds/beep.wav", Silence(0.5f));
    WriteFile(folder + "/sounds/broken.ogg", "OggS");
    Catalogue::Open(folder);
    source = NewObject("source")->Add<SoundSource>();
    source->clip = Load<SoundData>("beep");
  }
  ~SoundTest() override { fs::remove_all(folder); }

  // Builds a mono WAV of unsigned 8-bit samples, one byte each: 0.5 s at 8000 Hz gives 4000 data
  // bytes and a RIFF size of 4036. Silence is 0x80, the middle of the unsigned range, not zero.
  static std::string Silence(float seconds) {
    constexpr int kRate = 8000;
    const auto size = static_cast<std::uint32_t>(seconds * kRate);
    // Copies the value's bytes as they lie in memory, which is WAV's order on a little-endian
    // machine. At most 4 bytes can be asked for.
    auto number = [](std::uint32_t value, int bytes) {
      return std::string(reinterpret_cast<const char*>(&value), static_cast<std::size_t>(bytes));
    };
    return "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) + number(kRate, 4) +
           number(kRate, 4) + number(1, 2) + number(8, 2) + "data" + number(size, 4) + std::string(size, '\x80');
  }
  // The process id keeps test processes that run side by side out of each other's folder. The
  // initializer runs before the constructor's body, which already writes there.
  const std::string folder = fs::temp_directory_path() / fmt::format("sounds-{}", getpid());
  SoundSource* source;
};

TEST_F(SoundTest, PlaysAsLongAsItsClipAlsoWithoutASoundCard) {
  EXPECT_FLOAT_EQ(LengthOf(source->clip), 0.5f);
  source->Play();
  RunSeconds(0.4f);
  EXPECT_TRUE(source->Playing());
  RunSeconds(0.2f);
  EXPECT_FALSE(source->Playing());

  source->loop = true;
  source->Play();
  RunSeconds(3);
  EXPECT_TRUE(source->Playing());
  source->object->SetActive(false);
  EXPECT_FALSE(source->Playing());
}

TEST_F(SoundTest, PausedSoundsStillCountAsPlaying) {
  source->Play();
  PauseSounds(true);
  RunSeconds(1);
  EXPECT_TRUE(source->Playing());
  PauseSounds(false);
  source->Pause();
  RunSeconds(1);
  EXPECT_TRUE(source->Playing());
  source->Resume();
  // Neither kind of pause used up playing time, so the whole half second still lies ahead.
  RunSeconds(0.6f);
  EXPECT_FALSE(source->Playing());

  // Such a source runs on through PauseSounds, so this time 0.6 s are enough to end it.
  source->playsWhilePaused = true;
  source->Play();
  PauseSounds(true);
  RunSeconds(0.6f);
  EXPECT_FALSE(source->Playing());
}

TEST_F(SoundTest, AMissingOrDamagedClipIsSilence) {
  for (auto address : {"broken", "missing"}) {
    source->clip = Load<SoundData>(address);
    EXPECT_NE(TakeLog().find(address), std::string::npos);
    source->Play();
    EXPECT_FALSE(source->Playing());
  }
}

class SoundCardTest : public SoundTest {
 protected:
  SoundCardTest() {
    // SDL reads the variable when audio is opened, so it has to be set before the module starts.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    SoundModule::Start(true);
    Catalogue::Open(folder);  // a clip loaded without a card has no samples
    source->clip = Load<SoundData>("beep");
  }
  ~SoundCardTest() override { unsetenv("SDL_AUDIODRIVER"); }

  static void PutEar(Vec2 place, bool on = true) {
    Object* ear = NewObject("ear");
    ear->SetPosition(place);
    ear->Add<SoundListener>()->SwitchOn(on);
  }
};

TEST_F(SoundCardTest, EachSourceHasItsChannel) {
  source->loop = true;
  source->volume = 0.5f;
  source->hearingRange = 10;
  source->object->SetPosition(Vec2(5, 0));
  NewObject("home")->Add<SoundListener>()->SwitchOn(false);
  Object* listener = NewObject("listener");
  listener->SetPosition(Vec2(10, 0));
  listener->Add<SoundListener>();
  source->Play();
  EXPECT_EQ(Mix_Playing(-1), 1);
  // The ear is 5 away with a range of 10, which leaves half, and the source's own volume halves
  // that again: 128 / 4 = 32. Passing -1 as the volume only asks for it.
  EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 4);
  listener->SetPosition(Vec2(-50, 0));
  PauseSounds(true);
  Steps(1);
  // At a distance of 55 the source is out of range, and the volume follows although sounds are
  // paused.
  EXPECT_EQ(Mix_Volume(0, -1), 0);
  EXPECT_EQ(Mix_Paused(-1), 1);
  PauseSounds(false);

  for (int i = 0; i < 100; i++) Copy(source)->Play();  // more than there are channels
  Steps(1);
  for (SoundSource* one : FindAll<SoundSource>()) Destroy(one->object);
  Steps(1);
  EXPECT_EQ(Mix_Playing(-1), 0);
}

TEST_F(SoundCardTest, TheNearestEarThatIsOnHears) {
  source->hearingRange = 10;
  source->loop = true;
  PutEar({100, 0});
  PutEar({5, 0});
  PutEar({1, 0}, false);
  source->Play();
  // The ear at 5 decides: 1 - 5/10 = 1/2. The nearer one at 1 is off and the one at 100 would give
  // silence.
  EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);
}

TEST_F(SoundCardTest, EqualSoundsAtOnceAreHeardOnceButAllPlay) {
  PutEar({0, 0});
  SoundSource* far = Copy(source);
  far->hearingRange = 1;
  far->object->SetPosition(Vec2(20, 0));
  far->Play();  // nobody hears it, so it stands for no other one
  std::vector<SoundSource*> crowd{source};
  for (int i = 0; i < 5; i++) crowd.push_back(Copy(source));
  for (auto* one : crowd) one->Play();
  // One channel for the far source and one shared by the six equal ones that started together.
  EXPECT_EQ(Mix_Playing(-1), 2);
  RunSeconds(0.1f);
  EXPECT_TRUE(std::ranges::all_of(crowd, &SoundSource::Playing));

  Copy(source)->Play();  // later, it is one of its own
  EXPECT_EQ(Mix_Playing(-1), 3);
}
