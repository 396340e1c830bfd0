#pragma once
#include "play/hero/ball_holder.h"

class ObjectBubbleCelesteSpawner;

// A bubble that pulls the ball in and then flies straight ahead, until it bursts at a wall.
class ObjectBubbleCeleste : public BallHolder {
 public:
  LayerMask m_wallLayer;
  Ref<FigureView> m_spine;
  Ref<Object> m_crackVfx, m_trailVfx;
  Ref<Body> m_rigidbody;
  Ref<CircleCollider> m_circleCollider;
  Sound m_audioPlayerIn, m_audioExplode, m_audioShoot;

  void Init(float speed, Vec2 direction, float timeStartDelay, ObjectBubbleCelesteSpawner* spawner);
  void Explode();

  void Started() override { m_spine->Play("idle", true); }
  void PhysicsStep() override;
  void AreaEntered(Collider* other) override;

 protected:
  void Lost() override { Explode(); }

 private:
  void Meet(BallMovement* ball);
  void Capture(BallMovement* ball);
  Task IDelayShoot();

  Vec2 m_direction;
  float m_speed = 0, m_timeStartDelay = 0;
  Ref<ObjectBubbleCelesteSpawner> m_spawner;
  Tween m_moveBallTween;
  bool m_ready = false;  // may catch and burst
  bool m_moving = false;
};

class ObjectBubbleCelesteSpawner : public Component {  // makes the next bubble some time after each burst
 public:
  float m_duration = 3;
  float m_bubbleSpeed = 20, m_bubbleDelayTime = 1;
  TemplateAsset m_bubblePrefab;
  Ref<Object> m_target;  // where the bubbles fly

  void SpawnNewBubble(bool firstSpawn) { Run(ISpawn(firstSpawn), Until::Destroyed); }

  void Started() override { SpawnNewBubble(true); }

 private:
  Task ISpawn(bool firstSpawn);
};
