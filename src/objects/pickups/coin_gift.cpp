/*
 * Pays in coin units, while the label shows them times kCoinsPerUnit and rises to 1.5 above the
 * giver.
 */
#include "objects/pickups/coin_gift.h"

#include "core/game_controller.h"
#include "core/running_level.h"
#include "objects/pickups/rising_label.h"

void GiveCoins(Object* giver, int coins, WorldText* label) {
  GameController::UpdateCoin(coins);
  RaiseLabel(label, fmt::format("+{}", coins * kCoinsPerUnit), giver->Parent(), giver->Position().y + 1.5f);
  GameController::GetCoinAdsIngame(coins, giver->Position());
}
