#pragma once
#include "enemies/enemy_moves.h"
#include "enemies/object_boss.h"

// A big ball that rolls from wall to wall and blows hearts that bewitch. After the second one it rolls at the ball and
// shouts. That leaves it dizzy, and only then a touch hurts it and not the ball.
class ObjectBossBFF : public ObjectBoss {
 public:
  float m_moveSpeed = 0;          // at most, and what it gains in a second
  float m_wallCheckDistance = 0;  // beyond its side
  LayerMask m_groundLayer;        // its walls
  float m_stunTime = 3, m_bulletSpeed = 3;
  float m_ballForce = kBallForce;
  Ref<CircleCollider> m_collider;
  Ref<CircleCollider> m_skill2;    // the ring of its shout
  Ref<Object> m_detectPlayerArea;  // the ball in here makes it shout
  Ref<Object> m_body;              // shown while a touch hurts
  TemplateAsset m_heartBullet;
  Ref<Object> m_energyPrepare, m_energyExplosion;
  Sound m_audioHitWall, m_audioKiss, m_audioEnergyIn, m_audioSkill2;

  void PlayerDetected();  // from the area

  void Dead() override;
  void PhysicsStep() override;
  void CollisionBegan(const Collision& collision) override;

 protected:
  static constexpr auto ANIM_IDLE = "cutscreen_idle_angry2", ANIM_SKILL_1 = "cutscreen_kiss",
                        ANIM_SKILL_2 = "cutscreen_shout", ANIM_STUN = "cutscreen_stun";

  BossAppearance Appearance() const override;
  void Init() override;
  void StartBoss() override { Move(); }

  virtual void AfterKisses() { MoveToPlayer(); }
  virtual void AfterShout() { Stun(); }
  virtual void AfterHit() { Move(); }
  void Move();
  void MoveToPlayer();
  void Stun();

 private:
  enum class State { None, Move, Dead, Stun, Attack };
  void BounceOffWall();
  void Stand();
  void Attack();
  void WindKiss();
  void OnAnimEvent(std::string_view clip, std::string_view event);
  void ShootHeart();
  void GatherEnergy();
  void SpreadRing();
  bool AtWall() const;
  Task IStun();

  State m_state = State::None;
  int m_direction = 1;
  int m_attackCounter = 0;      // kisses since the last shout
  bool m_avoidingWall = false;  // it rolls back until it is upright
  Vec2 m_velocity;              // of the smoothing
  TaskSlot m_stun;
  Tween m_spreadTween;
  HeldSound m_soundEnergyIn;
};

// Its twin gets dizzy from the kisses, and answers a hit with a shout.
class ObjectBossBFFClone : public ObjectBossBFF {
 protected:
  void AfterKisses() override { Stun(); }
  void AfterShout() override { Move(); }
  void AfterHit() override { PlayerDetected(); }
};
