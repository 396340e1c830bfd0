#pragma once
#include "enemies/object_boss.h"

// What both crabs do. They walk to and fro between the walls of their arena, and hang in surprise for a moment where
// the ground beside a wall is gone. Only the spikes below hurt them. After a cutscene they chase the ball to the right,
// until something in the level kills them.
class CrabBoss : public ObjectBoss {
 public:
  std::vector<std::string> m_keysExecuteHurt;  // turned off by its hits, one after another and again from the first
  bool m_isRight = false;                      // where it walks
  float m_moveSpeed = 0;
  Ref<BoxCollider> m_box;
  LayerMask m_layerWall;  // ground too
  float m_landingCheckDistance = 0.2f, m_wallCheckDistance = 0.7f;
  std::string m_keyCutscene;  // raised when it has landed with one hit point left
  Ref<Object> m_body;         // what hurts the ball, with a MonsterDamgeable
  Ref<Object> m_bodyTrigger;  // takes its place while the ball is big
  float m_rotateEulerPerFrame = 10, m_deadEuler = 720, m_rotateTime = 2;  // its last flight
  Ref<Object> m_disapearEff;

  void OnKill();  // called by the level

  void Dead() override;
  void Created() override;
  void PhysicsStep() override;
  void AreaEntered(Collider* other) override;

 protected:
  BossAppearance Appearance() const override;
  void Init() override;
  void StartBoss() override;
  void OnResetSavePoint(std::optional<Vec2> place) override;
  virtual void Recovered() = 0;  // half a second after a hit
  virtual Task ILanded();        // on its feet after a hit, before it walks on

  void TurnTo(bool right);

 private:
  void OnPlayerZazEror(bool active);
  void OnCutSceneFinish();
  void SetFalling(bool falling);
  void UpdateBallContact();
  void Go(float direction);
  void Chase();
  void AwaitBall(bool awaits);
  bool AtWall(float reach) const;
  bool Below(float reach) const;  // there is ground that far below its middle
  Task IFall();
  Task IHurt();
  Task IGetUp();
  Task ICallCutscene();
  Task ISpareBall();
  Task IDead();

  bool m_start = false, m_chasing = false;
  bool m_immortal = false;  // for a moment after a hit
  bool m_falling = false, m_ballIsBig = false;
  Vec2 m_chaseStart;
  bool m_awaitsBall = false;    // in the chase
  bool m_ballReturned = false;  // to a checkpoint, and looks around
  std::size_t m_keyCounter = 0;
  TaskSlot m_tumble;  // from the missing ground or a hit until it walks on
  TaskSlot m_hurt;
  TaskSlot m_mercy;  // after a touch
};
