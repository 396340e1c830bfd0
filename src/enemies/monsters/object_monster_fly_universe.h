#pragma once
#include "enemies/monsters/bubble_monster.h"
#include "enemies/monsters/path_flight.h"

// Flies on its path until the ball comes near. Then it stops, aims and shoots, as long as it sees the ball.
class ObjectMonsterFlyUniverse : public BubbleMonster {
 public:
  std::vector<Vec3> m_path;  // in the world
  float m_moveTime = 4;      // for one way
  bool m_ignoreFlip = false;
  float m_observerRange = 5;
  float m_bulletSpeed = 3;
  float m_attackDelay = 1.5f;  // it aims so long
  Ref<Object> m_shotPoint;
  TemplateAsset m_bullet;  // with an ObjectEnemyBullet
  LayerMask m_targetMask;  // the ball's layer, and those that block the sight
  Ref<CircleCollider> m_observerCollider;
  Ref<Object> m_bubbleExplode;
  Sound m_audioHurt, m_audioShoot;

  const std::vector<Vec3>& GetPath() const { return m_path; }
  void UpdatePath(const Vec3& value, int index) { m_path.at(index) = value; }
  void PlayerInRange(Collider* other);

  void Created() override;
  void Started() override;
  void PhysicsStep() override;

 protected:
  const Sound& DeathSound() const override { return m_audioHurt; }
  Object* Burst() const override { return m_bubbleExplode; }
  void Flinch() override { m_acting.Run(this, IFlinch()); }
  void StopActing() override;

 private:
  Task IShoot();
  Task IFlinch();
  void Patrol();
  void FaceBall();
  void Fire();
  bool IsTargetInRange() const;

  Ref<HeroView> m_player;
  PathFlight m_flight;
  TaskSlot m_acting;  // it aims, shoots or flinches
};
