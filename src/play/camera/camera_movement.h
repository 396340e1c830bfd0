#pragma once
#include "objects/flow/scenes/object_change_camera_offset.h"
#include "play/camera/gameplay_camera.h"

// The camera of all modes with a single ball. Zones of the level turn its look to another side.
class CameraMovement : public GameplayCamera {
 public:
  void Created() override;

 protected:
  Object* FindHero() override;

 private:
  void OnChangeOffSet(ObjectChangeCameraOffset* zone, bool change);

  Vec2 m_baseOffset;
  std::vector<Ref<ObjectChangeCameraOffset>> m_offsetQueue;  // those the ball is in; the first one rules
  Ref<ObjectChangeCameraOffset> m_currentOffsetChanger;
  Tween m_changeOffsetTweener;
};
