#pragma once
#include "engine/engine.h"

// A pressure button: on while the ball, a box or a walking monster is on it.
class ObjectSwitchPress : public Component {
 public:
  std::string m_key;
  Ref<FigureView> m_button;
  bool m_playerAcceptOnly = false;
  bool m_oneWayOnly = false;  // only from above
  Sound m_audio;

  void SetKey(std::string key) { m_key = std::move(key); }
  void ResetState();

  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  bool Counts(const Collider* other) const;
  void Forget(const Collider* presser);
  void Turn(bool on);

  bool m_on = false;
  std::vector<Ref<Collider>> m_colliders;  // that press it now
};
