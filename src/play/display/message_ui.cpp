/*
 * Drops a text panel into view for each notice and draws it up again, on tweens in real time.
 */
#include "play/display/message_ui.h"

#include "core/main_controller.h"
#include "core/main_model.h"

COMPONENT(MessageUI, Component) { FIELDS(m_content); }

void MessageUI::Created() {
  m_restY = m_content->Get<Rect>()->Anchored().y;
  m_content->SetActive(false);
  MainController::noticeEvent.Listen(this, &MessageUI::OnNotice);
}

void MessageUI::OnNotice(std::string message) {
  m_content->Find("text")->Get<TextView>()->text = message;
  // A notice may come while another shows. Without this the old tweens would pull the new one up
  // and hide it early.
  KillTweens(m_content);
  m_content->Get<Rect>()->SetAnchoredY(m_restY);
  m_content->SetActive(true);
  bool belowBars = MainModel::currentSceneType == SceneType::Game && MainModel::inCutscene;
  float drop = belowBars ? 500 : 300;
  AnchoredYTo(m_content, m_restY - drop, 0.5f).RealTime().OnComplete([this] {
    AnchoredYTo(m_content, m_restY, 0.5f).RealTime().Delay(2).OnComplete([this] { m_content->SetActive(false); });
  });
}
