#pragma once
// What the scene tells physics, and what physics asks of the scene. Game code doesn't need this.
#include <vector>

#include "engine/scene/component.h"

// Base of bodies and colliders. The scene calls these at once, on inactive objects too; they do little more than
// keep a note.
class PhysicsPart : public Component {
 public:
  // Game code changed the object's world position, rotation or scale, there or above. Told once: keep the note until
  // you read the object's place, for only then the next write is told.
  virtual void PlaceWritten() {}
  virtual void ParentWritten() {}  // the object or one above it has another parent
  virtual void LayerWritten() {}   // the object's own layer
  virtual void SwitchWritten() {}  // SwitchOn on this component
  virtual void DestroyCalled() {}  // inside the destroy call: this component or its object goes
};

// Offered by the scene.
namespace SceneLink {
const std::vector<PhysicsPart*>& PhysicsParts(const Object* object);  // in the order of its components
// Writes a world pose that comes from the solver: like SetPosition and SetRotation, but nobody hears PlaceWritten.
void PlaceFromPhysics(Object* object, Vec2 position, float degrees);
// Until the next solve the object is drawn on its way from there to where it is now.
void CameFrom(Object* object, Vec2 position, float degrees);
void BeginWays();  // of a new solve
}  // namespace SceneLink
