#pragma once
#include "enemies/object_boss.h"

class ObjectLamp;

// Drifts to and fro where nobody reaches it, and sends its children, two at a time. Each one beaten takes a hit point
// and some of its size. In the light it hides its face and sends none. A lamp that has burnt down appears elsewhere.
class ObjectBossGhost : public ObjectBoss {
 public:
  float m_moveSpeed = 3;
  float m_activeLampDuration = 3;   // until the lamp comes back
  int m_reduceSizePercentage = 20;  // of what is left, with each hit point
  Sound m_audioLaugh, m_auidoShy;   // when it appears and when it dies
  Ref<CircleCollider> m_collider;
  Ref<ObjectLamp> m_lamp;
  TemplateAsset m_child;
  std::vector<Ref<Object>> m_lampHolder;
  TemplateAsset m_spawnEff, m_smoke;

  void Dead() override;
  void PhysicsStep() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 protected:
  static constexpr auto ANIM_IDLE = "idle", ANIM_APPEARANCE = "appreance", ANIM_DIE = "die", ANIM_HIT = "hit",
                        ANIM_IDLE_CRY = "shy";

  BossAppearance Appearance() const override;
  void OnAppear() override;
  void Init() override;
  void StartBoss() override;
  bool NeedsHealthBar() const override { return false; }

 private:
  enum class BodyState { Idle, Moving, Stun };
  void Become(BodyState state);
  void LoopState();
  bool AtWall(float direction) const;
  void SpawnChildren();
  void OnMonsterDead(Object* monster);
  void Shrink();
  void ActiveLamp(int holder);
  void OnLampSpreadOutComplete();
  Task IMoveLamp();
  void Puff(const TemplateAsset& effect, Vec2 place);

  BodyState m_state = BodyState::Idle;
  std::vector<Ref<Object>> m_aliveChilds;
  int m_holder = 0;  // where the lamp stands, or stood
  TaskSlot m_activeLampRoutine;
  HeldSound m_soundLaugh;
};
