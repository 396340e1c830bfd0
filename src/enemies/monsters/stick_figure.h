#pragma once
#include "enemies/object_base.h"

// A stick figure patrols, runs at the ball when that comes near, and fights it when it is close. No jump beats it, but
// the traps of a level do, and its data by the method Hurt.
class StickFigure : public ObjectBase {
 public:
  int m_healthReduce = 20;                     // the damage of its bullets
  float m_moveSpeed = 5;                       // when it runs; half of it on patrol
  float m_rangeMoveAuto = 10;                  // width of its patrol, around where it stood first; 0: it stands still
  float m_rangeFollow = 5, m_rangeAttack = 2;  // how far it sees the ball, and how far it fights
  Ref<CapsuleCollider> m_body;
  Ref<BoxCollider> m_boxFollow, m_boxAttack;
  Sound m_audioHurt;

  int GetDamage() const { return m_healthReduce; }
  void UpdateFollow() { Reach(m_boxFollow, m_rangeFollow); }
  void UpdateAttack() { Reach(m_boxAttack, m_rangeAttack); }

  // --- From its parts ---
  void Move(const Object* ball);  // it is seen, every step
  void Idle();                    // it is out of sight
  virtual void Attack(const Object* ball) = 0;
  virtual void StopAttack() = 0;
  void HurtBall() const;
  void OnKilled() { Hurt(currentHp()); }  // by a trap

  void Dead() override;
  void DOSlowSpeed() override { m_moveSpeed = 0; }
  void DoResumeSpeed() override;

  void Created() override;
  void Started() override;
  void PhysicsStep() override;
  void CollisionBegan(const Collision& collision) override;

 protected:
  struct Clips {
    const char *walk, *dead;
  };
  virtual Clips Moves() const = 0;
  void FaceBall(const Object* ball);
  void Stand();                            // to fight
  PlayingClip Stagger(int direction);      // pushed there
  PlayingClip PlayOver(const char* clip);  // over its standing pose, once
  void PlayNear(const Sound& sound) const;

  TaskSlot m_fight;

 private:
  enum class State { Idle, Run, Attack, Hit };

  void Patrol();
  void Go(float speed);
  void PlayState();
  void Reach(BoxCollider* box, float range) const;
  Task IDead();

  State m_state = State::Run;
  int m_direction = 1;  // -1: left
  Vec2 m_basePos;
  float m_baseSpeed = 0;
};

// --- Its parts, each with a trigger ---

class StickPart : public Component {
 public:
  Ref<StickFigure> m_monster;
};

class StickRange : public StickPart {  // where it sees the ball
 public:
  void AreaStayed(Collider* other) override;
  void AreaLeft(Collider* other) override;
};

class StickAttackRange : public StickPart {  // where it fights
 public:
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;
};

class StickTouch : public StickPart {  // what hurts
 public:
  void AreaEntered(Collider* other) override;
};
