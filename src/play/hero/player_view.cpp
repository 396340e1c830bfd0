/*
 * Connects the look of the single ball to the game's events once HeroView has started, and names
 * the player's current skin as the first one.
 */
#include "play/hero/player_view.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "play/hero/player_movement.h"

COMPONENT(PlayerView, HeroView) {}

void PlayerView::Started() {
  HeroView::Started();
  PlayerMovement::jumpEvent.Listen(this, &PlayerView::Jump);
  // The lambda drops hasAds, which OnEatZazErorObject isn't given.
  GameController::eatZazErorObjectEvent.Listen(
      this, [this](float duration, const std::string& key, const std::string& secondKey, bool hasAds) {
        OnEatZazErorObject(duration, key, secondKey);
      });
}

std::string PlayerView::StartSkin() const { return MainModel::currentSkin(); }
