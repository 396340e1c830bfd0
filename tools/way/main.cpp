// Finds ways through levels and plays them again.
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iostream>
#include <thread>

#include "core/game_controller.h"
#include "core/main_model.h"
#include "engine/app/script.h"
#include "mix_meter.h"
#include "objects/flow/doors/object_home.h"
#include "play/level/level_trial.h"
#include "search.h"
#include "trial.h"

namespace {

constexpr const char* kHelp = R"(way find LEVEL [--stars] [--via "X,Y X,Y …"] [--to FILE]
    looks for the keys that bring the ball to the door of a level, such as w1-2, past these points and all stars
    if wanted; writes them as an input script, tests/ways/LEVEL.txt
way play LEVEL…
    plays such scripts side by side, each in the level that it is named after; fails unless all reach the door and
    log no error
way listen LEVEL…
    plays them with their sounds, which takes longer; fails also when they get louder than speakers can play
way try LEVEL… [--runs N] [--shots FOLDER]
    lets people with human limits go these ways, and tells where they die, or get stuck and are helped; the folder gets
    pictures of it. A boss level ends where the boss appears.
A level may also be given as the file of its way.
)";

std::string LevelOf(const std::string& word) { return std::filesystem::path(word).stem(); }
// A bare name such as w1-2 means tests/ways/w1-2.txt, relative to the current folder. A word with
// a folder or an ending is taken as the file itself.
std::string WayOf(const std::string& word) { return word == LevelOf(word) ? "tests/ways/" + word + ".txt" : word; }

AppOptions Headless() {
  // The assets are looked for beside the program, so they are found from any folder.
  auto assets = std::filesystem::canonical("/proc/self/exe").parent_path() / "assets";
  return {.window = false, .assets = assets.string()};
}

// --- find ---

struct Wish {
  // The file is where the script goes: the level's usual place, unless --to names another.
  std::string level, file;
  std::vector<Vec2> via;
  bool stars = false;
};

Wish ReadWish(const std::vector<std::string>& words) {
  if (words.empty()) throw std::invalid_argument("which level?");
  Wish wish{LevelOf(words[0]), WayOf(words[0]), {}};
  for (std::size_t i = 1; i < words.size(); ++i) {
    // An option that needs a word behind it counts only if there is one; as the last word it ends
    // up as unclear.
    bool more = i + 1 < words.size();
    if (words[i] == "--stars") {
      wish.stars = true;
    } else if (words[i] == "--to" && more) {
      wish.file = words[++i];
    } else if (words[i] == "--via" && more) {
      for (auto& point : Split(words[++i], ' ')) {
        auto numbers = Split(point, ',');
        // back() is there even when the comma is missing, and the size is checked right after: "3"
        // and "3,4,5" are both refused.
        auto x = ParseFloat(numbers[0]), y = ParseFloat(numbers.back());
        if (numbers.size() != 2 || !x || !y) throw std::invalid_argument("not a point: " + point);
        wish.via.push_back({*x, *y});
      }
    } else {
      throw std::invalid_argument("unclear: " + words[i]);
    }
  }
  return wish;
}

// Each star comes where it lengthens the way least.
void AddStars(std::vector<Goal>& goals, Vec2 start) {
  LevelGrid grid;
  for (Object* star : FindAllTagged("star")) {
    auto toStar = grid.To(star->Position());
    std::size_t best = 0;
    float least = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < goals.size(); ++i) {
      Vec2 before = i == 0 ? start : goals[i - 1].place;
      // What the detour over the star adds between two goals: 5 to the star and 7 onwards instead
      // of 10 directly makes 2. The grid measures ways to a place, so the part after the star is
      // measured from the goal back to it.
      float longer = toStar.From(before) + toStar.From(goals[i].place) - grid.To(goals[i].place).From(before);
      if (longer < least) {
        least = longer;
        best = i;
      }
    }
    // The star goes in front of a goal and never behind the last, so the door stays the end of the
    // way. Stars placed earlier are goals for the later ones.
    goals.insert(goals.begin() + best, Goal{star->Position(), star, true});
  }
}

int Find(const Wish& wish) {
  // Has to come before the App, so that all memory of the game is taken under these settings.
  Memory::Prepare();
  LeaveNothingToChance();
  auto app = std::make_unique<App>(Headless());  // not on the stack, as the Memory asks
  if (!LevelTrial::Start(*app, "level-" + wish.level))
    throw std::invalid_argument("this level can't be played: " + wish.level);
  auto* door = FindFirst<ObjectHome>();
  auto* ball = FindTagged("Player");
  if (!door || !ball) throw std::invalid_argument("the level has no door or no ball");

  std::vector<Goal> goals;
  for (Vec2 point : wish.via) goals.push_back({point});
  // The door comes last, after all points of the wish; AddStars counts on it and on the list not
  // being empty.
  goals.push_back({door->object->Position()});
  if (wish.stars) AddStars(goals, ball->Position());

  auto run = std::make_unique<Run>(*app, goals);
  run->Play({});  // in its first moment a level reads many files
  Search search(*run, 3);
  bool found = search.Find();
  for (Vec2 star : search.Missed()) std::cout << fmt::format("missed the star at {:.1f},{:.1f}\n", star.x, star.y);
  auto& end = search.Best();
  if (!found) std::cout << fmt::format("no way found; the ball came to {:.1f},{:.1f}\n", end.place.x, end.place.y);
  // An unfinished way goes to a file ending in .part, so it doesn't overwrite a good script of
  // this level.
  std::string file = found ? wish.file : wish.file + ".part";
  auto moves = search.Moves();
  // The run had played one empty move before the search began. Without it here, the script would
  // be a moment ahead of the level when played again.
  moves.insert(moves.begin(), Move());  // the first moment
  std::ofstream(file) << Script(moves);
  std::cout << fmt::format("{} moves tried; written: {}\n", search.Tried(), file);
  return found ? 0 : 1;
}

