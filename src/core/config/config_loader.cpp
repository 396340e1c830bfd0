/*
 * Turns world and level numbers into rows of the catalogue, global level numbers, music and boss
 * levels, and moves the saved progress forward. A world number may run past the list:
 * GetWorldByIndex wraps it round, and GetFakeLevelIndex adds the levels of the completed passes.
 * That global number is the key to bonus levels and treasures. Lookups return pointers into the
 * config tables, null or a stated fallback, so the tables must be read before they are of use.
 * SaveMapLevel records points and leaves the step onward to SkipLevel, which changes worldLevel
 * and mapLevel.
 */
#include "core/config/config_loader.h"

#include "core/remote/remote_config.h"
#include "core/save/data_key.h"
#include "core/save/player_pref_controller.h"

// Only the addresses are fields of the component; the tables themselves are not listed.
COMPONENT(ConfigLoader, Component) {
  FIELDS(configAsset, uniqueSkinConfigAsset, buttonStyleConfigAsset, levelChallengeConfigAsset, preTreasureConfigAsset,
         unlockSkinConfigAsset);
}

namespace {

// The bounds check shared by the lookups: null for a negative index or one past the end.
// std::ssize keeps the comparison signed, so -1 doesn't become a huge number.
template <class Row>
const Row* At(const std::vector<Row>& rows, int index) {
  return index >= 0 && index < std::ssize(rows) ? &rows[index] : nullptr;
}

template <class Row>
const LevelConfig* LevelOfRow(const std::vector<Row>& rows, int index) {
  auto* row = At(rows, index);
  return row ? &row->level : nullptr;
}

// An index past the end gives the last level: with 20 levels, 25 becomes 19. An empty list makes
// the index -1, and At turns that into null, as it does for a negative index.
const LevelConfig* LevelOrLast(const std::vector<LevelConfig>& levels, int index) {
  return At(levels, std::min<int>(index, std::ssize(levels) - 1));
}

// Only the name is lowered, so the word must be passed in lower case. It may stand anywhere in the
// name.
bool Says(const std::string& name, const char* word) { return ToLower(name).find(word) != std::string::npos; }

Sound MusicOf(const std::vector<MusicByGameMode>& rows, PlayMode mode, std::string MusicByGameMode::*kind,
              const Sound& otherwise) {
  // A row of the right mode with an empty name doesn't end the search; a later row of that mode
  // can still supply the music.
  for (auto& row : rows)
    if (row.playMode == mode && !(row.*kind).empty()) return Load<SoundData>(row.*kind);
  return otherwise;
}

}  // namespace

// The bases are constructed before config exists, so SavedProgress may call this function only
// after construction has finished.
ConfigLoader::ConfigLoader() : SavedProgress([this](PlayMode mode) { return LastLevel(mode); }) {}

int ConfigLoader::LastLevel(PlayMode mode) const {
  // An empty list gives -1. The cast comes before the subtraction, which would otherwise wrap
  // round in unsigned arithmetic.
  auto last = [](auto& rows) { return static_cast<int>(rows.size()) - 1; };
  if (mode == PlayMode::Ramadan) return last(config.ramadanLevels);
  if (mode == PlayMode::RedBlue) return last(config.redBlueLevels);
  if (mode == PlayMode::StickFight) return last(config.stickLevels);
  // Modes other than the three above also end here, so the answer means something only for
  // PremiumMode.
  return last(config.premiumModeLevels);
}

void ConfigLoader::Created() {
  KeepAcrossScenes(object);
  // The first loader stays the instance; one created later doesn't replace it.
  if (!instance) instance = this;
}

const WorldLevelConfig* ConfigLoader::GetWorldByIndex(int index) const {
  // With 5 worlds, number 7 gives slot 2. The test for an empty list must come first, as the
  // modulo would divide by zero.
  return index < 0 || worlds().empty() ? nullptr : &worlds()[index % worlds().size()];
}

