#pragma once
// Two black bars that close and open the screen: for scene switches, teleports and cutscenes.
#include <functional>
#include <string>

#include "engine/engine.h"

class MaskVController;

class SceneTransition : public Component {
 public:
  Ref<Object> m_blockInput;  // swallows all touches while a transition runs, and while a scene loads behind it
  Ref<Rect> m_top, m_bot;
  Ref<MaskVController> m_maskV;  // the other look of scene switches
  Ref<Object> m_fastForward;     // the control that skips a cutscene

  void Created() override;
  void Started() override;
  void OnTransition(bool isOpen, std::function<void()> action);
  void OnTeleport(Vec3 destination);
  void OnStartSkipCutscene();
  void OnRestartLevel();
  void OnCutSceneTransition(bool isFull, float duration, bool finish);
  void OnCutSceneFinish();
  void OnActivateFastForwardCutscene(bool toActive);

  void MaskVCloseComplete() { MaskVComplete(true); }
  void MaskVOpenComplete() { MaskVComplete(false); }

 private:
  struct Move {
    float height, time, delay = 0;
    bool softBottom = false;  // the bottom bar eases out
    bool inPause = false;     // it goes on while time stands still
  };
  Tween MoveBars(const Move& move);  // gives the bottom bar's tween
  void SetBars(float height);
  void StopBars();
  void FreeInput() { m_blockInput->SetActive(m_sceneHidden); }
  bool TakeBars();       // for something else than a scene switch
  float Closed() const;  // each bar covers half of the canvas
  void Complete(bool closed);
  void MaskVComplete(bool closed) {
    if (m_switching) Complete(closed);
  }
  void NextStep(bool closed);
  Task IShowLoading();
  Task IDelayCall(float delayTime, std::function<void()> action);

  bool m_isClose = true;
  bool m_switching = false;   // between scenes
  bool m_sceneHidden = true;  // from the closing of one scene until the next one has opened
  bool m_leaving = false;     // a closing was asked for, and what it leads to hasn't begun
  std::function<void()> m_action;
  Tween m_teleport, m_sceneStep;  // the movements that a teleport and a cutscene wait for
};
