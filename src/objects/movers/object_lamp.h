#pragma once
#include "engine/engine.h"

// A lamp that the ball lights by touching it: its light spreads, stays for a while and shrinks back. The first time a
// plain lamp gives a star; its object is tagged "star" to be counted. One with a ghost area drives ghosts back instead,
// and hides afterwards.
class ObjectLamp : public Component {
 public:
  static inline Event<> lampSpreadOutComplete;  // of a lamp with a ghost area

  float m_maxSize = 10, m_minSize = 2;  // radius of the light
  float m_spreadDuration = 2, m_duration = 5;
  float m_maxSizeLifeTime = 3;
  Ref<FigureView> m_spine;
  bool m_isUnlit = false;                       // it has no light, only its clips
  Ref<CircleCollider> m_ghostInteractableArea;  // as large as the light
  Sound m_audioCollect;

  void SpreadOutComplete();  // ends a cycle of the light
  void ResetLamp();

  void Created() override;
  void Started() override;
  void AreaEntered(Collider* other) override;

 private:
  void Collect(Collider* other);
  void ShowRest();
  void SetSize(float radius);
  Tween SizeTo(float radius, float seconds);
  Task ISpread();

  Ref<PointLight> m_light;
  float m_baseIntensity = 1;
  bool m_shining = false;  // a cycle runs
  bool m_hitted = false;   // its star is taken
  TaskSlot m_cycle;
  Tween m_spread;
};

// A light that only decorates.
class ObjectLampDummy : public Component {
 public:
  void Created() override;
};

// A light that stays with the ball.
class ObjectLantern : public Component {
 public:
  void Created() override;
  void LateFrame() override;

 private:
  Ref<Object> m_player;
};
