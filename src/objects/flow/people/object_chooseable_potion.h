#pragma once
#include "objects/flow/people/object_chooseable.h"

// A potion that pays, or harms: nobody knows before.
class ObjectChooseablePotion : public ObjectChooseable {
 public:
  enum class PotionType { Coin, Heart, Damage };

  PotionType m_type = PotionType::Coin;
  int m_value = 0;
  Ref<WorldText> m_textCointEffect;  // what a coin potion pays

  void OnPlayerMakeChoice(ObjectChooseable* chosen) override;

 private:
  void Claim();
};
