#include "objects/movers/platforms/object_island.h"

#include "objects/movers/platforms/path_platform.h"

COMPONENT(ObjectIsland, Component) { FIELDS(m_point, m_line); }

// Beside the platform, so that they stay where they are while it moves.
void ObjectIsland::Started() {
  Object* line = m_line->object;
  line->SetParent(object->Parent(), Keep::Local);
  line->SetActive(true);
  m_line->points.clear();
  for (const Vec3& node : Get<PathPlatform>()->worldNode()) {
    m_line->points.push_back(line->ToLocal(node));
    if (m_point) Instantiate(m_point.Shared(), node, object->Parent());
  }
}
