/*
 * Offers an object as the current choice while the hero is in its box. MainModel::currentChoice
 * holds the offer, and Take lets the chosen object accept it once.
 */
#include "objects/flow/people/object_chooseable.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/main_model.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectChooseable, Component) { FIELDS(icon); }

void ObjectChooseable::Created() {
  activeRange = Get<BoxCollider>();
  GameController::makeChoiceEvent.Listen(this, &ObjectChooseable::OnPlayerMakeChoice);
}

void ObjectChooseable::AreaEntered(Collider* other) {
  if (choosen || !IsHero(other)) return;
  PlayerIn();
  player = other->Get<PlayerMovement>();
}

void ObjectChooseable::AreaLeft(Collider* other) {
  // Once chosen, player stays set, so a derived type can go on moving the ball.
  if (choosen || !IsHero(other)) return;
  PlayerOut();
  player = nullptr;
}

void ObjectChooseable::PlayerIn() {
  if (choosen) return;
  GameController::ActivateChoosing(true, this);
  MainModel::currentChoice = this;
}

void ObjectChooseable::PlayerOut() {
  // Boxes may overlap: after entering A, then B, leaving A must not take away B's button.
  if (choosen || MainModel::currentChoice != this) return;
  GameController::ActivateChoosing(false, this);
  MainModel::currentChoice = nullptr;
}

bool ObjectChooseable::Take(const ObjectChooseable* chosen) {
  if (chosen != this || choosen) return false;
  choosen = true;
  // Cleared here because PlayerOut does nothing once choosen is set.
  MainModel::currentChoice = nullptr;
  return true;
}
