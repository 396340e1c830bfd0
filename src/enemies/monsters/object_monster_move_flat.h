#pragma once
#include "enemies/monsters/monster.h"

// Glides to and fro between walls, always at its height. It can't be jumped on: only the big ball runs it over.
class ObjectMonsterMoveFlat : public Monster {
 public:
  float m_speed = 5;
  Sound m_audioHurt;

  void OnKilled();
  void Dead() override;

  void Created() override;
  void PhysicsStep() override;
  void CollisionBegan(const Collision& collision) override;

 protected:
  Vec2 GoldOffset() const override { return {}; }
  const Sound& DeathSound() const override { return m_audioHurt; }

 private:
  bool Wall(int direction) const;

  int m_direction = 1;  // -1: left
  Vec2 m_baseScale;
};

// Its skin, which feels the big ball too.
class ObjectMonsterMoveFlatChild : public Component {
 public:
  void AreaEntered(Collider* other) override;
};
