/*
 * Both functions rebuild the list of catalogue skins not yet unlocked, in catalogue order, on
 * every call, so a new unlock counts from the next call on.
 */
#include "core/premium_skins.h"

#include "core/main_model.h"

namespace {
std::vector<std::string> Unowned() {
  std::vector<std::string> skins;
  for (const auto& row : MainModel::storeConfig.premium_skins)
    if (!MainModel::IsSkinUnlock(row.skin)) skins.push_back(row.skin);
  return skins;
}
}  // namespace

std::string FirstUnownedPremium() {
  const auto skins = Unowned();
  return skins.empty() ? "" : skins.front();
}

std::string RandomUnownedPremium() {
  const auto skins = Unowned();
  return skins.empty() ? "" : PickRandom(skins);
}
