/*
 * Registers the classic hero's star with its label, sound and DoTrigger.
 */
#include "objects/pickups/object_star.h"

COMPONENT(ObjectStar, Component) {
  FIELDS(m_text, m_audio);
  METHODS(DoTrigger);
}
