/*
 * Keeps the one simulation: Physics builds it on first use, its constructor connects the static
 * listeners to Box2D, and Reset deletes it, so pointers into it must not be kept beyond that.
 */
#include "engine/physics/world.h"

#include "engine/app/modules.h"
#include "engine/physics/box_events.h"
#include "engine/physics/joints.h"
#include "engine/physics/solve.h"

namespace {
BoxEvents s_events;
JointLoss s_jointLoss;
PhysicsWorld* s_world = nullptr;
}  // namespace

PhysicsWorld::PhysicsWorld() {
  box.SetContactListener(&s_events);
  box.SetContactFilter(&s_events);
  box.SetDestructionListener(&s_jointLoss);
  b2BodyDef def;
  still = box.CreateBody(&def);
}

PhysicsWorld& Physics() {
  if (!s_world) s_world = new PhysicsWorld;
  return *s_world;
}

// Writing back the transform it has moves nothing, but asks Box2D to look for new contacts at its
// next step.
void FindContactsAgain(b2Body* box) { box->SetTransform(box->GetPosition(), box->GetAngle()); }

void StirContacts(b2Body* box, const LiveCollider* only) {
  for (b2ContactEdge* edge = box->GetContactList(); edge; edge = edge->next) {
    b2Contact& contact = *edge->contact;
    if (only && PartOf(*contact.GetFixtureA()).collider != only && PartOf(*contact.GetFixtureB()).collider != only)
      continue;
    // Box2D mixes these when a contact begins and keeps them, so a lasting contact would go on
    // with old values.
    contact.ResetFriction();
    contact.ResetRestitution();
    edge->other->SetAwake(true);
  }
}

namespace PhysicsModule {
// A new world each time, so that the same play gives the same result.
void Reset() {
  delete s_world;
  s_world = nullptr;
  ReadLayersAgain();
}
}  // namespace PhysicsModule
