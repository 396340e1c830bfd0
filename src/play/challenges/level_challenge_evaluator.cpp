/*
 * Writes the challenge's number into its description, has it displayed through the hub, and later
 * reports success.
 */
#include "play/challenges/level_challenge_evaluator.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"

COMPONENT(LevelChallengeEvaluator, Component) { FIELDS(levelChallengeType); }

void LevelChallengeEvaluator::UpdateCondition(int value) {
  constexpr std::string_view kPlace = "{0}";
  condition = value;
  description = ConfigLoader::instance->GetDescription(levelChallengeType);
  std::string number = std::to_string(condition);
  // The search goes on behind the number just put in, so each place is filled once: "{0} of {0}"
  // with 20 becomes "20 of 20".
  for (auto at = description.find(kPlace); at != std::string::npos; at = description.find(kPlace, at + number.size()))
    description.replace(at, kPlace.size(), number);
  // The text goes out first, so the banner has it before it slides in.
  GameController::UpdateChallengeDescription(description);
  GameController::DisplayChallenge();
}

void LevelChallengeEvaluator::CompleteIf(bool met) {
  if (!met) return;
  // Set before the event, so that handlers made by Watch are already shut while the listeners run.
  completed = true;
  GameController::CompleteChallenge();
}
