#pragma once
#include "enemies/bosses/crab_boss.h"

// The crab that answers each fall with two bombs. Its arena has one button, which comes back somewhere else.
class ObjectBossCrabNew : public CrabBoss {
 public:
  float m_bulletSpeed = 50;
  float m_spawnPressRange = 5;        // how wide the button's places are spread …
  float m_spawnPressRangeOffset = 0;  // … around there, seen from where the crab began
  Ref<Object> m_press;
  TemplateAsset m_bullet;  // with an ObjectBulletBomb
  TemplateAsset m_smoke;

  void Frame() override;

 protected:
  void Init() override;
  void Recovered() override;
  Task ILanded() override;

 private:
  Task IUpdatePressPosition();
  Task IThrow(std::string clip, std::string claw);
  void Throw();
  void Puff();
  Vec2 BallPosition() const;

  Vec2 m_startPos;
  Vec2 m_bombDestination;
  Ref<Object> m_bomb;  // in a claw
  std::string m_claw;
  TaskSlot m_pressMove;
};