// Counts the levels that lie before this one over all passes. With worlds of 10, 20 and 30 levels,
// level 5 of world 4 is in slot 1 of the second pass: 1 * 60 + 10 + 5 = 75. A level that doesn't
// exist gives 0, which is also the number of the very first level.
int ConfigLoader::GetFakeLevelIndex(int level, int world) const {
  auto* config = GetWorldByIndex(world);
  if (!config || !At(config->levels, level)) return 0;
  std::int64_t before = 0, all = 0;  // in this pass through the catalogue, and in a whole one
  for (auto& other : worlds()) {
    // The world was found as a pointer into the same list, so comparing addresses finds its slot;
    // the sum so far is what lies before it.
    if (&other == config) before = all;
    all += std::ssize(other.levels);
  }
  return static_cast<int>(world / std::ssize(worlds()) * all + before + level);
}

// World lists and mode lists treat an index past the end differently: the former repeat their last
// level, the latter return null, which tells the caller that the mode is finished.
const LevelConfig* ConfigLoader::GetLevel(int worldIndex, int levelIndex, PlayMode playMode) const {
  auto* world = GetWorldByIndex(worldIndex);
  switch (playMode) {
    case PlayMode::Normal:
    case PlayMode::Survival:
    case PlayMode::DailyChallenge:
      return world ? LevelOrLast(world->levels, levelIndex) : nullptr;
    case PlayMode::Premium:
      return world ? LevelOrLast(world->premiumLevels, levelIndex) : nullptr;
    case PlayMode::Ramadan:
      return LevelOfRow(config.ramadanLevels, levelIndex);
    case PlayMode::RedBlue:
      return LevelOfRow(config.redBlueLevels, levelIndex);
    case PlayMode::StickFight:
      return LevelOfRow(config.stickLevels, levelIndex);
    case PlayMode::PremiumMode:
      return LevelOfRow(config.premiumModeLevels, levelIndex);
    // Bonus levels have no LevelConfig; their address comes from GetLevelBonus.
    case PlayMode::Bonus:
      return nullptr;
  }
  return nullptr;
}

const LevelConfig* ConfigLoader::GetLevelConfig(int level) const {
  auto* world = currentWorld();
  return world ? LevelOrLast(world->levels, level) : nullptr;
}

int ConfigLoader::GetLevelIndexByName(const std::string& levelName, int worldIndex) const {
  // Takes a slot and not a running world number: At doesn't wrap, so a number past the list gives
  // 0.
  auto* world = At(worlds(), worldIndex);
  if (!world) return 0;
  // The table stores paths without the prefix, so "level-w1-3" is searched as "w1-3". An unknown
  // name gives 0, the same as the first level.
  auto found = std::ranges::find(world->levels, Replaced(levelName, "level-", ""), &LevelConfig::levelPath);
  return found == world->levels.end() ? 0 : found - world->levels.begin();
}

// Expects the name with its "level-" prefix. An unknown name falls back to the first world, and
// the result is null only when there are no worlds.
const WorldLevelConfig* ConfigLoader::GetWorldByLevelName(const std::string& levelName) const {
  for (auto& world : worlds())
    for (auto& level : world.levels)
      if ("level-" + level.levelPath == levelName) return &world;
  return At(worlds(), 0);
}

// Compares addresses, so the pointer must come from this loader's own list; a copy of a world,
// like null, gives 0.
int ConfigLoader::GetWorldIndex(const WorldLevelConfig* world) const {
  for (int i = 0; i < std::ssize(worlds()); ++i)
    if (&worlds()[i] == world) return i;
  return 0;
}

std::string ConfigLoader::GetCurrentLevel() const {
  auto* level = GetLevel(worldLevel, mapLevel, PlayMode::Normal);
  if (!level) return "";
  // Remote configuration can put another level in the place of a path. Only the path to load
  // changes; the saved world and level stay as they are.
  auto test = RemoteConfig::testLevels.find(level->levelPath);
  return test == RemoteConfig::testLevels.end() ? level->levelPath : test->second;
}

