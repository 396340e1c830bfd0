#pragma once
#include <string>
#include <vector>

#include "engine/engine.h"

// Asks the player a question in the middle of a cutscene and turns the answer into the way it goes on.
class CutSceneBoardTrigger : public Component {
 public:
  enum class ActionType { Continue, ActiveGroup, Stop };

  std::string mesage, textOk = "OK", textCancel = "CANCEL";  // without a text: no such box or button
  ActionType m_okAction = ActionType::Continue, m_cancelAction = ActionType::Stop;
  bool m_showAds = false;    // OK costs a video
  int m_timeWaiting = -1;    // seconds; 0 or less: no limit
  bool m_hasToPause = true;  // else the cutscene goes on behind the question
  std::vector<std::string> okGroups, cancelGroup;

  // --- Called by the timeline ---
  void OnTrigger();
  void OnFastEnd();  // where a stretch ends that OK makes play fast

  void Created() override;
  void Started() override;

 private:
  void OnBoardResult(bool isOk);
  void SwitchGroups(bool isOk);
  Task IHideGroups();

  bool m_trigger = false;  // its own question is open
  bool m_result = false;
};
