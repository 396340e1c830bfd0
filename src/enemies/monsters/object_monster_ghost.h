#pragma once
#include "core/sound_manager.h"
#include "enemies/object_base.h"
#include "objects/pickups/object_energy_bean.h"

class HeroView;

// Drifts after a ball that came near, through walls too. Light makes it cry and stand still, and only then can a touch
// hurt it.
class ObjectMonsterGhost : public ObjectBase, public ShyOfLight {
 public:
  float m_movementSpeed = 3;
  float m_followRange = 3, m_unfollowRange = 6;  // how near wakes it, and how far away it gives up
  float m_deadMoveRange = 10, m_fadeOutTime = 3;
  float m_resumeDelayTime = 1;  // from the light's end until it follows again
  Ref<CircleCollider> m_activeRangeCollider;
  Ref<PointLight> m_light;
  Sound m_audioFollow, m_audioDead;

  void FollowPlayer(Collider* other);
  void Cry(bool autoResume) override;
  void Resume() override;
  void Dead() override;

  void Created() override;
  void Started() override;
  void Frame() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  enum class BodyState { Idle, Cry, Following };
  void Become(BodyState state);
  Task ScheduleDealDamage();
  Task DelayResume();

  BodyState m_state = BodyState::Idle;
  Ref<HeroView> m_player;
  Vec2 m_monsterScale, m_collisionDir;  // the second: away from the ball that hurt it
  Ref<Collider> m_touching;             // the ball that came into it
  TaskSlot m_damage, m_resumeRoutine;
  HeldSound m_soundFollow;
};
