#pragma once
#include "core/sound_manager.h"
#include "enemies/enemy_moves.h"
#include "enemies/object_boss.h"

// What the two big mushrooms share. They stand disguised in a mound of earth until the ball comes near, and roll after
// it. A touch hurts the ball, or the mushroom while it lies stunned.
class ObjectBossMushroom : public ObjectBoss {
 public:
  float m_moveSpeed = 0;             // of its rolling
  float m_wallCheckDistance = 0.2f;  // how far beyond its side it feels a wall
  LayerMask m_groundLayer;           // walls too
  float m_stunTime = 3;
  float m_ballForce = kBallForce;  // pushes the ball away at each touch
  Ref<CircleCollider> m_collider;  // its own body; the ball never meets it
  Ref<Object> m_fakeGround;        // the mound, gone when it has come out

  void OnTrigger(Collider* other);  // somebody touches it
  void Dead() override;

 protected:
  BossAppearance Appearance() const override;
  void Init() override;
  void StartBoss() override;
  virtual Task IFight() = 0;        // all of it; begins anew after each blow
  virtual bool CanHit() const = 0;  // a touch hurts it now
  virtual void LeaveFight() {}      // its death begins

  bool RolledIntoWall();  // one physics step of rolling; it turns at the wall
  void FaceBall();

  int m_direction = 1;  // -1: left

 private:
  void Turn(int direction);

  float m_touchTime = -100;  // the last one that hurt the ball or it
  TaskSlot m_fight;
  HeldSound m_soundHit;
};
