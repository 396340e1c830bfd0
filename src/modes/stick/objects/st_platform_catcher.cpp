/*
 * Finds the movable bodies on top of a platform, for the base class to carry. The contacts are
 * filtered by layer and slope, and riders that belong to another catcher are then dropped.
 */
#include "modes/stick/objects/st_platform_catcher.h"

COMPONENT(STPlatformCatcher, RiderCatcher) { FIELDS(m_contactFilter); }

namespace {
// A cosine: slopes up to about 25 degrees count.
constexpr float kUpright = 0.9f;
}

std::vector<Body*> BodiesOnTop(const Body& ground, const ContactFilter& filter, float upright) {
  std::vector<Body*> found;
  for (const Collision& contact : ground.Contacts()) {
    Body* other = contact.body;
    if (!other || other->Type() == BodyType::Static || !filter.layers.Has(contact.object->Layer())) continue;
    // A body with several such contacts is listed once for each.
    if (Dot(contact.normal, {0, -1}) > upright) found.push_back(other);
  }
  return found;
}

void STPlatformCatcher::Created() {
  m_rigidbody = Get<Body>();
  if (!m_rootTransform) m_rootTransform = object;
}

std::vector<Body*> STPlatformCatcher::Standing() const {
  if (!m_rigidbody) return {};
  auto riders = BodiesOnTop(*m_rigidbody, m_contactFilter, kUpright);
  std::erase_if(riders, [this](const Body* rider) {
    // A body under another catcher is left to that one, or both would carry it.
    auto* carrier = rider->object->GetInParents<STPlatformCatcher>();
    return carrier && carrier != this;
  });
  return riders;
}
