#pragma once
#include "engine/engine.h"

// The body of all clouds that give way under a load: they shake for a while, vanish and come back.
class VanishingCloud : public Component {
 public:
  float m_timeShow = 5, m_timeHide = 2;  // seconds it shakes, and stays away
  Sound m_audioIn, m_audioOut;
  bool m_invisible = false;  // works all the same

  void Created() override;
  void Enabled() override;

 protected:
  virtual bool Loaded() const = 0;  // something is on it
  void Disturb();                   // begins, unless it is at it already

 private:
  Task IVanish();
  void PlaySound(const Sound& sound);

  Ref<BoxCollider> m_collider;  // what one stands on
  Ref<FigureView> m_animation;
  TaskHandle m_vanishing;
};