// --- play ---

bool Play(const std::string& word, bool listens) {
  LeaveNothingToChance();
  App app(Headless());
  Ref<MixMeter> sound = listens ? MixMeter::Start() : nullptr;
  const std::string level = LevelOf(word);
  if (!LevelTrial::Start(app, "level-" + level)) {
    std::cout << level << ": can't be played\n";
    return false;
  }
  Ref<RunWatch> watch = WatchRun();
  auto result = MainModel::levelResult;
  auto script = InputScript::Read(WayOf(word));
  // Goes on for half a second after the last move, so that what it set off can still reach the
  // door.
  script.Play(app, script.Length() + 0.5f);
  // Each level has its own process, so errors of levels played beside it aren't counted here.
  int errors = LogCount(LogLevel::Error);
  bool reached = watch && watch->m_atDoor;
  // 1 is full scale, which is 0 dB in the line below; a peak of 0.5 would show as -6.0 dB.
  bool tooLoud = sound && sound->Peak() >= 1;
  std::string heard =
      sound ? fmt::format(", loudest {:.1f} dB with {}", 20 * std::log10(sound->Peak()), sound->AtPeak()) : "";
  // Flushed at once, because the process ends with _exit, which doesn't write out what is still in
  // the buffer.
  std::cout << fmt::format("{}: {} after {:.0f} s, {} of {} stars, hurt {} times, {} errors{}{}\n", level,
                           reached ? "at the door" : "NOT at the door", script.Length(), result->point,
                           result->maxPoint, watch ? watch->m_hurts : 0, errors, heard, tooLoud ? ": TOO LOUD" : "")
            << std::flush;
  return reached && errors == 0 && !tooLoud;
}

// --- try ---

std::vector<Trial> ReadTrials(const std::vector<std::string>& words) {
  // Collects the options alone. They are handed to all trials after the loop, so it doesn't matter
  // whether they stand before or after the levels.
  Trial trial;
  std::vector<Trial> trials;
  for (std::size_t i = 0; i < words.size(); ++i) {
    bool more = i + 1 < words.size();
    if (words[i] == "--runs" && more)
      trial.runs = ParseInt(words[++i]).value_or(trial.runs);
    else if (words[i] == "--shots" && more)
      trial.shots = words[++i];
    else
      trials.push_back({LevelOf(words[i]), ReadMoves(WayOf(words[i]))});
  }
  for (auto& each : trials) {
    each.runs = trial.runs;
    each.shots = trial.shots;
  }
  // Made here once, before the trials split up into processes.
  if (!trial.shots.empty()) std::filesystem::create_directories(trial.shots);
  return trials;
}

// --- all ---

// Each in a process of its own. Returns 1 if any of them fails.
int SideBySide(const auto& tasks, auto succeeds) {
  int running = 0, failed = 0;
  auto waitForOne = [&] {
    int status = 0;
    wait(&status);
    --running;
    // The status is also not 0 when a signal ended the process, so a crash counts as a failure
    // like an exit with 1.
    failed += status != 0;
  };
  for (auto& task : tasks) {
    // At most one process per core: with 8 cores and 10 tasks, the ninth starts when one of the
    // first 8 has ended.
    if (running == int(std::thread::hardware_concurrency())) waitForOne();
    ++running;
    // The parent goes on with the next task. The child stays below and must leave through _exit,
    // or it would walk on through the loop and start tasks itself.
    if (fork() != 0) continue;
    try {
      // _exit skips the destructors and buffers copied from the parent, so nothing of the parent's
      // is cleaned up or printed twice.
      _exit(succeeds(task) ? 0 : 1);
    } catch (const std::exception& problem) {
      // Caught here, as an exception that got out would reach main's handler inside the child.
      std::cerr << problem.what() << "\n";
      _exit(1);
    }
  }
  while (running > 0) waitForOne();
  return failed ? 1 : 0;
}

}  // namespace

// Ends with 0 when all went well and 1 when a way wasn't found or a level failed. Words it doesn't
// understand, or a problem thrown in this process, give 2.
int main(int count, char** arguments) {
  std::vector<std::string> words(arguments + 1, arguments + count);
  std::string action = words.empty() ? "" : words[0];
  if (!words.empty()) words.erase(words.begin());
  try {
    if (action == "find") return Find(ReadWish(words));
    if (action == "play" || action == "listen")
      return SideBySide(words, [&](auto& word) { return Play(word, action == "listen"); });
    if (action == "try") return SideBySide(ReadTrials(words), [](auto& trial) { return trial.Play(Headless()); });
    std::cout << kHelp;
  } catch (const std::exception& problem) {
    std::cerr << problem.what() << "\n";
  }
  return 2;
}
