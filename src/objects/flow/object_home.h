#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// The goal door: opens when the ball comes near, closes behind it, and ends the level when the ball goes in.
class ObjectHome : public Component {
 public:
  Ref<Object> m_finishPoint, m_startFinishPont;  // the ball's way into the door
  Ref<FigureView> m_spine;
  Sound m_audioOpen, m_audioWheel;  // the second as long as the door stands open

  void EnterArea();
  void ExitArea();
  void Open();
  void Close();
  void ChallengeEnd();  // for the level's data

  void AreaEntered(Collider* other) override;

 private:
  void OnOpenComplete();

  bool m_stop = false;  // the level has ended here
  HeldSound m_soundWheel;
};

// The area around a goal door in which it stands open.
class ObjectHomeChild : public Component {
 public:
  Ref<ObjectHome> m_home;

  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;
};
