#pragma once
#include "enemies/monsters/monster.h"

// In what the ground walkers differ.
struct WalkerKind {
  MonsterDeath stomped, killed;
  float goldOffset = 1;         // how much higher the gold form appears
  bool goldIdles = false;       // the gold form keeps moving on its place
  bool goldFeelsWalls = false;  // walls can crush the gold form too
  bool knocked = true;          // the big ball throws it away
  float probeMargin = 0.2f;
};

// Walks to and fro on its ground. The ball beats it by landing on it.
class GroundWalker : public Monster {
 public:
  float m_moveSpeed = 5;
  LayerMask m_groundLayer;  // walls and ground

  void OnHit(Collider* other);  // none: the ball's
  void OnKilled();
  void OnAttack() { Turn(-m_direction); }

  void Started() override;
  void PhysicsStep() override;

 protected:
  virtual const WalkerKind& Kind() const = 0;
  virtual const char* StartClip() const { return "idle"; }
  virtual bool Walks() const { return true; }
  virtual bool Blocked(int direction) const;  // by default by walls and edges
  virtual void Turn(int direction) { m_direction = direction; }
  Vec2 GoldOffset() const override { return {0, Kind().goldOffset}; }

  int m_direction = 1;  // -1: left
};
