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

  void Use(const fs::path& file) {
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
