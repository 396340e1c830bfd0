/*
 * A cloud that gives way under load, and springs that throw what enters them. The cloud checks its
 * contacts in each physics step, while the springs act on entry and remember by object id when
 * they last launched something.
 */
#include "modes/stick/objects/st_clouds_and_springs.h"

COMPONENT(STObjectCloud, VanishingCloud) { FIELDS(m_contactFilter); }
COMPONENT(STObjectSprings, SpringBody) { FIELDS(m_animator); }

namespace {
// A cosine: 0.98 allows a tilt of about 11 degrees.
constexpr float kLying = 0.98f;  // how straight down the surface met must face
constexpr float kRest = 0.5f;    // between two launches of the same thing
}  // namespace

void STObjectCloud::Created() {
  VanishingCloud::Created();
  m_rigidbody = Get<Body>();
}

void STObjectCloud::PhysicsStep() {
  if (Loaded()) Disturb();
}

bool STObjectCloud::Loaded() const {
  return std::ranges::any_of(m_rigidbody->Contacts(), [this](const Collision& contact) {
    return contact.body && m_contactFilter.layers.Has(contact.object->Layer()) && Dot(contact.normal, {0, -1}) > kLying;
  });
}

void STObjectSprings::AreaEntered(Collider* other) {
  auto* body = other->Get<Body>();
  if (Busy() || !body || body->Type() == BodyType::Static || Rests(other->object)) return;
  m_timer[other->object->id] = Time::Now();
  Launched();
  Send(other->object, "OnBounce", object->Up() * m_force);
}

bool STObjectSprings::Rests(const Object* go) const {
  auto last = m_timer.find(go->id);
  // Launched at 2.0, an object is ignored at 2.3 and thrown again from 2.5 on.
  return last != m_timer.end() && Time::Now() - last->second < kRest;
}

// Also when it was destroyed inside.
void STObjectSprings::AreaLeft(Collider* other) {
  // Things that were never launched, such as static ones, don't count as leaving.
  if (m_timer.contains(other->object->id)) Left();
}
