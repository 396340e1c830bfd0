// One solve: what game code wrote goes into Box2D, and the poses that come out go back to the objects.
#include "engine/physics/solve.h"

#include <ranges>

#include "engine/app/modules.h"
#include "engine/app/time.h"
#include "engine/physics/box_events.h"
#include "engine/physics/pairs.h"
#include "engine/physics/queries.h"

namespace {
constexpr int kVelocityRounds = 8, kPositionRounds = 3;
int s_perFrame = 0;  // how many ask for it

void ApplyPushes() {
  for (LiveBody* body : std::exchange(Physics().pushed, {})) {
    // An impulse of the normal step's length: the same push, however long this solve is.
    body->box->ApplyLinearImpulseToCenter(ToBox(body->force * kPhysicsStep), true);
    body->box->ApplyAngularImpulse(body->torque * kPhysicsStep, true);
    body->force = {};
    body->torque = 0;
    body->pushed = false;
  }
}

// A kinematic body below a moving one goes along with it, and drags what lies on it.
void CarryVelocity(LiveBody& body) {
  if (body.owner.Type() != BodyType::Kinematic) return;
  const b2Body& carrier = *body.carrier->box;
  b2Vec2 drag = carrier.GetLinearVelocityFromWorldPoint(body.box->GetPosition());
  float turn = carrier.GetAngularVelocity();
  if (drag == b2Vec2_zero && turn == 0) return;
  body.box->SetLinearVelocity(body.box->GetLinearVelocity() + drag);
  body.box->SetAngularVelocity(body.box->GetAngularVelocity() + turn);
}

void KeepOwnMotion(LiveBody& body) {
  body.heldPosition = body.box->GetPosition();
  body.heldAngle = body.box->GetAngle() * kDegrees;
  body.ownVelocity = body.box->GetLinearVelocity();
  body.ownTurn = body.box->GetAngularVelocity();
}

void StartGuided(LiveBody& body, float seconds) {
  if (body.target) body.box->SetLinearVelocity((1 / seconds) * (ToBox(*body.target) - body.heldPosition));
  if (body.targetAngle) {
    float turn = DeltaAngle(body.box->GetAngle() * kDegrees, *body.targetAngle) / kDegrees;
    body.box->SetAngularVelocity(turn / seconds);
  }
  if (body.FreezesPlace()) {
    bool all = body.owner.Frozen() == Constraints::All;
    body.box->SetLinearVelocity({0, all ? 0 : body.box->GetLinearVelocity().y});
  }
}

// Exactly there, whatever the solver made of it. What is carried has made its own way only: its carrier is still to
// come.
void EndGuided(LiveBody& body) {
  bool carried = body.carrier && body.owner.Type() == BodyType::Kinematic;
  b2Vec2 at = carried ? body.heldPosition : body.box->GetPosition(), wanted = at;
  float angle = carried ? body.heldAngle : body.box->GetAngle() * kDegrees;
  if (body.target) {
    wanted = ToBox(*body.target);
    body.box->SetLinearVelocity(body.ownVelocity);
  }
  if (body.targetAngle) {
    angle = *body.targetAngle;
    body.box->SetAngularVelocity(body.ownTurn);
  }
  if (body.FreezesPlace()) {
    bool all = body.owner.Frozen() == Constraints::All;
    wanted = all ? body.heldPosition : b2Vec2{body.heldPosition.x, at.y};
    body.box->SetLinearVelocity({0, all ? 0 : body.box->GetLinearVelocity().y});
  }
  body.target.reset();
  body.targetAngle.reset();
  body.guided = body.FreezesPlace();
  body.Place(FromBox(wanted), angle);
  if (carried) body.Show();
}

void ShowMoved(float seconds) {
  PhysicsWorld& world = Physics();
  world.moved.clear();
  SceneLink::BeginWays();
  for (LiveBody* body : world.movers) {
    bool awake = body->box->IsAwake() && body->box->IsEnabled();
    if (!awake && !body->wasAwake) continue;
    body->wasAwake = awake;
    body->movedAt = world.solve;
    world.moved.push_back(body);
    if (body->carrier) continue;
    Vec2 from = body->object.Position();
    float degrees = body->object.Rotation();
    body->Show();
    SceneLink::CameFrom(&body->object, from, degrees);
  }
  for (LiveBody* body : world.nested) {
    if (body->Dynamic() && body->owner.Simulated())
      body->Show();  // rides by friction alone: it stays where the solver left it
    else
      body->GoAlong(seconds);
    SceneLink::CameFrom(&body->object, FromBox(body->heldPosition), body->heldAngle);
  }
}
}  // namespace

void Flush() {
  PhysicsWorld& world = Physics();  // the lists may grow while they are worked through
  for (std::size_t i = 0; i < world.notedBodies.size(); ++i) world.notedBodies[i]->Refresh();
  world.notedBodies.clear();
  for (std::size_t i = 0; i < world.notedColliders.size(); ++i) world.notedColliders[i]->Refresh();
  world.notedColliders.clear();
  for (LiveBody* body : world.reshaped) body->ApplyMass();
  world.reshaped.clear();
}

namespace PhysicsModule {
void WritePoses() { Flush(); }

void Solve(float seconds) {
  Flush();
  PhysicsWorld& world = Physics();
  RunEffectors(seconds);
  TieJoints();
  ApplyPushes();

  std::vector<LiveBody*> guided = std::exchange(world.guided, {});
  for (auto* list : {&guided, &world.nested})
    for (LiveBody* body : *list) KeepOwnMotion(*body);
  for (LiveBody* body : guided) StartGuided(*body, seconds);
  for (LiveBody* body : world.nested) CarryVelocity(*body);
  world.box.Step(seconds, kVelocityRounds, kPositionRounds);
  for (LiveBody* body : world.nested | std::views::reverse)  // each before what carries it
    if (body->guided) EndGuided(*body);
  for (LiveBody* body : guided) {
    if (!body->carrier) EndGuided(*body);
    if (body->guided) world.guided.push_back(body);
  }

  ShowMoved(seconds);
  FindOverlaps();
  JudgePairs();
  ++world.solve;
}

bool SolvedPerFrame() { return s_perFrame > 0; }
}  // namespace PhysicsModule

SolvePerFrame::SolvePerFrame() { ++s_perFrame; }
SolvePerFrame::~SolvePerFrame() { --s_perFrame; }
