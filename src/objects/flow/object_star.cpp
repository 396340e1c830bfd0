/*
 * Gives one point at the hero's first touch and leaves a rising label behind. DoTrigger is
 * registered as well; called alone, it shows the label and removes the star without the point.
 */
#include "objects/flow/object_star.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "objects/flow/rising_label.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectStar, Component) {
  FIELDS(m_text, m_audio);
  METHODS(DoTrigger);
}

void ObjectStar::AreaEntered(Collider* other) {
  if (m_stop || !IsHero(other)) return;
  auto* ball = other->Get<PlayerMovement>();
  if (!ball) return;
  SoundManager::PlaySound(object->id, m_audio);
  m_stop = true;
  DoTrigger();
  GameController::UpdatePoint(1, object->Position(), ball->faceDirection(), 0.25f);
}

void ObjectStar::DoTrigger() {
  Object* parent = object->Parent();
  // The label hangs above the star in the tree, one level higher if the parent has no sorting
  // group, so it outlives the star.
  if (parent && !parent->Get<SortingGroup>() && parent->Parent()) parent = parent->Parent();
  RaiseLabel(m_text, "500", parent, object->Position().y + 0.5f);
  Destroy(object);
}
