#pragma once
#include "objects/pickups/boxes/item_dropper.h"

// Makes a hero big. Some time after it has come to the ground it flies to one by itself.
class GrowthPickup : public Dropable {
 public:
  float duration = 10;  // seconds of the big form
  float m_groundCheckDistance = 0.3f;
  bool m_canFly = true;
  Sound m_audioEaten;

  void Frame() override;
  void CollisionBegan(const Collision& collision) override { Touched(collision.object); }
  void AreaEntered(Collider* other) override { Touched(other->object); }

 protected:
  virtual Object* FindTarget() const = 0;
  virtual void GrowHero() = 0;  // the collector, or the only one

 private:
  bool IsOverGround() const;
  Task IFlyToPlayer();
  void Touched(Object* other);

  bool m_onGround = false;
  Ref<Object> m_target;  // the hero, once it flies
};

class ObjectZazEror : public GrowthPickup {
  Object* FindTarget() const override;
  void GrowHero() override;
};
