#pragma once
#include "core/types.h"
#include "objects/flow/doors/door_show.h"

// A barrier that lets the hero of its colour pass. The other one waits until its key opens it, for good.
class ObjectLaserDoor : public Component {
 public:
  std::string m_key;
  PlayerType m_playerType = PlayerType::Red;
  Ref<Object> m_laser;  // with the beam's sprite
  Ref<BoxCollider> m_boxCollider;
  Sound m_audioFadeOut;
  float m_horizontalSize = 3;   // the length of the beam
  Ref<Object> m_top, m_bottom;  // its ends
  bool m_activeCamera = false;  // shows the door when it changes for the first time
  float m_showTime = 2;         // for so long
  Ref<Object> m_virtualCamera;  // frames the door while it is active
  float m_openTime = 1.5f;      // of its fading
  Ease m_openEase = Ease::OutQuad;
  bool m_isOpen = false;

  void UpdateSize();  // lays the parts out by the beam's length

  void Started() override;
  void Leaving() override { m_show.End(); }

 private:
  void OnTrigger(std::string key, bool state, Object* triggerSource);
  void OpenDoor();
  void CloseDoor();
  void UpdateCollision();

  bool m_opened = false;  // by its key
  bool m_first = false;   // has been shown
  DoorShow m_show;
};
