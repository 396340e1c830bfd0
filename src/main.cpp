// The game's program. Without options it opens the window and plays; with --script it plays by itself.
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <optional>

#include "core/start/cannot_start.h"
#include "engine/app/script.h"
#include "engine/data/web_worker.h"
#include "engine/engine.h"
#include "engine/scene/class_list.h"
#include "play/level/level_trial.h"

namespace {

constexpr const char* kHelp = R"(plinto [options]
  --start NAME     begin with this template instead of the boot scene; level-NAME opens that level at once
  --save FILE      keep the save there; a scripted run without it begins with an empty one
  --verbose        tell more in the terminal
  --headless       no window, no sound card
  --size WxH       of the screen in pixels, such as 1440x1080
  --script FILE    play by this input script (see src/engine/app/script.h), headless
  --classes        list every component class with its fields, their defaults and its methods
  --seconds N      how long; by default as long as the script and one second more
  --shots FOLDER   where the script's screenshots go
)";

struct Options {
  AppOptions app;
  std::string start = "boot", script, shots = ".";
  float seconds = 0;
  bool listsClasses = false;

  // Each of these makes the run unattended: ReadOptions then takes away the window and the default
  // save, and main prepares a repeatable run. The --headless option alone doesn't count; it still
  // goes on to app.Play().
  bool Unattended() const { return !script.empty() || seconds > 0 || listsClasses; }
};

std::string DefaultSave() {
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* home = std::getenv("HOME");
  // An empty XDG_DATA_HOME counts as unset. With HOME at /home/me the save is
  // /home/me/.local/share/plinto/save.json; without HOME the path starts at the working directory.
  std::filesystem::path folder = data && *data ? data : std::filesystem::path(home ? home : ".") / ".local/share";
  return folder / "plinto/save.json";
}

void ReadSize(const std::string& text, AppOptions& app) {
  // Both numbers must be there and at least 1: "1440" yields just one and is refused, and so is
  // "0x600".
  if (std::sscanf(text.c_str(), "%dx%d", &app.width, &app.height) != 2 || app.width < 1 || app.height < 1)
    throw std::invalid_argument("--size needs something like 1440x1080");
}

// Throws std::invalid_argument with a sentence for the player.
Options ReadOptions(int count, char** words) {
  Options options;
  options.app.title = "Plinto";
  // The link in /proc leads to the running executable on Linux, so the assets are found beside it
  // from whatever directory the game is started.
  options.app.assets = (std::filesystem::canonical("/proc/self/exe").parent_path() / "assets").string();
  std::optional<std::string> save;
  for (int i = 1; i < count; ++i) {
    std::string word = words[i];
    // Moves i on to the following word, so that the loop doesn't read the value as an option of
    // its own.
    auto value = [&] {
      if (i + 1 >= count) throw std::invalid_argument(word + " needs a value");
      return std::string(words[++i]);
    };
    if (word == "--start")
      options.start = value();
    else if (word == "--save")
      save = value();
    else if (word == "--verbose")
      ShowDetails(true);
    else if (word == "--headless")
      options.app.window = false;
    else if (word == "--size")
      ReadSize(value(), options.app);
    else if (word == "--script")
      options.script = value();
    else if (word == "--shots")
      options.shots = value();
    else if (word == "--classes")
      options.listsClasses = true;
    else if (word == "--seconds")
      options.seconds = ParseFloat(value()).value_or(0);
    else
      throw std::invalid_argument("unknown option " + word);
  }
  // This waits until all words are read, so the order of the options doesn't matter.
  if (options.Unattended()) options.app.window = false;
  // A file named with --save wins in either case. Without one, an unattended run doesn't get the
  // path of the player's own save.
  options.app.saveFile = save.value_or(options.Unattended() ? "" : DefaultSave());
  return options;
}

void Begin(App& app, const std::string& start) {
  if (start.starts_with("level-")) {
    // The trial gets the whole name, prefix included. A refusal ends in main, which prints the
    // sentence and the help.
    if (!LevelTrial::Start(app, start)) throw std::invalid_argument(start + " can't be played");
    return;
  }
  if (auto scene = Load<Template>(start)) return ReplaceScene(scene.Shared());
  CannotStartWithout(fmt::format("the scene \"{}\"", start));
}

int RunScript(App& app, const Options& options) {
  // With --seconds alone there is no script to read, and an empty one lets the game run for that
  // time.
  auto script = options.script.empty() ? InputScript() : InputScript::Read(options.script);
  std::filesystem::create_directories(options.shots);
  // A script of 12 seconds plays for 13, unless --seconds sets another length.
  script.Play(app, options.seconds > 0 ? options.seconds : script.Length() + 1, options.shots);
  int errors = LogCount(LogLevel::Error);
  std::cout << "played, " << errors << " errors in the log\n";
  // The exit code tells a calling script the outcome: 0 without logged errors, 1 with some, and 2
  // from main if one of its caught problems ended the run.
  return errors ? 1 : 0;
}

}  // namespace

int main(int count, char** words) {
  if (count == 2 && std::string_view(words[1]) == "--help") return std::cout << kHelp, 0;
  try {
    Options options = ReadOptions(count, words);
    if (options.Unattended()) {
      // Both calls come before the App is made, so they are in force from its construction on.
      LeaveNothingToChance();
      Web::AnswerInStep();
    }
    App app(options.app);
    if (options.listsClasses) return std::cout << ListClasses(), 0;
    Begin(app, options.start);
    return options.Unattended() ? RunScript(app, options) : app.Play();
  } catch (const NoDisplay& problem) {
    std::cerr << problem.what() << "\n";
  } catch (const SaveInUse& problem) {
    std::cerr << problem.what() << " Close it first, or choose another save with --save.\n";
  } catch (const std::invalid_argument& problem) {
    std::cerr << problem.what() << "\n\n" << kHelp;
  }
  return 2;
}
