#pragma once
#include "enemies/object_boss.h"

class ObjectUFOBomb;

// A flying saucer that shoots from above the ball. Now and then it comes down to the middle of its arena and lets bombs
// down there; from their tops the ball can reach it.
class ObjectBossUFO : public ObjectBoss {
 public:
  Vec2 centerMap;            // where it summons the bombs
  std::string m_keyExecute;  // raised when it has fallen
  float m_maxShotAngle = 90;
  int m_maxShotFirstState = 2;     // single shots before the fan
  float m_firstStateDuration = 3;  // seconds before each of them
  float m_bulletSpeed = 6;
  float m_thirdStateTime = 10;  // of the summoning, when nothing hits it
  float m_ballForce = 3000;     // of each touch
  float m_smoothTime = 10;      // of its flight, in physics steps
  std::vector<Ref<Object>> m_shotPoints;
  Ref<CircleCollider> m_collider;         // its body
  Ref<CapsuleCollider> m_bottomCollider;  // always hurts the ball
  TemplateAsset m_bullet, m_bomb;         // with an ObjectEnemyBullet and an ObjectUFOBomb
  float m_bombYStartPos = 10, m_bombMoveTime = 3;
  Sound m_audioShot, m_audioSummon, m_audioDead;
  std::vector<Vec2> spawnPositions;  // where the bombs stop

  void BottomOnHit(Collider* other);  // forwarded by the area below it

  void Dead() override;
  void PhysicsStep() override;
  void AreaEntered(Collider* other) override;

 protected:
  static constexpr auto ANIM_IDLE = "idle", ANIM_ATTACK = "attack", ANIM_ATTACK2 = "attack2",
                        ANIM_ATTACK2_LOOP = "attack2_loop", ANIM_DEAD = "dead", ANIM_HIT = "hit",
                        ANIM_APPEARANCE = "xuathien";

  BossAppearance Appearance() const override;
  void Init() override;
  void StartBoss() override;
  bool NeedsHealthBar() const override { return false; }

 private:
  enum class Flight { Hangs, OverBall, ToCenter, Home };

  Vec2 Target() const;
  Vec2 HomePoint() const { return centerMap + Vec2{0, m_distanceToCenterMap}; }
  void GetHit();
  void SwitchColliders(bool on);
  void Shoot(Vec2 direction);
  void ShootTriangle();
  void SummonBomb();
  void DestroyAllBomb();
  Task IFight();
  Task IFirstState();
  Task ISecondState();
  Task IThirdState();
  Task IFlyTo(Flight flight);
  Task IHit();
  Task IDead();
  Task ScheduleMusicSummon();

  Flight m_flight = Flight::Hangs;
  Vec2 m_velocity;                  // of its smooth flight
  float m_distanceToCenterMap = 0;  // how high above it hovers
  int m_firstStateShotCounter = 0;
  bool m_triangleShot = false;  // the fan has been fired
  bool m_canHit = false;        // it summons, and nothing has hit it yet
  std::vector<Ref<ObjectUFOBomb>> m_bombs;
  TaskSlot m_fight, m_music;
  HeldSound m_soundSummon;
};
