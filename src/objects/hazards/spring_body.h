#pragma once
#include "engine/engine.h"

// The body of all springs. Those of a kind share `busy`: after a launch none of them launches again until something
// has left one of them.
class SpringBody : public Component {
 public:
  float m_force = 4500;
  Sound m_audio;

  void OnTrigger(bool status) { m_collid = status; }

  void Created() override { m_busy.Listen(this, &SpringBody::OnTrigger); }
  void Leaving() override;

 protected:
  explicit SpringBody(Event<bool>& busy) : m_busy(busy) {}
  bool Busy() const { return m_collid; }
  void Launched();  // by this one
  void Left();
  virtual void ShowLaunch() = 0;

 private:
  Event<bool>& m_busy;
  bool m_collid = false;  // the kind is busy
  bool m_launched = false;
};
