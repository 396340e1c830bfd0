#pragma once
#include "engine/engine.h"

// A placed coin. The ball's magnet pulls it in.
class ObjectCoin : public Component {
 public:
  Sound m_audioCollect;

  void DoTrigger();

  void Created() override;
  void Enabled() override { m_stop = false; }
  void Frame() override;
  void AreaEntered(Collider* other) override;

 private:
  void OnActive(bool active) { object->SetActive(active); }
  void Follow(Object* magnet);

  bool m_stop = true;    // collected, or not yet in play
  Ref<Object> m_target;  // the magnet that caught it first
};
