/*
 * On the hero's first collision the button gives up being solid, plays its clip and raises its
 * key; the end of the clip destroys it.
 */
#include "objects/flow/switches/object_v_press.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"

COMPONENT(ObjectVPress, Component) { FIELDS(m_key, m_value, m_spine, m_collider, m_audio); }

void ObjectVPress::Started() {
  // The names in the clip's events are ignored: each event shakes the camera, so the animation
  // sets the moment.
  m_spine->clipEvent.Listen(this, [](std::string_view, std::string_view) { GameController::ShakeCamera(); });
}

void ObjectVPress::CollisionBegan(const Collision& collision) {
  if (m_on || !IsHero(collision.object)) return;
  m_on = true;
  // As a trigger it no longer holds the ball up while the clip plays.
  m_collider->SetTrigger(true);
  m_spine->Play("active", false).OnComplete([this] { Destroy(object); });
  SoundManager::PlaySound(object->id, m_audio);
  GameController::DoTrigger(m_key, m_value, object);
}
