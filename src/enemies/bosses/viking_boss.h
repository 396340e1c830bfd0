#pragma once
#include "enemies/object_boss.h"

// What the viking and the mother share: they walk to and fro, and only the solid head of a mace can hurt them.
class VikingBoss : public ObjectBoss {
 public:
  float m_movementSpeed = 1;

  void Dead() override;
  void PhysicsStep() override;
  void CollisionBegan(const Collision& collision) override;

 protected:
  BossAppearance Appearance() const override;
  void StartBoss() override;

  virtual BoxCollider* Box() const = 0;
  virtual void LookAhead() = 0;                           // every step while it walks; it may turn, or stop
  virtual const char* LastClip() const { return "hit"; }  // between the last blow and its death
  virtual void Died() {}                                  // before it pays
  void MoveHorizontal(int direction);
  bool Stands() const;

  int m_moveDirection = -1;
  bool m_moving = false;  // it walks
  TaskSlot m_interlude;   // a jump, the rest after a blow, or its death
 private:
  Task IDelayResumeMove();
  Task IDead();
};
