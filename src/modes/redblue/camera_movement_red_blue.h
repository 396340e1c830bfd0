#pragma once
#include "core/types.h"
#include "play/camera/gameplay_camera.h"

// Follows the hero in control, and hands control to the red one at the start.
class CameraMovementRedBlue : public GameplayCamera {
 public:
  void Created() override;

 protected:
  Object* FindHero() override;
  void HeroFound() override;

 private:
  void OnChangePlayer(PlayerType targetPlayer, Object* playerObject) { m_player = playerObject; }
};
