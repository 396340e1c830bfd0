#include "enemies/object_boss.h"

#include "core/game_controller.h"

COMPONENT(ObjectBoss, ObjectBase) {}

void ObjectBoss::Created() {
  ObjectBase::Created();
  *GameController::bossStars = 3;
}
