/*
 * Raises the triggers of a death, in the order of deadKeys.
 */
#include "enemies/trigger_controller.h"

#include "core/game_controller.h"

COMPONENT(TriggerController, Component) {
  FIELDS(deadKeys);
  METHODS(TriggerDead);
}

void TriggerController::TriggerDead() {
  // Loops over a copy, so a trigger that changes deadKeys can't upset the loop.
  for (const std::string& key : std::vector(deadKeys)) GameController::DoTrigger(key, true, nullptr);
}
