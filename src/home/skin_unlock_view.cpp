/*
 * Fades a panel with the new skin in and out and controls when it may be closed. The equip button
 * works once the fade-in is complete; a tap anywhere also needs the delay in IEnableClickAnywhere
 * to have passed. Close locks both at once, so further taps during the fade-out do nothing.
 */
#include "home/skin_unlock_view.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/popups/popup_button_sound.h"

COMPONENT(SkinUnlockView, Component) {
  FIELDS(m_fadeInDuration, m_fadeOutDuration, m_clickAnywhereDelayDuration, m_clickAnywhereFadeInDuration, m_panel,
         m_canvasGroup, m_skinUnlockSpine, m_clickAnywhereText);
  METHODS(OnClickEquipNow, OnClickAnywhere);
}

void SkinUnlockView::Created() { MainController::unlockSkinHomeEvent.Listen(this, &SkinUnlockView::OnUnlockSkinHome); }

void SkinUnlockView::OnUnlockSkinHome(const std::string& skin) {
  m_interactable = m_clickAnywhereEnabled = false;
  m_displayedSkin = skin;
  m_panel->SetActive(true);
  GameExtension::SetSkin(m_skinUnlockSpine, skin);
  m_canvasGroup->alpha = 0;
  Fade(1, m_fadeInDuration, [this] { m_interactable = true; });
  KillTweens(m_clickAnywhereText.Get());
  m_clickAnywhereText->color.a = 0;
  // The delay of an earlier showing may still be running and would allow the tap too early for
  // this skin.
  StopTasks();
  Run(IEnableClickAnywhere());
}

Task SkinUnlockView::IEnableClickAnywhere() {
  co_await Seconds(m_clickAnywhereDelayDuration);
  m_clickAnywhereEnabled = true;
  FadeTo(m_clickAnywhereText, 1, m_clickAnywhereFadeInDuration);
}

void SkinUnlockView::Fade(float alpha, float seconds, std::function<void()> faded) {
  // A fade-out still under way would work against a new fade-in.
  KillTweens(m_canvasGroup.Get());
  FadeTo(m_canvasGroup, alpha, seconds).OnComplete(std::move(faded));
}

void SkinUnlockView::OnClickEquipNow() {
  if (!m_interactable) return;
  PlayClick(*this);
  MainController::SelectSkin(m_displayedSkin);
  Close();
}

void SkinUnlockView::OnClickAnywhere() {
  if (m_interactable && m_clickAnywhereEnabled) Close();
}

void SkinUnlockView::Close() {
  m_interactable = m_clickAnywhereEnabled = false;
  StopTasks();
  Fade(0, m_fadeOutDuration, [this] { m_panel->SetActive(false); });
}
