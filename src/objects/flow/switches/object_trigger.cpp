/*
 * Two ways to raise a key: a hero enters an area, or the last object of a list is reported
 * destroyed.
 */
#include "objects/flow/switches/object_trigger.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjectTrigger, Component) { FIELDS(m_key, m_value, m_persistent); }
COMPONENT(ObjectTriggerByChild, Component) { FIELDS(m_key, m_childs); }

void ObjectTrigger::AreaEntered(Collider* other) {
  if (m_stop || !IsHero(other)) return;
  // Set before the trigger goes out, so a second hero collider can't raise the key again
  // meanwhile.
  m_stop = true;
  GameController::DoTrigger(m_key, m_value, nullptr);
  if (!m_persistent) return Destroy(object);
  object->SetActive(false);
  // Cleared once hidden, so the area works again when it is shown.
  m_stop = false;
}

void ObjectTriggerByChild::Created() {
  GameController::objectDestroyedEvent.Listen(this, &ObjectTriggerByChild::OnObjectDestroyed);
}

void ObjectTriggerByChild::OnObjectDestroyed(Object* taken) {
  bool listed = std::erase(m_childs, taken) > 0;
  // Without the check for listed, each later destruction of some other object would find the list
  // empty and raise the key again.
  if (listed && m_childs.empty() && !m_key.empty()) GameController::DoTrigger(m_key, true, nullptr);
}
