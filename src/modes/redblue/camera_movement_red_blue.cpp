/*
 * Retargets the camera whenever changePlayerEvent fires; FindHero returns null while there is no
 * red hero, and HeroFound passes the hero found to GameController as the one in control.
 */
#include "modes/redblue/camera_movement_red_blue.h"

#include "core/game_controller.h"
#include "modes/redblue/red_blue_hero.h"

COMPONENT(CameraMovementRedBlue, GameplayCamera) {}

void CameraMovementRedBlue::Created() {
  GameplayCamera::Created();
  GameController::changePlayerEvent.Listen(this, &CameraMovementRedBlue::OnChangePlayer);
}

Object* CameraMovementRedBlue::FindHero() {
  auto* hero = RedBlueHero::Find(PlayerType::Red);
  return hero ? hero->object : nullptr;
}

void CameraMovementRedBlue::HeroFound() { GameController::ChangePlayer(PlayerType::Red, m_player); }
