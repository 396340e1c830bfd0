/*
 * Finds asset files by kind and name, loads them on demand and shares one copy among the handles.
 * Open indexes the folders and then the bundle lists; LoadAsset fills an entry through the loader
 * registered for its kind. A deferred load either waits for its bundle's fetch or sits in a queue
 * that Advance runs. Advance also sweeps out data that nothing but its entry holds. Loaders and
 * fetchers outlast Close, while the rest sits in one index that Close empties.
 */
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
// Rows of one kind share their names: templates/tree.json and levels/tree.json would clash as
// "tree", and the second is reported and left out.
constexpr Source kSources[] = {
    {"art", ".png", AssetKind::Picture},         {"templates", ".json", AssetKind::Template},
    {"levels", ".json", AssetKind::Template},    {"figures", ".json", AssetKind::Figure},
    {"sounds", ".ogg", AssetKind::Sound},        {"sounds", ".wav", AssetKind::Sound},
    {"config", ".json", AssetKind::Config},      {"clips", ".json", AssetKind::Clips},
    {"timelines", ".json", AssetKind::Timeline}, {"machines", ".json", AssetKind::Machine},
    {"fonts", ".ttf", AssetKind::Font},
};

constexpr double kRestSeconds = 20;  // so that a level played again finds its pictures still there

struct BundleFile {
  std::string folder;  // stands before the names of its files; there is none on the disk
  std::string url;
  std::uint32_t crc;
  std::weak_ptr<const Bundle> fetched;
  std::vector<std::function<void()>> waiting;  // loads, until it has come
};

struct Entry {
  std::string file;
  std::shared_ptr<BundleFile> bundle;  // none: an ordinary file
  std::shared_ptr<const void> data;
  enum { Unread, Reading, Read } state = Unread;  // a damaged file is read and logged once

  bool Here() const { return !bundle || !bundle->fetched.expired(); }
  void Load(const AnyLoader& load) {
    // Marked before the loader runs, so that a loader that comes back to the same file meets the
    // mark instead of recursing without end.
    state = Reading;
    try {
      data = load(file);
    } catch (const std::exception& error) {
      LogWarning("Assets - {}: {}", file, error.what());
    }
    state = Read;
  }
  void DropUnused() {
    // One owner means only this entry is left. A file that failed has no data and a count of 0, so
    // it stays marked as read and isn't tried again.
    if (data.use_count() != 1) return;
    data = nullptr;
    state = Unread;
  }
};

struct Index {
  std::map<std::pair<AssetKind, std::string>, Entry, std::less<>> entries;
  std::set<std::pair<AssetKind, std::string>> missing;  // those logged
  std::vector<std::shared_ptr<BundleFile>> bundles;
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

struct BundleFetchers {
  BundleFetcher later;
  BundleWaiter now;
};
BundleFetchers& Fetcher() {  // set before main
  static BundleFetchers fetchers;
  return fetchers;
}

Entry* Find(AssetKind kind, std::string_view address) {
  auto found = s_index.entries.find(std::pair(kind, std::string(address)));
  return found == s_index.entries.end() ? nullptr : &found->second;
}

void AddFile(AssetKind kind, const std::string& file, std::shared_ptr<BundleFile> bundle = nullptr) {
  // The address is the bare stem, so art/trees/oak.png becomes "oak". The first file to claim it
  // stays; loose files are added before bundled ones and so win over them.
  auto [entry, added] =
      s_index.entries.try_emplace({kind, fs::path(file).stem().string()}, Entry{file, std::move(bundle)});
  if (!added) LogError("Assets - {} has the same name as {}", file, entry->second.file);
}

void AddFolder(const fs::path& root, const Source& source) {
  std::error_code error;
  std::vector<std::string> files;
  for (fs::recursive_directory_iterator at(root / source.folder, error), end; !error && at != end; at.increment(error))
    if (at->path().extension() == source.ending) files.push_back(at->path().string());
  // The file system lists in no fixed order; sorting keeps the winner among equal names from
  // depending on it.
  std::sort(files.begin(), files.end());
  for (const std::string& file : files) AddFile(source.kind, file);
}

void AddBundle(const fs::path& list) {
  auto folder = fs::absolute(list).replace_extension();
  auto bundle = std::make_shared<BundleFile>();
  bundle->folder = folder.string() + "/";
  bundle->url = "file://" + folder.string() + ".bundle";
  BundleList content;
  try {
    ReadJson(ReadJsonFile(list.string()), content);
  } catch (const BadData& bad) {
    return LogWarning("Assets - {}: {}", list.string(), bad.what());
  }
  bundle->crc = content.crc;
  for (const std::string& file : content.files)
    for (const Source& source : kSources)
      if (file.starts_with(std::string(source.folder) + "/") && file.ends_with(source.ending))
        AddFile(source.kind, bundle->folder + file, bundle);
  s_index.bundles.push_back(std::move(bundle));
}

void AddBundles(const fs::path& folder) {
  std::error_code error;
  for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error))
    if (at->path().extension() == ".json") AddBundle(at->path());
}

