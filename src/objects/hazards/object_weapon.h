#pragma once
#include "engine/engine.h"

// An iron ball that a hero can push or swing. What has a health bar loses some of it at every blow; others heed the tag
// "weapon" themselves.
class ObjectWeapon : public Component {
 public:
  int m_damage = 1;

  void AreaEntered(Collider* other) override { Strike(other); }
  void CollisionBegan(const Collision& collision) override;

 private:
  void Strike(Collider* touched) const;
};
