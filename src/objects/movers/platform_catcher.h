#pragma once
#include "engine/engine.h"

// Makes what stands on a moving platform a child of it, and gives it back its former parent when it leaves.
class PlatformCatcher : public Component {
 public:
  Ref<Object> m_rootTransform;  // the riders' parent
  LayerMask m_layerMask;        // who may ride

  void RemovePlayer();  // lets go of the ball at once

  void Created() override { m_collider = Get<Collider>(); }
  void PhysicsStep() override;
  void Leaving() override;

 private:
  struct CatchObject {
    Ref<Body> rigidbody;
    Ref<Object> parent;   // before it was caught
    bool marked = false;  // seen on top in this step
  };
  void Catch(const Hit& hit);
  static void GiveBack(const CatchObject& rider);

  Ref<Collider> m_collider;
  std::vector<CatchObject> m_objects;
};
