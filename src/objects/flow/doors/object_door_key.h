#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// A lock across the way. It calls for its key when the ball touches it, and opens for whatever raises that key.
class ObjectDoorKey : public Component {
 public:
  std::string m_key;
  Ref<Object> m_top, m_bot;  // its halves
  Ref<BoxCollider> m_topCollider, m_botCollider;
  Sound m_audioOpen;

  void Started() override;
  void AreaEntered(Collider* other) override;

 private:
  void OnOpen(std::string key, bool state, Object* triggerSource);

  bool m_stop = false;     // opened
  bool m_trigger = false;  // has called for its key
  HeldSound m_sound;
};
