#pragma once
#include "core/sound_manager.h"
#include "objects/flow/doors/door_show.h"

enum class MaskInteraction { None, VisibleInsideMask };

// A sliding door. Each signal of its key opens or closes it, whatever the signal's state.
class ObjectDoor : public Component {
 public:
  std::string m_key;
  float m_time = 1;             // of one movement
  float m_distance = 4;         // how far the sliding part rises
  bool m_activeCamera = false;  // shows the door when it moves for the first time
  MaskInteraction m_maskInteraction = MaskInteraction::VisibleInsideMask;
  Ref<Object> m_door;  // the sliding part
  Ref<BoxCollider> m_collider;
  Ref<Sprite> m_sprite;
  Ref<Object> m_virtualCamera;  // frames the door while it is active
  bool m_openFirst = false;
  Sound m_audioOpen;  // as long as it moves

  void Created() override;
  void Leaving() override { m_show.End(); }

 private:
  void OnTrigger(std::string key, bool state, Object* triggerSource);
  void Open();
  void Close();
  Tween Slide(float height);
  Task IOpen();

  bool m_state = false;  // open
  bool m_first = false;  // has been shown
  TaskSlot m_opening;
  DoorShow m_show;
  HeldSound m_sound;
};
