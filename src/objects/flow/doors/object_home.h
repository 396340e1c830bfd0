#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// The body of all goal doors: opens when its hero comes near and closes behind it.
class GoalDoor : public Component {
 public:
  Ref<Object> m_finishPoint, m_startFinishPont;  // the hero's way into the door
  Ref<FigureView> m_spine;
  Sound m_audioOpen, m_audioWheel;  // the second as long as the door stands open

  virtual bool IsFor(const Collider* other) const = 0;
  void EnterArea();
  void ExitArea();
  void Open();
  void Close();
  Vec3 finishPoint() const { return (m_finishPoint ? m_finishPoint.Get() : object)->Position(); }

 protected:
  static bool HeroLives();
  void Finish();  // the level, here

  bool m_stop = false;  // the level has ended
  HeldSound m_soundWheel;

 private:
  void OnOpenComplete();
};

class ObjectHome : public GoalDoor {  // ends the level when the ball goes in
 public:
  bool IsFor(const Collider* other) const override;
  void ChallengeEnd();  // for the level's data
  void AreaEntered(Collider* other) override;
};

// The area around a goal door in which it stands open.
class ObjectHomeChild : public Component {
 public:
  Ref<GoalDoor> m_home;

  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;
};
