/*
 * Moves a single hand to the button that belongs to a popup type and loops its tap there, or hides
 * it. Each event replaces the state before it, so one button at a time has the hand.
 */
#include "home/tutorial_hand.h"

#include "core/main_controller.h"
#include "core/popups/popup_type.h"

COMPONENT(TutorialHand, Component) {
  FIELDS(m_hand, m_buttonDailyChallengeMode, m_buttonModeSelection, m_buttonUniqueStore);
}

void TutorialHand::Created() { MainController::activeHandOnButtonEvent.Listen(this, &TutorialHand::OnHandActivate); }

void TutorialHand::OnHandActivate(PopupType target, bool show) {
  Object* button = target == PopupType::Treasure          ? m_buttonDailyChallengeMode  // its prize is a treasure skin
                   : target == PopupType::ModeSelection   ? m_buttonModeSelection
                   : target == PopupType::UniqueSkinStore ? m_buttonUniqueStore
                                                          : nullptr;
  // A button that is hidden, itself or through a parent, gets no hand.
  const bool visible = show && button && button->ActiveInHierarchy();
  m_hand->object->SetActive(visible);
  if (!visible) return;
  m_hand->object->SetParent(button, Keep::Local);
  m_hand->Get<Rect>()->SetAnchored({});
  m_hand->Loop("click1");
}
