/*
 * Keeps a list of the colliders that press the button, and raises the key with true for the first
 * and with false after the last. Entries and exits pass the same test in Counts. Turn keeps the
 * state, the clip and the trigger in step.
 */
#include "objects/flow/switches/object_switch_press.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"

COMPONENT(ObjectSwitchPress, Component) {
  FIELDS(m_key, m_button, m_playerAcceptOnly, m_oneWayOnly, m_audio);
  METHODS(SetKey, ResetState);
}

bool ObjectSwitchPress::Counts(const Collider* other) const {
  const Object& presser = *other->object;
  // Compares the positions of the two objects; a presser at exactly the same height still counts.
  if (m_oneWayOnly && presser.Position().y < object->Position().y) return false;
  return IsHero(other) ||
         (!m_playerAcceptOnly && (presser.tag == "object-box" || presser.tag == "monster-move-ground"));
}

void ObjectSwitchPress::AreaEntered(Collider* other) {
  if (!Counts(other)) return;
  // Taken out before it is added, so a collider that enters twice is listed once.
  Forget(other);
  m_colliders.push_back(other);
  if (m_on) return;
  SoundManager::PlaySound3D(object->id, m_audio, 5, false, object->Position());
  Turn(true);
}

void ObjectSwitchPress::AreaLeft(Collider* other) {
  if (!Counts(other)) return;
  Forget(other);
  // With the ball and a box on it, the ball's exit leaves one entry and the button stays down; the
  // box's exit releases it.
  if (m_on && m_colliders.empty()) Turn(false);
}

void ObjectSwitchPress::Forget(const Collider* presser) {
  // Drops references that have become empty too, since a presser that vanished would otherwise
  // hold the button down.
  std::erase_if(m_colliders, [&](const Ref<Collider>& each) { return !each || each.Get() == presser; });
}

void ObjectSwitchPress::Turn(bool on) {
  m_on = on;
  if (m_button) m_button->Play(on ? "down" : "up", false);
  GameController::DoTrigger(m_key, on, object);
}

void ObjectSwitchPress::ResetState() {
  // Forgets the pressers silently: no clip plays and no trigger with false goes out.
  m_on = false;
  m_colliders.clear();
}
