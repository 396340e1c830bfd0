/*
 * Reports a monster's death to GameController, shakes the camera if the hero dealt the deadly
 * blow, and switches the body's physics together with startBehaviour.
 */
#include "modes/stick/enemies/st_object_monster.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(STObjectMonster, STObjectInteractive) {
  FIELDS(startBehaviour);
  METHODS(PlayerInRange, PlayerOutRange, StartBehaviour, PauseBehaviour);
}

void STObjectMonster::OnHit(Blow attackerInfor) {
  if (IsDead()) return;
  STObjectInteractive::OnHit(attackerInfor);
  // Since dead monsters return above, this is true only for the blow that killed.
  if (IsDead() && IsHero(attackerInfor->attackerTransform.Get())) GameController::ShakeCamera();
}

void STObjectMonster::Dead() {
  STObjectInteractive::Dead();
  GameController::MonsterDead(object);
}

void STObjectMonster::StartBehaviour() {
  if (auto* body = Get<Body>()) body->SetSimulated(true);
  startBehaviour = true;
}

void STObjectMonster::PauseBehaviour() {
  if (auto* body = Get<Body>()) body->SetSimulated(false);
  startBehaviour = false;
  if (spine) spine->Play("idle", true);
}
