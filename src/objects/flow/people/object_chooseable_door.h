#pragma once
#include "objects/flow/people/object_chooseable.h"

// One of several doors: the ball jumps into the chosen one and is taken on from there, the others close.
// They don't open again after a death: a checkpoint belongs where the ball arrives.
class ObjectChooseableDoor : public ObjectChooseable {
 public:
  Ref<Object> m_teleport;   // on once the ball is inside
  Ref<Object> m_finishPos;  // where the ball jumps to
  bool m_group = true;      // closes when another door is chosen

  void OnPlayerMakeChoice(ObjectChooseable* chosen) override;

  void Created() override;
  void Enabled() override;

 private:
  void Open();
  void Close();
  Task IPlayerJumpIn();

  Ref<FigureView> spine;
};
