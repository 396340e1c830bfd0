#pragma once
// The hub of in-level cutscenes: the runner, the bars, the question board and the display meet here.
#include <string>
#include <vector>

#include "core/hub.h"

class CutSceneController {
 public:
  HUB_EVENT(transitionEvent, DoCutSceneTransition, bool /*isFull*/, float /*duration*/, bool /*finish*/)
  HUB_EVENT(nextActionEvent, NextCutSceneAction)
  HUB_EVENT(pauseEvent, PauseCutScene, bool /*pause*/)
  HUB_EVENT(activeGroupEvent, ActiveGroups, bool /*active*/, std::vector<std::string> /*groups*/)
  HUB_EVENT(boardEvent, ActiveBoard, std::string /*message*/, std::string /*textOk*/, std::string /*textCancel*/,
            bool /*showAds*/, int /*timeWait*/, bool /*hasToPause*/)
  HUB_EVENT(boardResultEvent, DoBoardResult, bool /*isOk*/)
  HUB_EVENT(beginFinishEvent, BeginFinish)
  static inline Event<> finishEvent;
  HUB_EVENT(updateSpeedEvent, UpdateCutsceneSpeed, float /*value*/)
  HUB_EVENT(activateFastForwardEvent, ActivateFastForward, bool /*toActive*/)
  HUB_EVENT(skipCutsceneEvent, SkipCutscene)

  static void Finish();  // the cutscene is over before anybody hears of it
};
