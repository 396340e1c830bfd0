#pragma once
#include "enemies/monster_wave.h"
#include "modes/stick/enemies/st_object_monster.h"
#include "objects/flow/doors/door_show.h"
#include "play/camera/cinemachine_blend_controller.h"

class STObjectTriggerMonster : public MonsterWave<STObjectMonster> {
  Vec3 PortalPlace(const STObjectMonster& monster) const override { return monster.CenterPosition(); }
};

// Shows a place of the level once while the player waits: at its key, or without one when the fighter comes by.
class STObjectTriggerVirtualCamera : public Component {
 public:
  std::string m_key;
  float m_blendTime = 3, m_showTime = 3;  // seconds to get there, and to stay
  Ref<CinemachineBlendController> m_blendController;
  Ref<Object> m_virtualCamera;  // it stands on this, which starts inactive

  void UpdateCamPos(Vec3 des);
  Vec3 GetCamPos() const { return m_virtualCameraPosition; }

  void Started() override;
  void Leaving() override { m_show.End(); }
  void AreaEntered(Collider* other) override;
  void OnTrigger(std::string key, bool state, Object* triggerSource);

 private:
  void Show();
  Task IShow();

  Vec3 m_virtualCameraPosition;
  DoorShow m_show;
  bool m_actived = false;
};
