#pragma once
#include "core/level_types.h"
#include "engine/engine.h"

// Uses one booster of its type. Hidden when none is left; a skin that carries the booster has no end of it.
class ButtonUseBooster : public Component {
 public:
  BoosterType m_type = BoosterType::GoldPotion;
  Ref<Object> m_buttonObject;
  Ref<TextView> m_amountText;

  void Created() override;
  void Started() override { CheckActive(); }
  void UseOnClick();

 private:
  void CheckActive();

  int m_amount = 0;
  bool m_unlimit = false;
};
