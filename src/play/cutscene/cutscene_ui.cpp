#include "play/cutscene/cutscene_ui.h"

#include "core/config/config_loader.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "play/cutscene/cut_scene_controller.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(CutSceneUI, Component) {
  FIELDS(m_board, m_textMessage, m_textOk, m_textCancel, m_iconAds, m_timeProgress, m_buttonCancel, m_buttonOk,
         m_messageBox);
  METHODS(OnBoardOk, OnBoardCancel);
}

void CutSceneUI::Created() {
  m_board->SetActive(false);
  CutSceneController::boardEvent.Listen(this, &CutSceneUI::OnBoard);
}

void CutSceneUI::OnBoard(std::string message, std::string textOk, std::string textCancel, bool showAds, int timeWait,
                         bool) {
  m_timeLimit.Stop();
  m_showAds = showAds;
  m_board->SetActive(true);
  m_timeProgress->object->Parent()->SetActive(timeWait > 0);
  m_iconAds->SetActive(showAds);
  m_messageBox->SetActive(!message.empty());
  m_buttonCancel->SetActive(!textCancel.empty());
  m_textMessage->rich = message;
  m_textOk->rich = textOk;
  m_textCancel->rich = textCancel;
  ApplyStyle();
  Beckon(showAds);
  if (timeWait > 0) m_timeLimit.Run(this, ITimeLimit(static_cast<float>(timeWait)));
}

void CutSceneUI::ApplyStyle() {
  const auto& styles = ConfigLoader::instance->buttonStyleConfig.styles;
  if (styles.empty()) return;
  int index = RemoteConfig::buttonCutsceneStyle;
  if (index < 0 || index >= std::ssize(styles)) index = 0;
  m_buttonOk->Find("bg")->Get<ImageView>()->image = Load<Texture>(styles[index].buttonOkSprite);
  m_timeProgress->image = Load<Texture>(styles[index].processSprite);
  if (index > 0) m_timeProgress->color = styles[index].color;
}

void CutSceneUI::Beckon(bool on) {
  Object* face = m_buttonOk->Find("bg");
  m_beckoning.Kill();
  face->SetLocalScale(1);
  if (on) m_beckoning = ScaleTo(face, 1.06f, 0.45f).Loops(kEndless, Loop::Yoyo);
}

Task CutSceneUI::ITimeLimit(float seconds) {
  for (float left = seconds; left > 0; left -= Time::Delta()) {
    m_timeProgress->fill = left / seconds;
    co_await NextFrame();
  }
  m_board->SetActive(false);
  co_await Seconds(1);
  Answer(false);
}

void CutSceneUI::OnBoardOk() {
  PlayClick(*this);
  if (!m_showAds) return Answer(true);
  AdsManager::api->ShowVideoReward("WATCH_AD_CUTSCENE_BUTTON_ADS", [self = Ref(this)] {
    if (!self) return;
    self->Answer(true);
    TrackingManager::WatchAdsDoCutScene(std::to_string(ConfigLoader::instance->fakeMapLevel()));
  });
}

void CutSceneUI::OnBoardCancel() {
  PlayClick(*this);
  Answer(false);
}

void CutSceneUI::Answer(bool isOk) {
  m_timeLimit.Stop();
  m_board->SetActive(false);
  CutSceneController::DoBoardResult(isOk);
}
