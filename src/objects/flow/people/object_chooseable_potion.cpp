/*
 * Applies one effect by type when this potion is chosen, then removes it. Take makes sure that it
 * happens once.
 */
#include "objects/flow/people/object_chooseable_potion.h"

#include "core/game_controller.h"
#include "objects/pickups/coin_gift.h"

COMPONENT(ObjectChooseablePotion, ObjectChooseable) { FIELDS(m_type, m_value, m_textCointEffect); }

void ObjectChooseablePotion::OnPlayerMakeChoice(ObjectChooseable* chosen) {
  if (!Take(chosen)) return;
  // Claim still needs the object for its effects, so it runs before the removal.
  Claim();
  Destroy(object);
}

void ObjectChooseablePotion::Claim() {
  switch (m_type) {
    case PotionType::Coin:
      GiveCoins(object, m_value, m_textCointEffect);
      return GameController::UpdateCoinLeaderBoard(m_value);
    case PotionType::Heart:
      return GameController::UpdateHeart(m_value, object->Position());
    // The value is written as a positive number: 2 takes away 2.
    case PotionType::Damage:
      return GameController::UpdateHealth(-m_value);
  }
}
