#pragma once
#include "engine/engine.h"

// What a line just above the top of that collider meets, over its whole width.
std::vector<Hit> HitsAbove(const Collider& collider, float height, LayerMask layers);

// Makes what stands on moving ground a child of it, and gives it back when it leaves.
class RiderCatcher : public Component {
 public:
  Ref<Object> m_rootTransform;  // the riders' parent

  void PhysicsStep() override;
  void Leaving() override;

 protected:
  struct CatchObject {
    Ref<Body> rigidbody;
    Ref<Object> parent;   // before it was caught
    bool marked = false;  // seen on top in this step
  };
  virtual std::vector<Body*> Standing() const = 0;  // on it now, and on no other catcher
  void GiveBack(const CatchObject& rider) const;

  std::vector<CatchObject> m_objects;

 private:
  void Catch(Body* rider);
};

class SpriteShapeCatcher : public RiderCatcher {
 public:
  LayerMask m_layerMask;  // who may ride

  void Created() override { m_collider = Get<Collider>(); }

 protected:
  std::vector<Body*> Standing() const override;

 private:
  Ref<Collider> m_collider;
};

// No other catcher takes what rides on this one.
class PlatformCatcher : public SpriteShapeCatcher {
 public:
  void RemovePlayer();  // lets go of the ball at once
};
