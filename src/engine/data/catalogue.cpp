#include "engine/data/catalogue.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

#include "engine/app/time.h"
#include "engine/base/log.h"
#include "engine/data/files.h"
#include "engine/data/text.h"

namespace fs = std::filesystem;

namespace {
struct Source {
  std::string_view folder, ending;
  AssetKind kind;
};
constexpr Source kSources[] = {
    {"art", ".png", AssetKind::Picture},         {"templates", ".json", AssetKind::Template},
    {"levels", ".json", AssetKind::Template},    {"figures", ".json", AssetKind::Figure},
    {"sounds", ".ogg", AssetKind::Sound},        {"sounds", ".wav", AssetKind::Sound},
    {"config", ".json", AssetKind::Config},      {"clips", ".json", AssetKind::Clips},
    {"timelines", ".json", AssetKind::Timeline}, {"machines", ".json", AssetKind::Machine},
    {"fonts", ".ttf", AssetKind::Font},
};

constexpr double kRestSeconds = 20;  // so that a level played again finds its pictures still there

struct Entry {
  std::string file;
  std::shared_ptr<const void> data;
  enum { Unread, Reading, Read } state = Unread;  // a damaged file is read and logged once

  void Load(const AnyLoader& load) {
    state = Reading;
    try {
      data = load(file);
    } catch (const std::exception& error) {
      LogWarning("Assets - {}: {}", file, error.what());
    }
    state = Read;
  }
  void DropUnused() {
    if (data.use_count() != 1) return;
    data = nullptr;
    state = Unread;
  }
};

struct Index {
  std::map<std::pair<AssetKind, std::string>, Entry, std::less<>> entries;
  std::set<std::pair<AssetKind, std::string>> missing;  // those logged
  std::vector<std::function<void()>> later;
  std::map<std::string, std::shared_ptr<const void>> configs;
  double nextSweep = 0;
};
Index s_index;

std::map<AssetKind, AnyLoader>& Loaders() {  // filled before main
  static std::map<AssetKind, AnyLoader> loaders;
  return loaders;
}

std::shared_ptr<const Json> LoadJson(const std::string& file) {
  return std::make_shared<const Json>(ReadJsonFile(file));
}
const bool kLoadsConfig = AddLoader(LoadJson);

Entry* Find(AssetKind kind, std::string_view address) {
  auto found = s_index.entries.find(std::pair(kind, std::string(address)));
  return found == s_index.entries.end() ? nullptr : &found->second;
}

void AddFolder(const fs::path& root, const Source& source) {
  std::error_code error;
  std::vector<std::string> files;
  for (fs::recursive_directory_iterator at(root / source.folder, error), end; !error && at != end; at.increment(error))
    if (at->path().extension() == source.ending) files.push_back(at->path().string());
  std::sort(files.begin(), files.end());
  for (const std::string& file : files) {
    auto [entry, added] = s_index.entries.try_emplace({source.kind, fs::path(file).stem().string()}, Entry{file});
    if (!added) LogError("Assets - {} has the same name as {}", file, entry->second.file);
  }
}

void DropRested() {
  for (auto& [key, entry] : s_index.entries) entry.DropUnused();
}
}  // namespace

namespace detail {
bool HasFile(AssetKind kind, std::string_view address) { return Find(kind, address); }

std::shared_ptr<const void> LoadAsset(AssetKind kind, std::string_view address) {
  Entry* entry = Find(kind, address);
  if (!entry) {
    if (s_index.missing.emplace(kind, address).second)
      LogWarning("Assets - there is no {} \"{}\"", ToLower(EnumName(kind)), address);
    return nullptr;
  }
  if (entry->state == Entry::Reading) LogWarning("Assets - {} contains itself", entry->file);
  if (entry->state == Entry::Unread) entry->Load(Loaders()[kind]);
  return entry->data;
}

void CallNextFrame(std::function<void()> load) { s_index.later.push_back(std::move(load)); }
}  // namespace detail

bool AddLoader(AssetKind kind, AnyLoader load) { return Loaders().insert_or_assign(kind, std::move(load)).second; }

std::string AssetFile(AssetKind kind, std::string_view address) {
  const Entry* entry = Find(kind, address);
  return entry ? entry->file : "";
}

Json ReadJsonFile(const std::string& file) {
  const auto text = ReadFile(file);
  if (!text) throw BadData("can't be read");
  try {
    return Json::parse(*text);
  } catch (const Json::exception& error) {
    throw BadData(error.what());
  }
}

const Json* LoadConfig(std::string_view address) {
  auto& config = s_index.configs[std::string(address)];
  if (!config) config = detail::LoadAsset(AssetKind::Config, address);
  return static_cast<const Json*>(config.get());
}

namespace Catalogue {
void Open(const std::string& folder) {
  Close();
  for (const Source& source : kSources) AddFolder(folder, source);
}

void Close() { s_index = {}; }

void Advance() {
  for (auto& load : std::exchange(s_index.later, {})) load();
  if (Time::RealNow() < s_index.nextSweep) return;
  s_index.nextSweep = Time::RealNow() + kRestSeconds;
  DropRested();
}
}  // namespace Catalogue
