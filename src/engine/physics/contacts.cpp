// Telling the components of both sides. Handlers may do anything: a pair that one of them ended is skipped.
#include "engine/app/modules.h"
#include "engine/physics/pairs.h"
#include "engine/scene/internal.h"

namespace {
// One table per phase lets Tell serve enter, stay and exit alike: the hooks say who listens, the
// names go to RunGuarded, and the member pointers are what gets called.
struct Call {  // what a side hears in one phase, for areas and for solid contacts
  Hook area, collision;
  std::string_view areaName, collisionName;
  void (Component::*areaHook)(Collider*);
  void (Component::*collisionHook)(const Collision&);
};
constexpr Call kEnter{Hook::AreaEntered, Hook::CollisionBegan,    "AreaEntered",
                      "CollisionBegan",  &Component::AreaEntered, &Component::CollisionBegan};
constexpr Call kStay{Hook::AreaStayed,  Hook::CollisionStayed,  "AreaStayed",
                     "CollisionStayed", &Component::AreaStayed, &Component::CollisionStayed};
constexpr Call kExit{Hook::AreaLeft,   Hook::CollisionEnded, "AreaLeft",
                     "CollisionEnded", &Component::AreaLeft, &Component::CollisionEnded};

// Asked first, so that no Collision is built for an object where nobody listens.
bool Hears(const Object& object, Hook hook) {
  const auto& components = ComponentsOf(object);
  return std::any_of(components.begin(), components.end(),
                     [&](const Component* component) { return component->Class().Has(hook); });
}

void Tell(const Call& call, Collider& self, Collider& other, bool solid) {
  Hook hook = solid ? call.collision : call.area;
  if (!Hears(*self.object, hook)) return;
  std::optional<Collision> collision;
  // Built once before the first handler runs, so the listeners of this side get the same contact
  // even if one of them moves something.
  if (solid) collision = CollisionSeenBy(self, other);
  for (Component* component : self.object->Components()) {
    // Checked inside the loop, since an earlier handler may have destroyed this component.
    if (!component->Class().Has(hook) || component->Doomed()) continue;
    RunGuarded(*component, solid ? call.collisionName : call.areaName, [&](Component& listener) {
      if (solid)
        (listener.*call.collisionHook)(*collision);
      else
        (listener.*call.areaHook)(&other);
    });
  }
}

void DeliverExits() {
  // The list is taken out before the walk, so exits caused by handlers land in a fresh list and
  // don't disturb this one.
  for (const ExitNotice& exit : std::exchange(Physics().exits, {}))
    if (!exit.self->Doomed()) Tell(kExit, *exit.self, *exit.other, exit.solid);
}

// Of a body that left the simulation meanwhile nothing more is heard until it returns.
bool Stands(const Pair& pair) { return !pair.gone && pair.a->Simulated() && pair.b->Simulated(); }

void DeliverEnter(Pair& pair) {
  pair.entered = Stands(pair);
  if (!pair.entered) return;
  // Set before the call: if A's handler ends the pair, A is already marked as told and B is not.
  pair.toldA = true;
  Tell(kEnter, pair.a->owner, pair.b->owner, pair.solid);
  if (pair.gone) return;
  pair.toldB = true;
  Tell(kEnter, pair.b->owner, pair.a->owner, pair.solid);
}

void DeliverStay(const Pair& pair) {
  if (!Stands(pair)) return;
  Tell(kStay, pair.a->owner, pair.b->owner, pair.solid);
  if (!pair.gone) Tell(kStay, pair.b->owner, pair.a->owner, pair.solid);
}
}  // namespace

namespace PhysicsModule {
// Ends are told before beginnings. Exits that the enter and stay handlers cause wait in the list
// for the next delivery.
void DeliverContacts() {
  DeliverExits();
  for (Pair* pair : Physics().entering) DeliverEnter(*pair);
  for (Pair* pair : Physics().staying) DeliverStay(*pair);
}

// Repeats because handlers may cause further exits, and one DeliverExits takes only those present
// when it starts.
void DeliverForcedExits() {
  while (!Physics().exits.empty()) DeliverExits();
}
}  // namespace PhysicsModule
