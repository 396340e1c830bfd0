/*
 * Passes physics contacts on to named methods of other objects. The overloads for colliders and
 * collisions reduce both to an object, for the layer check, and a Value, for the message; the last
 * overload then filters and sends.
 */
#include "play/level/trigger2d_helper.h"

COMPONENT(Trigger2DHelper, Component) {
  FIELDS(m_layerMask, m_onTriggerEnter2D, m_onTriggerExit2D, m_onTriggerStay2D, m_onCollisionEnter2D,
         m_onCollisionExit2D, m_onCollisionStay2D);
}

void Trigger2DHelper::Forward(const Handlers& handlers, Collider* other) {
  Forward(handlers, other->object, Ref<Component>(other));
}

void Trigger2DHelper::Forward(const Handlers& handlers, const Collision& collision) {
  Forward(handlers, collision.object, collision);
}

void Trigger2DHelper::Forward(const Handlers& handlers, const Object* other, const Value& contact) {
  // An empty mask skips the check and lets contacts from every layer through.
  if (m_layerMask.bits != 0 && !m_layerMask.Has(other->Layer())) return;
  for (auto& [sender, target, method] : handlers) {
    if (!target) continue;
    Value argument = contact;
    if (sender) {
      // The record is made anew for each handler with a sender, so receivers don't share one.
      auto data = std::make_shared<CollisionData>();
      data->sender = sender;
      data->data = contact;
      argument = std::move(data);
    }
    if (!Send(target, method, argument))
      LogWarning("{} - \"{}\" has no method \"{}\" for this contact", object->name, target->name, method);
  }
}
