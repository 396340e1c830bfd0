#pragma once
#include "objects/flow/doors/key_of.h"
#include "play/hero/hero_trait.h"

class ObjectKey : public KeyOf<ClassicHero> {};

// A treasure key: paid out with the level.
class ObjectKeySpecial : public Component {
 public:
  Sound m_audio;

  void Created() override { m_pulse.Start(object); }
  void AreaEntered(Collider* other) override;

 private:
  bool m_stop = false;
  IdlePulse m_pulse;
};
