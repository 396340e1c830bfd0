/*
 * Shows what waits on a level's island, chosen by words in the level's path and by the player's
 * progress. The boss and the treasures depend on how far the player is, the cage and the coin on
 * the path alone. PlayCurrentAnim looks at which of the icons are active, so it belongs after
 * InitBallAndIcon.
 */
#include "home/maps/world_level_island.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_model.h"
#include "home/maps/caged_skin.h"

COMPONENT(WorldLevelIsland, Component) {
  FIELDS(m_image, m_text, m_stars, m_crownImage, m_flag, m_cage, m_coinIcon, m_ball, m_ballCageSpine, m_bossSpine,
         m_preTreasureChest, m_preTreasureKey);
}

namespace {

constexpr float kAside = 42;  // the ball and what else stands on the island make room for each other

bool Says(const std::string& path, const char* word) { return path.find(word) != std::string::npos; }

// Two bosses of a world wait one after the other: the second one shows itself once the first is passed.
bool BossWaits(int world, int level, int reached) {
  // In worlds 0 and 4 this concerns levels 5 and 11: with 5 reached, 5 shows its boss and 11
  // doesn't; with 6 reached it is the other way round. A boss on level 4 of world 2 never shows.
  if (world == 0 || world == 4) return !(level == 11 && reached <= 5) && !(level == 5 && reached > 5);
  return !(world == 2 && level == 4);
}

}  // namespace

std::string MapBossSkin(const std::string& levelPath) {
  // "SnailHurt" contains "Snail", so it has to be tested first, or it would get skin 1.
  for (auto [word, skin] : {std::pair{"SnailHurt", "2"}, {"Snail", "1"}})
    if (Says(levelPath, word)) return skin;
  return ConfigLoader::GetBossName(levelPath);
}

void WorldLevelIsland::InitBallAndIcon(int world, int level) {
  const LevelConfig* config = ConfigLoader::instance->GetLevel(world, level, PlayMode::Normal);
  if (!config) return;
  const std::string& path = config->levelPath;
  // The first match wins: a path with both "_skin" and "boss" shows the cage, though the flag
  // still goes up.
  if (Says(path, "_bonus")) {
    m_coinIcon->SetActive(true);
  } else if (Says(path, "_skin")) {
    m_cage->SetActive(true);
    GameExtension::SetSkin(m_ballCageSpine, CagedSkin(world, level));
  } else if (Says(path, "boss")) {
    ShowBoss(path, world, level);
  }
  ActivateFlag(Says(path, "boss"));
}

void WorldLevelIsland::ShowBoss(const std::string& levelPath, int world, int level) {
  auto& progress = *ConfigLoader::instance;
  m_bossSpine->object->SetActive(world == progress.worldLevel && BossWaits(world, level, progress.mapLevel));
  m_bossSpine->SetSkin(MapBossSkin(levelPath));
}

void WorldLevelIsland::InitPreTreasureObject(int world, int level) {
  auto& progress = *ConfigLoader::instance;
  auto& treasures = progress.preTreasureConfig;
  const int number = progress.GetFakeLevelIndex(level, world);
  const PreTreasure* treasure = progress.GetTreasure(number);
  // True implies a treasure, so the pointer can be used after the early return below.
  const bool waits = treasure && !treasures.PreTreasureClaimed(number);
  m_preTreasureChest->object->SetActive(waits && treasures.LevelHasTreasureChest(number));
  m_preTreasureKey->object->SetActive(waits && treasures.LevelHasTreasureKey(number));
  if (!waits) return;
  m_preTreasureChest->skin = std::to_string(treasure->chestLevel);
  m_preTreasureKey->image = Load<Texture>(fmt::format("pre-treasure-key-{}", treasure->chestLevel));
}

void WorldLevelIsland::DisplayStar(bool toDisplay, int point) {
  m_stars->SetActive(toDisplay);
  GameExtension::ShowStars(m_stars, point);
}

void WorldLevelIsland::UpdateCrown(bool toShow, bool completed) {
  m_crownImage->object->SetActive(toShow);
  m_crownImage->grey = !completed;
}

void WorldLevelIsland::PlayCurrentAnim() {
  GameExtension::SetSkin(m_ball, MainModel::currentSkin());
  for (Object* icon : {m_cage.Get(), m_coinIcon.Get(), m_bossSpine->object})
    if (icon->Active()) {
      // Ball at -42, icon at 42; without an active icon the ball keeps its place.
      m_ball->Get<Rect>()->SetAnchoredX(-kAside);
      icon->Get<Rect>()->SetAnchoredX(kAside);
    }
  m_ball->object->SetActive(true);
}
