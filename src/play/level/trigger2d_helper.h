#pragma once
#include "engine/engine.h"

// A forwarded contact: who sent it on, and the other collider or the collision.
struct CollisionData : SharedRecord {
  Ref<Object> sender;
  Value data;
};

// Sits on a child with a collider and tells its contacts to objects elsewhere, by the names of their methods.
class Trigger2DHelper : public Component {
 public:
  struct TriggerHandler {
    Ref<Object> sender;  // when set, the method gets a CollisionData with it instead of the bare contact
    Ref<Object> gameObject;
    std::string method;
    RECORD(sender, gameObject, method)
  };
  using Handlers = std::vector<TriggerHandler>;

  LayerMask m_layerMask;  // of the other object; none set: all
  Handlers m_onTriggerEnter2D, m_onTriggerExit2D, m_onTriggerStay2D;
  Handlers m_onCollisionEnter2D, m_onCollisionExit2D, m_onCollisionStay2D;

  void AreaEntered(Collider* other) override { Forward(m_onTriggerEnter2D, other); }
  void AreaLeft(Collider* other) override { Forward(m_onTriggerExit2D, other); }
  void AreaStayed(Collider* other) override { Forward(m_onTriggerStay2D, other); }
  void CollisionBegan(const Collision& collision) override { Forward(m_onCollisionEnter2D, collision); }
  void CollisionEnded(const Collision& collision) override { Forward(m_onCollisionExit2D, collision); }
  void CollisionStayed(const Collision& collision) override { Forward(m_onCollisionStay2D, collision); }

 private:
  void Forward(const Handlers& handlers, Collider* other);
  void Forward(const Handlers& handlers, const Collision& collision);
  void Forward(const Handlers& handlers, const Object* other, const Value& contact);
};