std::string ConfigLoader::GetLevelString(int world, int level, const std::string& prefix) {
  // Static, but it reads the catalogue through instance, so a loader must have been created.
  // Number 0 becomes "Tutorial", and 12 with the prefix "Level " becomes "Level 12".
  int number = instance->GetFakeLevelIndex(level, world);
  return number == 0 ? "Tutorial" : prefix + std::to_string(number);
}

// --- Bonus, boss and skin levels ---

bool ConfigLoader::CheckHasBonusLevel(int worldIndex, int levelIndex) const {
  return config.CheckHasBonusLevel(GetFakeLevelIndex(levelIndex, worldIndex));
}

// Call it only after CheckHasBonusLevel has said yes for the same level, because the lookup throws
// otherwise.
std::string ConfigLoader::GetLevelBonus(int worldIndex, int levelIndex) const {
  return config.GetLevelBonusDataRef(GetFakeLevelIndex(levelIndex, worldIndex));
}

int ConfigLoader::GetBonusLevelIndex(int worldIndex, int levelIndex) const {
  int number = GetFakeLevelIndex(levelIndex, worldIndex);
  return config.CheckHasBonusLevel(number) ? config.GetBonusLevelIndex(number) : -1;
}

bool ConfigLoader::IsBossLevel(const std::string& levelName) { return Says(levelName, "boss"); }
bool ConfigLoader::IsBonusLevel(const std::string& levelName) { return Says(levelName, "bonus"); }
bool ConfigLoader::IsSkinLevel(const std::string& levelName) { return Says(levelName, "skin"); }

// Cuts from "boss" to the next underscore and keeps the original spelling: "W2_BossKing_01" gives
// "BossKing". Without an underscore the length becomes so large that substr takes the rest of the
// path.
std::string ConfigLoader::GetBossName(const std::string& levelPath) {
  auto start = ToLower(levelPath).find("boss");
  if (start == std::string::npos) return "";
  return levelPath.substr(start, levelPath.find('_', start) - start);
}

// The name is itself the picture's address, compared with upper and lower case. Names that aren't
// listed are not loaded.
Image ConfigLoader::FindBossAvatar(const std::string& bossName) const {
  bool known = std::ranges::find(config.bossAvatars, bossName) != config.bossAvatars.end();
  return known ? Load<Texture>(bossName) : Image();
}

std::optional<MapInfo> ConfigLoader::GetNextBossLevel(int worldIndex, int levelIndex) const {
  int slots = std::ssize(worlds());
  // With 3 slots and a start in slot 1, the order is 1, 2, 0 and 1 again. The first visit begins
  // at levelIndex and the last at level 0, which finds a boss that lies before the starting level.
  // The test of slots stops an empty catalogue before the modulo. The world index must not be
  // negative.
  for (int step = 0; step <= slots && slots > 0; ++step) {  // once around, back into the first slot
    int slot = (worldIndex + step) % slots;
    auto& levels = worlds()[slot].levels;
    for (int level = step == 0 ? levelIndex : 0; level < std::ssize(levels); ++level)
      if (IsBossLevel(levels[level].levelPath)) return MapInfo{slot, level};
  }
  return std::nullopt;
}

std::optional<MapInfo> ConfigLoader::GetBeginLevelProgress(int worldIndex, int levelIndex) const {
  int before = GetFakeLevelIndex(levelIndex, worldIndex) - 1;  // levels that can lie behind this one
  // Also catches an empty catalogue, whose number is 0, before the modulo below could divide by
  // zero.
  if (before <= 0) return MapInfo{0, 0};
  int slots = std::ssize(worlds()), slot = worldIndex % slots, level = levelIndex - 1;
  // Walks back one level at a time, with before as the limit, so it can't pass the beginning of
  // the game. From level 7 of world 0 with a boss at level 4, it looks at 6, 5 and 4 and returns
  // level 5. If it meets no boss, progress begins at the very first level.
  for (;; --before, --level) {
    // A loop and not a single test, so that worlds without levels are stepped over. Adding slots
    // before subtracting 1 keeps the slot from going negative: slot 0 leads to the last one.
    while (level < 0) {
      slot = (slot + slots - 1) % slots;
      level = std::ssize(worlds()[slot].levels) - 1;
    }
    if (IsBossLevel(worlds()[slot].levels[level].levelPath)) return MapInfo{slot, level + 1};
    if (before <= 0) return MapInfo{0, 0};
  }
}

