#pragma once
#include "enemies/monsters/bubble_monster.h"
#include "enemies/monsters/fuse.h"

// A bomb that starts to tick when the ball comes near. It flies to where the ball was then, and blows up after a while.
class ObjectMonsterBoomUniverse : public BubbleMonster {
 public:
  float m_explosionTime = 5;  // until its last warning; 0: it only ticks
  float m_observerRange = 10;
  float m_moveSpeed = 3;
  Ref<Object> m_effBubbleExplode;
  Ref<Object> m_observer;     // with a circle that tells of the ball
  float m_rotateSpeed = 5;    // degrees in each physics step
  Ref<Object> m_spineHolder;  // turns
  Sound m_audioTiktok, m_audioTiktokFast, m_audioExplode;
  Ref<MonsterBomb> bomb;

  void OnPlayerIn(Collider* other);

  void Created() override;
  void Started() override;
  void PhysicsStep() override;

 protected:
  Object* Burst() const override { return m_effBubbleExplode; }
  void StopActing() override { m_fuse.PutOut(); }

 private:
  Fuse m_fuse;
  Vec2 m_moveDirection;
  bool m_actived = false;
};
