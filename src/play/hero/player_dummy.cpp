/*
 * Puts skins on the figure, but only with m_syncSkin set: the current one a frame after the start,
 * and later ones as changeSkinEvent reports them.
 */
#include "play/hero/player_dummy.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"

COMPONENT(PlayerDummy, Component) { FIELDS(m_syncSkin, m_spine); }

void PlayerDummy::Created() { MainController::changeSkinEvent.Listen(this, &PlayerDummy::OnChangeSkin); }
void PlayerDummy::Started() { Run(IWearSkin()); }

Task PlayerDummy::IWearSkin() {
  co_await NextFrame();
  OnChangeSkin("", MainModel::currentSkin());
}

void PlayerDummy::OnChangeSkin(std::string oldSkin, std::string newSkin) {
  if (m_syncSkin) GameExtension::SetSkin(m_spine, newSkin);
}
