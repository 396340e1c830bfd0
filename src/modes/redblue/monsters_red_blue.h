#pragma once
// The monsters that live among two heroes. Either hero beats them or is hurt by them, whoever is in control.
#include "enemies/monster_parts.h"
#include "enemies/monsters/object_monster_fly2.h"
#include "enemies/monsters/object_monster_ground_boom.h"
#include "enemies/monsters/object_monster_ground_jump.h"
#include "enemies/monsters/object_monster_square.h"

template <class Walker>
class TouchedWalker : public Walker {
 public:
  float m_ballForce = kBallForce;  // of the push that a touch gives the hero

  void OnTouch(Collider* other) {  // forwarded by its touch area
    Touch(this, this->object->Position(), other, m_ballForce, !this->m_isGold);
  }
};

class ObjectMonsterSquareRedBlue : public TouchedWalker<ObjectMonsterSquare> {};
class ObjectMonsterGroundJumpRedBlue : public TouchedWalker<ObjectMonsterGroundJump> {};

class ObjectMonsterGroundBoomRedBlue : public TouchedWalker<ObjectMonsterGroundBoom> {
 protected:
  const WalkerKind& Kind() const override;
};

// Any touch of its top kills it. A harmless one only pushes.
class ObjectMonsterFly2RedBlue : public ObjectMonsterFly2 {
 public:
  float m_ballForce = kBallForce;

  void OnBodyTriggerEnter2D(Collider* other) override;
  void OnTopTriggerEnter2D(Collider* other) override;
  void OnHit(Collider*) override { OnKilled(); }

 private:
  void Throw(HeroView* hero);  // the hero, or itself off a big one
};
