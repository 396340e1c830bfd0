#pragma once
#include "objects/hazards/object_flax.h"
#include "objects/hazards/object_flax_fall.h"
#include "objects/hazards/object_mace.h"
#include "objects/hazards/object_saw.h"

// What a hazard's part does to whom it touches: the fighter and its monsters are hurt, boxes and bosses aren't.
// False when it was neither.
bool HurtByTouch(const Collider* touched, Object* part, int playerDamage, int monsterDamage);

// A hazard that moves as the ball's does, and hurts the stick fighter.
template <class Hazard>
class StickHazard : public Hazard {
 public:
  int m_playerDamage = 20, m_monsterDamage = 10;

  bool Hurt(const Collider* touched, Object* part) const {
    return HurtByTouch(touched, part, m_playerDamage, m_monsterDamage);
  }
};

class STObjectFlax : public StickHazard<SpikeStrip> {};
class STObjectFlaxFall : public StickHazard<ObjectFlaxFall> {};
class STObjectMace : public StickHazard<ObjectMace> {
 public:
  void MoveByTrigger() { Drop(); }  // for good
};
class STObjectSaw : public StickHazard<RunningSaw> {};

// On each half of a strip. While the fighter can't be hurt it isn't pushed either.
class STObjectFlaxChild : public Component {
 public:
  void Created() override;
  void AreaEntered(Collider* other) override;

 private:
  void OnPlayerImmunity(bool active);

  Ref<STObjectFlax> m_flax;
  Ref<AreaPush> m_areaEffector;
};

// The falling spike's tip: passes by what it neither hurts nor breaks on.
class STObjectFlaxFallChild : public SpikeTip {
 protected:
  bool Meets(Collider* other) override;
};

class STObjectMaceChild : public Component {  // on the head
 public:
  Ref<STObjectMace> m_parent;

  void AreaEntered(Collider* other) override;
};

class STObjectSawChild : public Component {  // on the blade
 public:
  Ref<STObjectSaw> m_object;

  void AreaEntered(Collider* other) override;
};
