/*
 * Recomputes page opacity and both arrows late in the frame from where the scroll view stands, so
 * the click handlers only have to ask it to turn the page.
 */
#include "home/maps/page_turner.h"

#include "core/popups/popup_button_sound.h"

COMPONENT(PageTurner, Component) {
  FIELDS(m_leftButton, m_rightButton);
  METHODS(NextOnclick, PreviousOnclick);
}

void PageTurner::LateFrame() {
  auto* scroll = Get<ScrollView>();
  const auto pages = scroll->content->Children();
  for (Object* page : pages) Fade(page);
  m_leftButton->SetActive(scroll->SwitchedOn() && scroll->Page() > 0);
  m_rightButton->SetActive(scroll->SwitchedOn() && scroll->Page() + 1 < std::ssize(pages));
}

void PageTurner::Fade(Object* page) const {
  const float pagesAway = std::abs(object->ToLocal(page->Position()).x) / page->Get<Rect>()->ActualSize().x;
  auto* group = page->Get<CanvasGroup>();
  // Opaque up to a quarter of a page away, half faded at 0.5, where taps stop too, and gone from
  // 0.75 on: 1.5 - 2 * 0.75 = 0.
  group->alpha = Clamp01(1.5f - 2 * pagesAway);
  group->takesTaps = pagesAway < 0.5f;
  for (Object* child : page->Children()) child->SetActive(group->alpha > 0);
}

void PageTurner::NextOnclick() {
  PlayClick(*this);
  Get<ScrollView>()->NextPage();
}

void PageTurner::PreviousOnclick() {
  PlayClick(*this);
  Get<ScrollView>()->PreviousPage();
}
