/*
 * Offers a skin through a popup instead of a video. Touching the bubble closes its wings, stores
 * the skin for the popup and opens it; the bubble destroys itself when the animation ends.
 */
#include "objects/offers/object_free_skin_ingame.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/is_hero.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(ObjectFreeSkinIngame, OfferBubble) { FIELDS(m_skin, m_spine); }

void ObjectFreeSkinIngame::Started() {
  // An unlocked skin needs no offer, so the bubble goes before the base sets it up.
  if (MainModel::IsSkinUnlock(std::to_string(m_skin))) return Destroy(object);
  OfferBubble::Started();
  GameExtension::SetSkin(m_spine, std::to_string(m_skin));
}

void ObjectFreeSkinIngame::AreaEntered(Collider* other) {
  if (!IsHero(other)) return;
  const std::string skin = std::to_string(m_skin);
  TrackingManager::Log("IMPRESSION_OBJECT_SKIN_INGAME", {{"skin", skin}});
  // Also switches the collider off through Take.
  CloseWings();
  GameController::ResumePlayer();
  // Stored before the popup opens, so that it is there to be read.
  MainModel::freeSkinIngame = skin;
  MainController::OpenPopup(PopupType::FreeSkinIngame, true);
}
