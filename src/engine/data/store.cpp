/*
 * Keeps the settings in a sorted map in memory and saves them as one JSON file. Setters mark the
 * map as changed, Flush asks for a save, and Advance starts it on another thread once the previous
 * write is done. That thread gets its own copy of the path and the finished text, so the map needs
 * no lock. Open takes a lock file before it reads the save; Close writes what is left and resets
 * all state.
 */
#include "engine/data/store.h"

#include <fmt/format.h>
#include <sys/file.h>

#include <cerrno>
#include <chrono>
#include <filesystem>
#include <future>
#include <map>

#include "engine/base/log.h"
#include "engine/data/files.h"
#include "engine/data/record.h"

namespace {
struct Save {
  std::string file;  // empty: in memory only
  // Sorted keys give the file a steady order, and the transparent comparison finds a string_view
  // without building a string.
  std::map<std::string, Json, std::less<>> values;
  bool changed = false, wanted = false;  // wanted: to be written after this frame
  bool failing = false;
  std::future<bool> writing;  // beside the game
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> lock{nullptr, std::fclose};
};
Save s_save;

// Waits for the write under way, if any. What failed is tried again with the next flush.
void EndWriting() {
  // get() leaves the future invalid, so a second call returns here and each result is counted
  // once.
  if (!s_save.writing.valid()) return;
  s_save.failing = !s_save.writing.get();
  if (!s_save.failing) return;
  LogWarning("Store - {} can't be written", s_save.file);
  s_save.changed = true;
}

// Call EndWriting first: replacing a future that still holds a result would lose a failure.
void BeginWriting() {
  s_save.wanted = false;
  if (!s_save.changed || s_save.file.empty()) return;
  // Cleared before the write starts, so a value set meanwhile marks the store again and goes into
  // the next save.
  s_save.changed = false;
  const Json json = std::vector<Json::Member>(s_save.values.begin(), s_save.values.end());
  s_save.writing =
      std::async(std::launch::async, WriteFile, s_save.file, json.dump(2, ' ', false, Json::error_handler_t::replace));
}

// The system frees the lock however the game ends. Where none can be made, as in a read-only folder, the game does
// without.
void LockBeside(const std::string& file) {
  std::error_code error;
  std::filesystem::create_directories(std::filesystem::path(file).parent_path(), error);
  // Append mode creates the file without emptying it; "e" closes it in programs the game starts,
  // which could otherwise hold on to the lock.
  s_save.lock.reset(std::fopen((file + ".lock").c_str(), "ae"));
  // Only EWOULDBLOCK means that someone else holds the lock.
  if (!s_save.lock || flock(fileno(s_save.lock.get()), LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
  s_save.lock.reset();
  throw SaveInUse(fmt::format("The game is already running with this save ({}).", file));
}

// The fallback is also the target. A stored value of the wrong kind throws before it is assigned,
// so the fallback comes back unharmed: GetInt on a stored 1.5 logs a warning and returns it.
template <class T>
T Read(std::string_view key, T fallback) {
  auto found = s_save.values.find(key);
  if (found == s_save.values.end()) return fallback;
  try {
    ReadJson(found->second, fallback);
  } catch (const BadData& bad) {
    LogWarning("Store - {}", bad.In(key).what());
  }
  return fallback;
}

template <class T>
void Write(std::string_view key, const T& value) {
  Json json = WriteJson(value);
  auto found = s_save.values.find(key);
  // Setting an equal value doesn't mark the store, so it causes no write.
  if (found != s_save.values.end() && found->second == json) return;
  s_save.values.insert_or_assign(std::string(key), std::move(json));
  s_save.changed = true;
}

// Moves a file that was not understood out of the way of the next save.
bool KeepBeside(const std::string& file) {
  std::error_code error;
  std::string copy = file + ".damaged";
  // Finds a free name, so earlier damaged copies survive: ".damaged", then ".damaged2",
  // ".damaged3".
  for (int i = 2; std::filesystem::exists(copy, error); i++) copy = fmt::format("{}.damaged{}", file, i);
  std::filesystem::rename(file, copy, error);
  if (error)
    LogWarning("Store - {} is damaged and can't be moved: nothing will be saved", file);
  else
    LogWarning("Store - {} is damaged; it is kept as {}", file, copy);
  return !error;
}

// Takes what can be read; false when there was anything else.
bool TakeValues(const std::string& text) {
  const Json json = Json::parse_or_null(text);
  if (!json.is_object()) return false;
  bool whole = true;
  for (const auto& [key, value] : json.items()) {
    // The setters store just numbers and texts. Anything else is left out and makes the caller set
    // the original file aside.
    if (value.is_number() || value.is_string())
      s_save.values.emplace(key, value);
    else
      whole = false;
  }
  return whole;
}
}  // namespace

namespace Store {
int GetInt(std::string_view key, int fallback) { return Read(key, fallback); }
float GetFloat(std::string_view key, float fallback) { return Read(key, fallback); }
std::string GetText(std::string_view key, std::string_view fallback) { return Read(key, std::string(fallback)); }
void SetInt(std::string_view key, int value) { Write(key, value); }
void SetFloat(std::string_view key, float value) { Write(key, value); }
void SetText(std::string_view key, std::string_view value) { Write(key, std::string(value)); }

bool Has(std::string_view key) { return s_save.values.contains(key); }

void Delete(std::string_view key) {
  auto found = s_save.values.find(key);
  if (found == s_save.values.end()) return;
  s_save.values.erase(found);
  s_save.changed = true;
}

void Flush() { s_save.wanted = true; }
bool Failing() { return s_save.failing; }

void Advance() {
  const bool busy =
      s_save.writing.valid() && s_save.writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
  // `wanted` stays set here, so a flush during a write is carried out after it.
  if (busy) return;
  EndWriting();
  if (s_save.wanted) BeginWriting();
}

// The first wait may mark the store as changed again after a failed write, so the write that
// follows is also its second try. Unflushed changes are saved too.
void Close() {
  EndWriting();
  BeginWriting();
  EndWriting();
  s_save = {};
}

void Open(const std::string& name) {
  Close();
  if (name.empty()) return;
  std::error_code error;
  std::filesystem::path place = name;  // a link stays one, also where its file is still to come
  if (std::filesystem::is_symlink(place, error)) place = place.parent_path() / std::filesystem::read_symlink(place);
  std::string file = std::filesystem::weakly_canonical(place, error);
  if (error) file = name;
  if (std::filesystem::is_directory(file, error)) throw std::invalid_argument(file + " is a folder, not a save");
  LockBeside(file);
  // Set only once the lock is held: when LockBeside throws, the store stays in memory and writes
  // nothing.
  s_save.file = file;
  if (!std::filesystem::exists(file, error)) return;
  const auto text = ReadFile(file);
  if (text && TakeValues(*text)) return;
  s_save.changed = true;
  s_save.failing = !KeepBeside(file);
  // Without a file name BeginWriting does nothing, so the damaged file that couldn't be moved
  // isn't overwritten, and Failing stays true until the store is closed.
  if (s_save.failing) s_save.file.clear();
}

void OpenInMemory() { Close(); }
}  // namespace Store
