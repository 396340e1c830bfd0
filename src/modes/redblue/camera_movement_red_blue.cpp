#include "modes/redblue/camera_movement_red_blue.h"

#include "core/game_controller.h"
#include "modes/redblue/player_view_red_blue.h"

COMPONENT(CameraMovementRedBlue, GameplayCamera) {}

void CameraMovementRedBlue::Created() {
  GameplayCamera::Created();
  GameController::changePlayerEvent.Listen(this, &CameraMovementRedBlue::OnChangePlayer);
}

Object* CameraMovementRedBlue::FindHero() {
  for (auto* hero : FindAll<PlayerViewRedBlue>())
    if (hero->playerType == PlayerType::Red) return hero->object;
  return nullptr;
}

void CameraMovementRedBlue::HeroFound() { GameController::ChangePlayer(PlayerType::Red, m_player); }