// --- Music ---

Sound ConfigLoader::GetBackgroundMusic(int worldIndex, PlayMode playMode, const Sound& defaultClip) const {
  // Only these two modes use the default clip. In the others a world without music gives an empty
  // Sound.
  if (playMode == PlayMode::RedBlue || playMode == PlayMode::StickFight) return GetMusicByMode(playMode, defaultClip);
  auto* world = GetWorldByIndex(worldIndex);
  return world && !world->music.empty() ? Load<SoundData>(world->music) : Sound();
}

Sound ConfigLoader::GetMusicByMode(PlayMode playMode, const Sound& defaultClip) const {
  return MusicOf(config.m_musicsByMode, playMode, &MusicByGameMode::ingameMusic, defaultClip);
}

Sound ConfigLoader::GetHomeMusicByMode(PlayMode playMode, const Sound& defaultClip) const {
  return MusicOf(config.m_musicsByMode, playMode, &MusicByGameMode::homeMusic, defaultClip);
}

Sound ConfigLoader::GetBossMusicByMode(PlayMode playMode, const Sound& defaultClip) const {
  return MusicOf(config.m_musicsByMode, playMode, &MusicByGameMode::bossFightMusic, defaultClip);
}

// --- Progress, where the catalogue has a say ---

void ConfigLoader::SavePremiumPoint(int world, int level, int point) {
  PlayerPrefController::SavePremiumPoint(world, level, point);
}

void ConfigLoader::SavePreTreasureClaimed(int fakeLevelIndex) {
  // Saved under the identifier of the treasure, so claiming at the chest's level also covers the
  // key's. A level without a treasure saves nothing.
  if (auto* treasure = GetTreasure(fakeLevelIndex)) SavePreTreasureID(treasure->preTreasureID);
}

void ConfigLoader::SaveMapLevel(int level, int world, int point, PlayMode playMode) {
  if (playMode == PlayMode::Normal) SavePoint(world, level, point);
  if (playMode == PlayMode::Premium) SavePremiumPoint(world, level, point);
  SaveModePoint(playMode, level, point);
  // Only a first play in Normal mode moves the progress on; a replay just records its points.
  if (playMode == PlayMode::Normal && !IsReplay(world, level)) SkipLevel(level, world);
}

// Ignores levels that already lie behind the player. Otherwise it goes exactly one step on from
// the reached level, even if the given one is further ahead. In a world of 10 levels, finishing
// level 2 when it is the reached one leads to 3, and finishing level 9 leads to level 0 of the
// next world number.
void ConfigLoader::SkipLevel(int level, int world) {
  int reachedWorld = worldLevel, reachedLevel = mapLevel;
  if (world < reachedWorld || (world == reachedWorld && level < reachedLevel)) return;
  if (currentWorld() && level < std::ssize(currentWorld()->levels) - 1) {
    mapLevel = reachedLevel + 1;
  } else {
    mapLevel = 0;
    // The world number isn't wrapped here: after the last world it goes on counting, so points of
    // the next pass are kept apart.
    worldLevel = reachedWorld + 1;
  }
}

void ConfigLoader::CheatLevel(int level, int world) {
  if (!GetWorldByIndex(world)) return;
  worldLevel = world;
  // A level past the end is cut to the world's last one.
  mapLevel = std::min<int>(level, std::ssize(GetWorldByIndex(world)->levels) - 1);
  // Writes 0 points for the last level of each world up to the target. The check at the top rules
  // out a negative number and an empty list, so GetWorldByIndex can't return null for these
  // smaller numbers.
  for (int number = 0; number <= world; ++number) SavePoint(number, std::ssize(GetWorldByIndex(number)->levels) - 1, 0);
}
