#pragma once
#include "objects/flow/item_dropper.h"

// Makes the ball big. Some time after it has come to the ground it flies to the ball by itself.
class ObjectZazEror : public Dropable {
 public:
  float duration = 10;  // seconds of the big form
  float m_groundCheckDistance = 0.3f;
  bool m_canFly = true;
  Sound m_audioEaten;

  void Frame() override;
  void CollisionBegan(const Collision& collision) override { Touched(collision.object); }
  void AreaEntered(Collider* other) override { Touched(other->object); }

 protected:
  virtual Object* FindTarget() const;
  virtual void GrowHero();

 private:
  bool IsOverGround() const;
  Task IFlyToPlayer();
  void Touched(const Object* other);

  bool m_onGround = false;
  Ref<Object> m_target;  // the ball, once it flies
};
