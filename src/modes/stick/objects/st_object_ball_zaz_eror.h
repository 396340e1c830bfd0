#pragma once
#include "modes/stick/fighter/blow.h"

// Rolls on by itself, passes the fighter, and kills the monsters that it meets.
class STObjectBallZazEror : public Component {
 public:
  float m_force = 20;
  bool m_moveLeft = false;
  Ref<Object> m_ball;  // the picture that spins
  Ref<Body> m_rigidbody;
  Ref<Collider> m_collider;

  void Move(bool toMove) { m_canMove = toMove; }
  void OnHitMonster(Collider* other);  // from a trigger around it

  void Created() override { m_damageDealerInfor = MakeBlow(1000, object); }
  void Started() override;
  void PhysicsStep() override;
  void Frame() override { m_ball->SetRotation(m_ball->Rotation() - m_rigidbody->Velocity().x); }

 private:
  Blow m_damageDealerInfor;
  bool m_canMove = false;
};
