/*
 * Dresses a figure in the skin that MainModel::specialSkinTreasure names, then offers the continue
 * button after two seconds. Both ways out go through Close.
 */
#include "meta/store/popup_claim_skin.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"

COMPONENT(PopupClaimSkin, Component) {
  FIELDS(m_skin, m_buttonContinue, m_eff, m_bg);
  METHODS(ContinueOnClick);
}

Task PopupClaimSkin::IShow() {
  if (auto* world = ConfigLoader::instance->currentWorld()) m_bg->image = Load<Texture>(world->background);
  const std::string skin = std::to_string(MainModel::specialSkinTreasure);
  // A skin that the figure lacks ends the panel early, but closedEvent still fires, so the
  // listener can go on.
  if (!m_skin->HasSkin(skin)) {
    Close();
    co_return;
  }
  GameExtension::SetSkin(m_skin, skin);
  m_eff->SetActive(true);
  co_await Seconds(2);
  m_buttonContinue->SetActive(true);
}

void PopupClaimSkin::ContinueOnClick() {
  PlayClick(*this);
  Close();
}

void PopupClaimSkin::Close() {
  closedEvent();
  Destroy(object);
}
