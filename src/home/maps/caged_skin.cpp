/*
 * Finds the skin to be rescued in a level by matching the level's number with the rescue rows of
 * the store config.
 */
#include "home/maps/caged_skin.h"

#include "core/config/config_loader.h"
#include "core/main_model.h"

std::string CagedSkin(int world, int level) {
  auto& progress = *ConfigLoader::instance;
  const int slot = progress.GetWorldIndex(progress.GetWorldByIndex(world));
  const int number = progress.GetFakeLevelIndex(level, slot);
  std::string skin;
  for (const RescueSkinConfig& row : MainModel::storeConfig.rescue_skins)
    if (row.level == number) skin = row.skin;  // the last row counts
  return skin;
}
