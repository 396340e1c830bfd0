#pragma once
#include "engine/engine.h"

// Small things for the player's orientation, and for those who design levels.

class ObjectLevel : public Component {  // a sign with the level's name
 public:
  Ref<WorldText> m_text;

  void Started() override;
};

// Shows a hint while the ball is in its area.
class ObjectHint : public Component {
 public:
  float m_time = 0;  // from the level's start until it may show
  Ref<Object> m_anim;
  Ref<FigureView> m_monster;  // dresses up during an event, as those in the level do

  void Started() override;
  void AreaStayed(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  float m_readyAt = 0;
};

class ObjectTrackingIngame : public Component {  // reports once that the player came this far
 public:
  std::string m_keyTracking;

  void AreaEntered(Collider* other) override;
};

class ObjectDummy : public Component {  // leaves its remains when it is destroyed in play
 public:
  TemplateAsset dummyObject;

  void Destroyed() override;
};

class ObjectNote : public Component {  // only for the level's designers
 public:
  void Started() override { object->SetActive(false); }
};

class ObjectArrow : public Component {
 public:
  float m_angle = 0;
  Ref<Object> m_arrow;

  void UpdateAngle() { m_arrow->SetRotation(m_angle); }
};

class ObjectArrowTarget : public ObjectArrow {  // an arrow with a picture of what it leads to
 public:
  enum class Target { BossNeo, BossNeoHurt, SaveBall };

  Target m_target = Target::BossNeo;
  Ref<Sprite> m_rendererTarget;
  std::vector<Image> m_spriteTargets;  // one for each

  void UpdateTarget() { m_rendererTarget->image = m_spriteTargets.at(static_cast<std::size_t>(m_target)); }
};
