// Measures all sounds of the game, and says which ones aren't as they should be. Run it in the project's folder.
#include <SDL.h>
#include <SDL_mixer.h>
#include <fmt/format.h>

#include <filesystem>
#include <fstream>
#include <future>
#include <iostream>
#include <nlohmann/json.hpp>

#include "measure.h"

namespace {

constexpr const char* kHelp = R"(listen [--all]
    measures the files in assets/sounds: how loud they are (tools/listen/loudness.json says how loud they should be),
    and whether what is played round and round has holes, or clicks at its seam. --all prints the figures of each
)";
constexpr float kHighestPeak = -9, kTolerance = 1;  // dB
constexpr float kDeepestHole = 15, kWorstStep = 6;

struct Wish {
  float lufs = 0;
  bool music = false, loops = false;
};

// A sound that is in no level's list gets the loudness of "others". When it is in several, the
// last one counts.
Wish WishFor(const std::string& name, const nlohmann::json& levels) {
  auto has = [&name](const nlohmann::json& list) { return std::find(list.begin(), list.end(), name) != list.end(); };
  Wish wish{levels["others"], false, has(levels["loops"])};
  for (const auto& level : levels["levels"]) {
    if (!has(level["sounds"])) continue;
    wish.lufs = level["lufs"];
    wish.music = level.value("whole", false);
  }
  // Music is always judged as a loop, even if "loops" doesn't name it.
  wish.loops |= wish.music;
  return wish;
}

struct Result {
  std::string line;
  bool good = true;
};

// Complaints are added to the line one after the other, so a sound with several faults shows them
// all. The checks of hole and seam are only for loops.
Result Judge(const std::string& file, const Wish& wish) {
  const Recording sound = Recording::Read(file);
  const float lufs = wish.music ? LoudnessAsAWhole(sound) : LoudestMoment(sound);
  const float peak = PeakOf(sound);
  Result result{fmt::format("{:24}{:6.2f} s {:6.1f} LUFS, peak {:5.1f} dB", std::filesystem::path(file).stem().string(),
                            sound.Seconds(), lufs, peak)};
  auto complain = [&result](const std::string& what) {
    result.line += " - " + what;
    result.good = false;
  };
  if (peak > kHighestPeak) complain("its peak is too high");
  // With a wish of -20 LUFS, all from -21 to -19 passes.
  if (lufs > wish.lufs + kTolerance) complain(fmt::format("louder than {}", wish.lufs));
  if (lufs < wish.lufs - kTolerance) complain(fmt::format("quieter than {}", wish.lufs));
  if (!wish.loops) return result;
  // Music may rest for a moment, so its hole is sought over half a second; in other loops 50 ms
  // are enough to count.
  const float hole = DeepestHole(sound, wish.music ? 0.5f : 0.05f), step = StepAtTheSeam(sound);
  result.line += fmt::format(", hole {:.0f} dB, seam {:.1f}", hole, step);
  if (hole > kDeepestHole) complain("it has a hole");
  if (step > kWorstStep) complain("it clicks where it begins again");
  return result;
}

int Listen(bool all) {
  const auto levels = nlohmann::json::parse(std::ifstream("tools/listen/loudness.json"));
  std::vector<std::future<Result>> results;
  std::vector<std::filesystem::path> files;
  for (const auto& entry : std::filesystem::directory_iterator("assets/sounds"))
    if (entry.path().extension() == ".ogg") files.push_back(entry.path());
  // A directory is listed in no certain order; sorted, the report looks the same each time.
  std::ranges::sort(files);
  // The wish is worked out here, before the new thread starts, so the threads don't share the
  // parsed levels.
  for (const auto& file : files)
    results.push_back(std::async(std::launch::async, Judge, file.string(), WishFor(file.stem(), levels)));
  int bad = 0;
  for (auto& one : results) {
    // get waits for its file, so lines come in the order of the files, however long each takes. It
    // also throws on what Judge threw, and one damaged file thus ends the whole run with 2.
    const Result result = one.get();
    bad += !result.good;
    if (all || !result.good) std::cout << result.line << "\n";
  }
  std::cout << fmt::format("{} sounds measured, {}\n", files.size(),
                           bad ? fmt::format("{} aren't well", bad) : "all is well");
  return bad ? 1 : 0;
}

}  // namespace

int main(int count, char** words) {
  const std::string option = count > 1 ? words[1] : "";
  if (!option.empty() && option != "--all") return std::cout << kHelp, 2;
  // The dummy driver needs no sound card. It has to be set before the audio is opened.
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  try {
    // SDL_mixer converts what it loads to the format of the open device. Recording::Read counts on
    // floats, so it must be opened like this before the first file is read.
    if (Mix_OpenAudio(44100, AUDIO_F32SYS, 2, 1024) != 0) throw std::runtime_error(SDL_GetError());
    const int result = Listen(option == "--all");
    Mix_CloseAudio();
    return result;
  } catch (const std::exception& problem) {
    std::cerr << problem.what() << "\n";
    return 2;
  }
}
