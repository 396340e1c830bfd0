#pragma once
// What Box2D asks and tells while it solves. Game code never runs in here: it hears of contacts after the solve.
#include <box2d/box2d.h>

class BoxEvents : public b2ContactListener, public b2ContactFilter {
 public:
  bool ShouldCollide(b2Fixture* a, b2Fixture* b) override;
  void BeginContact(b2Contact* contact) override;
  void EndContact(b2Contact* contact) override;
  void PreSolve(b2Contact* contact, const b2Manifold* before) override;
};

// Whether the contact is only with the end of a flush neighbour of what already carries the body: without this, balls
// hop and boxes stick where two floor pieces meet.
bool TripsOnSeam(b2Contact& contact);
