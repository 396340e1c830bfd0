#include "play/display/message_ui.h"

#include "core/main_controller.h"
#include "core/main_model.h"

COMPONENT(MessageUI, Component) { FIELDS(m_content); }

void MessageUI::Created() {
  m_startPos = m_content->LocalPosition();
  m_content->SetActive(false);
  MainController::noticeEvent.Listen(this, &MessageUI::OnNotice);
}

void MessageUI::OnNotice(std::string message) {
  m_content->Find("text")->Get<TextView>()->text = message;
  KillTweens(m_content);
  m_content->SetLocalPosition(m_startPos);
  m_content->SetActive(true);
  bool belowBars = MainModel::currentSceneType == SceneType::Game && MainModel::inCutscene;
  float drop = belowBars ? 500 : 300;
  LocalMoveYTo(m_content, m_startPos.y - drop, 0.5f).RealTime().OnComplete([this] {
    LocalMoveYTo(m_content, m_startPos.y, 0.5f).RealTime().Delay(2).OnComplete([this] { m_content->SetActive(false); });
  });
}