void Fetch(const std::shared_ptr<BundleFile>& bundle, std::function<void()> load) {
  bundle->waiting.push_back(std::move(load));
  if (bundle->waiting.size() > 1) return;
  Fetcher().later(bundle->url, bundle->crc, [bundle](const FetchedBundle& fetched) {
    bundle->fetched = fetched;
    // Emptied before the loads run, since one of them may ask for this bundle again and add to the
    // list. They run even when the fetch gave nothing, so that their answers don't hang.
    for (auto& waiting : std::exchange(bundle->waiting, {})) waiting();
  });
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
  if (entry->state != Entry::Unread) return entry->data;
  // This call may block. The entry keeps only a weak pointer, so the bundle stays only as long as
  // the fetcher holds it.
  if (!entry->Here() && Fetcher().now) entry->bundle->fetched = Fetcher().now(entry->bundle->url, entry->bundle->crc);
  if (!entry->Here()) {
    LogWarning("Assets - {} lies in a bundle that can't be had", entry->file);
    // Still unread, so a later call tries the bundle again.
    return nullptr;
  }
  entry->Load(Loaders()[kind]);
  return entry->data;
}

void CallWhenFetched(AssetKind kind, std::string_view address, std::function<void()> load) {
  const Entry* entry = Find(kind, address);
  // An unknown address, a loaded asset and an ordinary file go to the queue for the next Advance,
  // so their loads never run inside this call.
  if (entry && !entry->data && !entry->Here() && Fetcher().later) return Fetch(entry->bundle, std::move(load));
  s_index.later.push_back(std::move(load));
}
}  // namespace detail

bool AddLoader(AssetKind kind, AnyLoader load) { return Loaders().insert_or_assign(kind, std::move(load)).second; }

bool SetBundleFetcher(BundleFetcher later, BundleWaiter now) {
  Fetcher() = {std::move(later), std::move(now)};
  return true;
}

std::optional<std::string> ReadAssetFile(const std::string& file) {
  for (const auto& bundle : s_index.bundles) {
    if (!file.starts_with(bundle->folder)) continue;
    const FetchedBundle files = bundle->fetched.lock();
    // For the prefix bundles/winter/, the file bundles/winter/art/snow.png is sought as
    // art/snow.png. The shared pointer above keeps the bundle alive while the bytes are copied.
    const auto found = files ? files->find(file.substr(bundle->folder.size())) : Bundle::const_iterator();
    return files && found != files->end() ? std::optional(found->second) : std::nullopt;
  }
  return ReadFile(file);
}

Json ReadJsonFile(const std::string& file) {
  const auto text = ReadAssetFile(file);
  if (!text) throw BadData("can't be read");
  try {
    return Json::parse(*text);
  } catch (const Json::exception& error) {
    throw BadData(error.what());
  }
}

const Json* LoadConfig(std::string_view address) {
  // This second owner keeps the count in DropUnused above 1, so sweeps pass configurations by and
  // the returned pointer holds until Close.
  auto& config = s_index.configs[std::string(address)];
  if (!config) config = detail::LoadAsset(AssetKind::Config, address);
  return static_cast<const Json*>(config.get());
}

namespace Catalogue {
void Open(const std::string& folder) {
  Close();
  for (const Source& source : kSources) AddFolder(folder, source);
  AddBundles(fs::path(folder) / "bundles");
}

void Close() { s_index = {}; }

void Advance() {
  // Loads asked for by these loads land in the new, empty list and wait for the next call.
  for (auto& load : std::exchange(s_index.later, {})) load();
  if (Time::RealNow() < s_index.nextSweep) return;
  // One clock serves all assets: with the last sweep at 100, one released at 115 goes at the first
  // call from 120 on.
  s_index.nextSweep = Time::RealNow() + kRestSeconds;
  DropRested();
}
}  // namespace Catalogue
