#pragma once
#include "engine/engine.h"

// Hidden at first; then it swings along an arc to its place in the level.
class ObjectCircularMove : public Component {
 public:
  float m_speed = 0;  // 1 / seconds
  bool m_clockwise = false;
  float m_centerOffset = 3;  // of the arc's centre from the middle of the way: the larger, the flatter
  Vec3 localStartPos{1, 1, 1};

  void StartMove();
  void UpdateParams(const Vec3& start, float speed, float offset, bool clockwise);

  void Created() override;
  void Frame() override;

 private:
  Vec3 m_startPosition, m_endPosition;
  float m_slerpTime = 0;
  bool m_actived = false;
};

// The area that lets them come.
class ObjectCircularMoveTrigger : public Component {
 public:
  std::vector<Ref<ObjectCircularMove>> m_childs;
  bool m_childUseMyParams = false;  // the four below
  bool m_clockwise = false;
  float m_speed = 3, m_centerOffset = 3;
  Vec3 startPos;  // in the world

  void Started() override;
  void AreaEntered(Collider* other) override;

 private:
  bool m_actived = false;
};
