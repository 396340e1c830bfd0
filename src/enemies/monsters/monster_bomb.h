#pragma once
#include "engine/engine.h"

// The blast of an exploding enemy. It lies inactive on the enemy until then.
class MonsterBomb : public Component {
 public:
  TemplateAsset m_effectExplosion;
  bool m_killImmediate = true;  // takes all hearts instead of one

  void Explode(int scale = 1);  // leaves the enemy, and goes off
  void Init(int scale);         // goes off where it is
  float GetSize() const;        // its reach
  void SetSize(float size);

  void AreaEntered(Collider* other) override;
};
