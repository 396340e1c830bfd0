#pragma once
// What the scene tells physics, and what physics asks of the scene. Game code doesn't need this.
#include "engine/base/math.h"

class Component;
class Object;

// Called by the scene, only for objects marked with SceneLink::MarkPhysical. They do little more than keep a note.
namespace PhysicsLink {
void Moved(Object* object);         // its world position, rotation or scale was written, on itself or on an ancestor
void Reparented(Object* object);    // it or an ancestor got another parent
void LayerChanged(Object* object);  // its own layer
void Doomed(Component* component);  // inside the destroy call, for each component of the object
}  // namespace PhysicsLink

// Offered by the scene.
namespace SceneLink {
void MarkPhysical(Object* object);  // it carries a body or collider: physics wants the calls above
// Writes a world pose that comes from the solver: same as SetPosition and SetRotation, but without Moved, neither
// for the object nor for what is below it.
void PlaceFromPhysics(Object* object, Vec2 position, float degrees);
}  // namespace SceneLink
