#pragma once
// The running simulation, for the files of this folder. Bodies and colliders have a live part in it from their
// activation to their deactivation or destroy call. What game code writes is noted and carried out by Flush.
#include <array>
#include <memory>
#include <optional>
#include <unordered_set>
#include <vector>

#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/physics/effectors.h"
#include "engine/physics/shapes.h"

struct LiveCollider;

// Solid pieces are Box2D fixtures, those of triggers stand in a tree of our own: Box2D never sees a trigger.
struct Part {
  LiveCollider* collider;
  Piece piece;                           // in the space of the collider's frame
  std::array<b2Fixture*, 3> fixtures{};  // a solid capsule takes three
  int proxy = b2_nullNode;               // in the tree of triggers

  PlacedPiece Placed() const;
};

inline Part& PartOf(const b2Fixture& fixture) {
  return *reinterpret_cast<Part*>(const_cast<b2Fixture&>(fixture).GetUserData().pointer);
}

struct LiveBody {
  explicit LiveBody(Body& owner);
  ~LiveBody();
  LiveBody(const LiveBody&) = delete;

  bool Dynamic() const { return owner.Type() == BodyType::Dynamic; }
  bool Static() const { return owner.Type() == BodyType::Static; }
  bool FreezesPlace() const { return owner.Frozen() >= Constraints::All; }
  void Note();  // that the object was moved or re-parented
  void Refresh();
  bool Place(Vec2 position, float degrees);     // false: it is there
  void Teleport(Vec2 position, float degrees);  // for writes from outside of the solve
  void GoAlong(float seconds);
  void ApplyType();
  void ApplyConstraints();
  void ApplySimulated();
  void NoteMass();   // its shapes changed
  void ApplyMass();  // Box2D forgets it with every change of shape, type or constraints
  void Push(Vec2 force, float torque);
  void Guide();  // the next solve needs to be told where it goes
  void Show();   // puts the object where the body is

  Body& owner;
  Object& object;
  b2Body* box;
  std::vector<LiveCollider*> colliders;
  int triggers = 0;             // how many of them are
  LiveBody* carrier = nullptr;  // the next body above
  int movedAt = 0;              // number of the solve
  bool noted = false, pushed = false, guided = false, massNoted = false, wasAwake = true;

  b2Vec2 massCenter{0, 0};
  float inertia = 0.125f;  // of a mass of 1, about the centre

  Vec2 force;  // for the next solve
  float torque = 0;
  std::optional<Vec2> target;
  std::optional<float> targetAngle;
  b2Vec2 ownVelocity{0, 0}, heldPosition{0, 0};  // during a solve that guides or carries it
  float ownTurn = 0, heldAngle = 0;
};

// Two colliders that touch, or whose shapes touch in Box2D.
struct Pair {
  LiveCollider *a, *b;
  bool solid;            // the kind it reports, to its end
  int contacts = 0;      // touching shapes in Box2D
  bool struck = false;   // touched since the last delivery, if only for a moment
  bool passing = false;  // goes through a one-way side
  bool touching = false;
  bool entered = false;
  bool toldA = false, toldB = false;  // who heard the enter hears the exit
  bool gone = false;                  // freed before the next solve

  LiveCollider* Other(const LiveCollider* side) const { return side == a ? b : a; }
};

struct LiveCollider {
  explicit LiveCollider(Collider& owner);
  ~LiveCollider();
  LiveCollider(const LiveCollider&) = delete;

  bool Dynamic() const { return body && body->Dynamic(); }
  bool Static() const { return !body || body->Static(); }
  bool Simulated() const { return !body || body->owner.Simulated(); }
  bool MovedIn(int solve) const { return changedAt == solve || (body && body->movedAt == solve); }
  void Note();         // that something about it was written
  void Refresh();      // carries the writes out
  void Detach();       // its body leaves
  void Moved();        // against its body, or with it in a jump
  void MoveProxies();  // after its body, or when that joins or leaves the simulation
  void Refilter();     // who it may meet has changed

  Collider& owner;
  Object& object;
  const unsigned serial;  // in order of creation
  LiveBody* body = nullptr;
  b2Body* frame = nullptr;  // what its pieces are fixed to
  std::vector<Part> parts;
  std::vector<Pair*> pairs;
  int layer = 0;
  int changedAt = 0;  // number of the solve
  bool trigger = false, noted = false, shapeChanged = true, destroyed = false;

 private:
  Placement PlacementIn(const LiveBody* above) const;
  void Attach(LiveBody* to);
  void Leave();
  bool Reshape(const std::vector<Piece>& pieces);
  void AddParts(const std::vector<Piece>& pieces);
  void RemoveParts();
  Placement m_placement;
};

// What one side is told about the end of a pair.
struct ExitNotice {
  Collider *self, *other;
  bool solid;
};

struct Ground {
  b2Body* box;
  int colliders;
};

struct PhysicsWorld {
  PhysicsWorld();

  static LiveBody* LiveOf(const Body* body) { return body ? body->m_live.get() : nullptr; }
  static LiveCollider* LiveOf(const Collider* collider) { return collider ? collider->m_live.get() : nullptr; }

  b2World box{b2Vec2{0, -9.81f}};
  b2DynamicTree triggers;
  int solve = 1;  // the number of the next or running one

  b2Body* still;                  // what joints without another body hang on
  std::vector<Ground> grounds;    // carry the colliders without a body
  std::vector<LiveBody*> movers;  // all but the static ones
  std::vector<LiveBody*> nested;  // those below another body, from the top down
  std::vector<LiveBody*> moved;   // by the latest solve
  std::vector<LiveBody*> notedBodies, reshaped, pushed, guided;
  std::vector<LiveCollider*> notedColliders, changedColliders;

  std::vector<std::unique_ptr<Pair>> pairs;  // in the order in which they began
  std::vector<std::unique_ptr<Pair>> begun;  // since the last judgement
  std::vector<Pair*> entering, staying;
  std::vector<ExitNotice> exits;
  std::unordered_set<std::uint64_t> ignored;  // pairs of collider ids
};
PhysicsWorld& Physics();

void Flush();                               // what was written by now is true in the simulation
LiveBody* BodyAbove(const Object* object);  // on the object itself or above it
void FindContactsAgain(b2Body* box);        // with the next solve
void StirContacts(b2Body* box, const LiveCollider* only = nullptr);  // wakes who touches it
