#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>
#include <set>

#include "engine/data/files.h"

namespace fs = std::filesystem;

namespace {

const fs::path kRoot = fs::path(__FILE__).parent_path().parent_path().parent_path();

// What is built up from a type's name, such as "popup-" and that of a PopupType.
const std::set<std::string> kNamedByType = {"popup-"};

// All quoted words of a file that may be names of assets or, in drawings, of other drawings; an object's own name
// isn't.
std::set<std::string> WordsOf(const fs::path& file) {
  static const std::regex kOwnName(R"re("name": *"[^"]*")re"), kQuoted(R"re("([\w-]+)(\.svg)?")re");
  const std::string text = std::regex_replace(ReadFile(file).value_or(""), kOwnName, "");
  std::set<std::string> words;
  for (std::sregex_iterator word(text.begin(), text.end(), kQuoted), end; word != end; ++word) words.insert((*word)[1]);
  return words;
}

struct Assets {
  std::multimap<std::string, fs::path> unused;  // by name; what is found in use leaves

  std::string text;  // of all that was found in use

  void Use(const fs::path& file) {
    text += ReadFile(file).value_or("");
    for (const std::string& word : WordsOf(file)) {
      auto [first, last] = unused.equal_range(word);
      std::vector<fs::path> named;
      for (auto found = first; found != last; ++found) named.push_back(found->second);
      unused.erase(first, last);
      for (const fs::path& asset : named)
        if (asset.extension() != ".ogg") Use(asset);
    }
  }
};

}  // namespace

// Beginning with the code, the configuration and the levels, all that they name and all that this names in turn.
TEST(UnusedAssets, EachOneIsNamedByWhatTheGameReaches) {
  Assets assets;
  std::vector<fs::path> beginnings;
  for (const char* folder : {"src", "assets"})
    for (const auto& entry : fs::recursive_directory_iterator(kRoot / folder)) {
      const fs::path& file = entry.path();
      if (!entry.is_regular_file() || file.extension() == ".txt") continue;  // a licence
      const std::string name = file.stem(), kind = file.parent_path().filename();
      const bool byType = std::ranges::any_of(kNamedByType, [&](const auto& start) { return name.starts_with(start); });
      if (folder == std::string("src") || kind == "config" || kind == "levels" || byType)
        beginnings.push_back(file);
      else
        assets.unused.emplace(name, file);
    }
  ASSERT_GT(assets.unused.size(), 500u);
  for (const fs::path& file : beginnings) assets.Use(file);
  for (const auto& [name, file] : assets.unused) ADD_FAILURE() << "nothing uses " << file.lexically_relative(kRoot);
}

// A sound that nobody chose stays silent without a word in the log.
TEST(UnusedAssets, EverySoundThatAComponentAsksForIsGiven) {
  static const std::regex kSound(R"((Sound |, )(m_audio\w+))");
  std::set<std::string> wanted;
  for (const auto& entry : fs::recursive_directory_iterator(kRoot / "src")) {
    if (entry.path().extension() != ".h") continue;
    const std::string text = ReadFile(entry.path()).value_or("");
    for (std::sregex_iterator sound(text.begin(), text.end(), kSound), end; sound != end; ++sound)
      wanted.insert((*sound)[2]);
  }
  ASSERT_GT(wanted.size(), 50u);
  for (const auto& entry : fs::recursive_directory_iterator(kRoot / "assets"))
    if (entry.path().extension() == ".json")
      for (const std::string& word : WordsOf(entry.path())) wanted.erase(word);
  for (const std::string& sound : wanted) ADD_FAILURE() << "no template sets " << sound;
}

// Whatever a level can be made of is met by who plays them all.
TEST(UnusedAssets, EachLevelClassStandsInALevel) {
  const std::map<std::string, std::string> kNowhere = {
      {"DialogueTrigger", "begins a talk that no figure of ours has"},
      {"LevelTrial", "for who builds levels"},
      {"MonsterJump", "answers the clips of a level's own monsters"},
      {"ObjectMonsterFly3Child", "does nothing"},
      {"ObjectMonsterFly4", "does nothing"},
      {"PassiveSkillCrown", "no skin has this skill"},
      {"STMonsterBody", "our monsters take their blows themselves"},
      {"STPlayerInput", "leaps over whole levels, for who tries the fighter out"},
      {"ShapeCircle", "draws a level's ground"},
      {"ShapeOneWayCollider", "draws a level's ground"},
      {"SpriteShapeInitializer", "draws a level's ground"},
      {"SpriteShapeLine", "draws a level's ground"},
      {"VisibleBubbleUp", "tells what nobody asks"},
  };
  Assets assets;
  std::vector<fs::path> levels;
  for (const auto& entry : fs::recursive_directory_iterator(kRoot / "assets")) {
    const fs::path& file = entry.path();
    const std::string kind = file.parent_path().filename();
    if (kind == "levels" || kind == "game" || kind == "main" || kind == "challenges")
      levels.push_back(file);
    else if (file.extension() == ".json" && kind != "config")
      assets.unused.emplace(file.stem(), file);
  }
  for (const fs::path& file : levels) assets.Use(file);

  static const std::regex kRegistered(R"re(COMPONENT\((\w+), (\w+)\))re");
  std::string code;
  std::map<std::string, std::string> classes;
  for (const char* folder : {"objects", "enemies", "modes", "play/cutscene", "play/hero", "play/camera", "play/level"})
    for (const auto& entry : fs::recursive_directory_iterator(kRoot / "src" / folder)) {
      const std::string text = ReadFile(entry.path()).value_or("");
      code += text;
      for (std::sregex_iterator found(text.begin(), text.end(), kRegistered), end; found != end; ++found)
        classes.emplace((*found)[1], entry.path().lexically_relative(kRoot));
    }
  ASSERT_GT(classes.size(), 200u);
  for (const auto& [name, file] : classes) {
    const bool met = assets.text.find("\"class\": \"" + name + "\"") != std::string::npos ||
                     code.find("Add<" + name + ">") != std::string::npos ||      // made by another one
                     code.find("public " + name + " {") != std::string::npos ||  // or met in one derived from it
                     code.find("public " + name + ",") != std::string::npos;
    EXPECT_NE(met, kNowhere.contains(name)) << file << ": " << name;
  }
}
