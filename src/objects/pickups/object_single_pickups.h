#pragma once
#include "engine/engine.h"

// Small pickups that other objects throw out. A trigger on a child tells them of the ball.

class ObjectSingleCoinPhysics : public Component {
 public:
  Ref<FigureView> m_effect;  // a burst; its parent is what is shown
  Ref<WorldText> m_text;
  Sound m_audioCollect;

  void OnTrigger(Collider* other);

  void Started() override { m_stop = false; }

 private:
  void ShowBurst();
  bool m_stop = true;
};

class ObjectSingleHeartPhysics : public Component {
 public:
  Sound m_audioCollect;

  void OnTrigger(Collider* other);

 private:
  bool m_stop = false;
};
