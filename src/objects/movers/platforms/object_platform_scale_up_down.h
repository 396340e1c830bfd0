#pragma once
#include "engine/engine.h"

// A row of blocks that spreads out and gathers again, while the whole row goes to and fro between two places.
class ObjectPlatformScaleUpDown : public Component {
 public:
  int m_quantity = 3;           // blocks that UpdateBlocks makes
  bool m_firstScaleUp = false;  // begins spread out
  float m_firstScaleDelay = 2;  // before the first change and the first move
  float m_scaleDuration = 5;    // each shape is held, and the row rests at each end
  float m_scaleTime = 1, m_moveTime = 1;
  Ref<Object> m_blockContainer;
  TemplateAsset m_blockPrefab;
  Ref<Body> m_rigibody;
  Ref<BoxCollider> m_box;
  std::vector<Ref<Object>> blocks{nullptr};  // the middle one first
  Vec3 endPosition;                          // the far end, seen from here

  void UpdateBlocks();

  void Created() override;
  void Started() override;

 private:
  Task IScale();
  Task IMove();
  void Spread(float share);  // 0: all in the middle

  Vec3 m_worldNodes[2];
  std::vector<Vec2> m_blockOutPositions;
};
