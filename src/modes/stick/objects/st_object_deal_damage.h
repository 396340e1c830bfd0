#pragma once
#include "modes/stick/fighter/blow.h"

// Hurts the fighter when it enters, on a trigger. Who stays inside isn't hurt again.
class STObjectDealDamage : public Component {
 public:
  int m_damage = 10;

  void UpdateDamage(int damage);

  void Created() override;
  void AreaEntered(Collider* other) override;

 private:
  Blow m_infor;
};
