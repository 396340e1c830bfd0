#pragma once
#include "enemies/object_base.h"

// A burning head that hops to and fro, with a tail of sparks behind it. Only the big ball, a hazard or the gold potion
// puts it out. Its body sits on the head; the root stays where it was placed.
class ObjectMonsterFireSnake : public ObjectBase {
 public:
  int m_tailCount = 5;
  float m_dealDamageDuration = 1;  // between two burns
  float m_jumpDuration = 3;        // from hop to hop; 0: it never does
  float m_jumpForce = 16;          // upward speed
  float m_horizontalMoveSpeed = 3;
  float m_borderLenght = 5;  // its span, around where it began
  bool m_startLeft = false;
  LayerMask m_groundLayer;
  float m_slerpTime = 0.2f;  // how much of the way to the one before a spark makes in a 60th of a second
  TemplateAsset m_effectDead;
  Ref<Object> m_head, m_tail;  // the second is copied
  Ref<Collider> m_headCollider;

  void BodyOnHit(Collider* other);
  void OnKilled();
  bool Transform() override;

  void Started() override;
  void PhysicsStep() override;
  void LateFrame() override;

 private:
  void Turn(int direction);
  bool Lands() const;
  Task IJump();

  std::vector<Ref<Object>> m_tails;  // head side first
  Vec2 m_baseScale;
  float m_leftBorder = 0, m_righBorder = 0;
  float m_nextBurn = 0;
  int m_direction = 1;  // -1: left
  bool m_jumping = false;
};
