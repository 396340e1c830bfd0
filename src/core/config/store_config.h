/*
 * Holds the skins as lists of plain rows, one list for each way of getting them, with aliases
 * where two ways need the same fields. Lookups by skin go through one shared search, which looks
 * in a single list, so a skin kept in another list is not found there.
 */
#pragma once
// The catalogue of the ball's skins by the way they are got.
#include <string>
#include <vector>

#include "engine/engine.h"

struct PremiumSkinConfig {
  std::string skin;
  RECORD(skin)
};
using UniqueSkinDefine = PremiumSkinConfig;
using EventSkin = PremiumSkinConfig;

struct CoinSkinConfig {
  int price = 0;
  std::string skin;
  RECORD(price, skin)
};

struct RescueSkinConfig {
  std::string skin;
  int level = 0;  // global number of the level with its cage
  RECORD(skin, level)
};
using TreasureSkin = RescueSkinConfig;

struct PackageConfig {
  int id = 0;
  std::string name, description;
  RECORD(id, name, description)
};

struct StoreConfig {
  std::vector<PremiumSkinConfig> premium_skins;
  std::vector<CoinSkinConfig> coin_skins;
  std::vector<RescueSkinConfig> rescue_skins;
  std::vector<TreasureSkin> treasure_skins;
  std::vector<UniqueSkinDefine> unique_skins;
  std::vector<EventSkin> event_skins;
  std::vector<PackageConfig> package;
  RECORD(premium_skins, coin_skins, rescue_skins, treasure_skins, unique_skins, event_skins, package)

  const RescueSkinConfig* GetRescueSkin(const std::string& skin) const { return Find(rescue_skins, skin); }
  const CoinSkinConfig* GetCoinSkin(const std::string& skin) const { return Find(coin_skins, skin); }

  // Works for each row type with a skin field and gives the first match, or null. The pointer
  // leads into the vector itself, so it must not be kept across a change of that list.
  template <class Row>
  static const Row* Find(const std::vector<Row>& rows, const std::string& skin) {
    auto row = std::ranges::find(rows, skin, &Row::skin);
    return row == rows.end() ? nullptr : &*row;
  }
};
