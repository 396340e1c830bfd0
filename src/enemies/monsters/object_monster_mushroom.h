#pragma once
#include "enemies/monsters/ground_walker.h"

class MonsterBomb;

// Explodes some moments after the ball has landed on it. Beaten in another way it just goes flat.
class ObjectMonsterMushroom : public GroundWalker {
 public:
  TemplateAsset m_effectDead;
  Ref<MonsterBomb> m_bomb;
  Sound m_audioExplode;

  void DeadEffect() override { ShowAtCenter(m_effectDead); }

  void Created() override;

 protected:
  const WalkerKind& Kind() const override;
  const char* StartClip() const override { return m_moveSpeed > 0 ? "walk" : "idle"; }
  bool Walks() const override { return !Hurting(); }
  void Turn(int direction) override;
  const Sound& DeathSound() const override { return m_audioDead; }

 private:
  void Expolde();
  Vec2 m_baseScale;
};
