#pragma once
// The parts of an enemy that feel a touch and tell it what happened, by message. Each sits with its collider on a
// direct child of the enemy.
#include "enemies/enemy_moves.h"
#include "engine/engine.h"

class MonsterTop : public Component {  // solid: whatever way the ball comes, it hits
 public:
  void Frame() override;
  void CollisionBegan(const Collision& collision) override;
};

// What a hero's touch does to a monster and to the hero. It beats one that can't hurt whatever way it comes.
void Touch(ObjectBase* monster, Vec2 from, Collider* hero, float ballForce, bool canHurt = true);

class MonsterBody : public Component {  // the ball hits it from above, and is hurt by it otherwise
 public:
  float m_ballForce = kBallForce;

  void AreaEntered(Collider* other) override;
};

class MonsterHead : public Component {  // felt by all that its layer meets
 public:
  Ref<Object> m_monster;

  void AreaEntered(Collider* other) override;
};

class MonsterHead1 : public Component {  // only from above
 public:
  float m_ballForce = kBallForce;

  void AreaEntered(Collider* other) override;
};

struct MonsterVisionData : SharedRecord {
  bool isTrigger = true;
  int direction = 1;  // -1: the ball is on the left
};

class MonsterVision : public Component {  // the ball comes into view or leaves it
 public:
  void Frame() override;
  void AreaEntered(Collider* other) override { Tell(other); }
  void AreaLeft(Collider* other) override { Tell(other); }

 private:
  void Tell(const Collider* other);
};

class MonsterDamgeable : public Component {  // takes hearts by itself
 public:
  int m_damage = 0;
  bool m_damageable = true;

  void AreaEntered(Collider* other) override;
};

class MonsterJump : public Component {  // for clips and level data
 public:
  Ref<Body> m_rigidbody;

  void OnJump(float jumpValue);
};
