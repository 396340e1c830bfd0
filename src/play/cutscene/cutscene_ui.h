#pragma once
#include <string>

#include "engine/engine.h"

// The board that shows a cutscene's question and reports the answer.
class CutSceneUI : public Component {
 public:
  Ref<Object> m_board;
  Ref<TextView> m_textMessage, m_textOk, m_textCancel;
  Ref<Object> m_iconAds;
  Ref<ImageView> m_timeProgress;  // its parent is the whole bar
  Ref<Object> m_buttonCancel, m_buttonOk, m_messageBox;

  void OnBoardOk();
  void OnBoardCancel();

  void Created() override;

 private:
  void OnBoard(std::string message, std::string textOk, std::string textCancel, bool showAds, int timeWait, bool);
  void ApplyStyle();
  void Beckon(bool on);
  void Answer(bool isOk);
  Task ITimeLimit(float seconds);

  bool m_showAds = false;
  TaskSlot m_timeLimit;
  Tween m_beckoning;
};
