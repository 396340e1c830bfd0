#pragma once
#include "enemies/enemy_moves.h"
#include "enemies/monsters/monster.h"

// Floats in a bubble that throws the ball off. Each touch costs it a hit point, and the last one bursts the bubble.
class BubbleMonster : public Monster {
 public:
  float m_ballForce = kBallForce;
  Ref<Object> m_bubble;

  void OnHit(Collider* other);
  void OnKilled() { TakeHit(currentHp()); }

  bool Transform() override;
  void Created() override;

 protected:
  bool LetsBallThrough() const override { return true; }
  virtual Object* Burst() const = 0;  // shown instead of the bubble
  virtual void Flinch() {}            // from a hit that it survives
  virtual void StopActing() = 0;      // it is dying

 private:
  void TakeHit(int damage);
};
