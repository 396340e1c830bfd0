#pragma once
#include "objects/flow/switches/object_switch_press.h"
#include "objects/movers/platforms/keyed_platform.h"
#include "objects/movers/platforms/moving_platform.h"

// A lift with its own button: it climbs while something is on that, and sinks back slowly. An arrow shows the way.
class ObjectElevatorArrow : public KeyedPlatform {
 public:
  std::string m_key;
  Ref<ObjectSwitchPress> m_press;
  float m_slowSpeedRatio = 0.2f;  // on the way back
  Ref<Sprite> m_platformRenderer, m_circleRenderer, m_arrowRenderer;
  std::vector<Image> m_platformSprites, m_circleSprites;  // at rest or going back, and going forward
  float m_sizeX = 5.515625f;
  Ref<BoxCollider> m_pressCollider;

  void UpdateBox();  // gives all parts the width

  void Created() override;
  void Started() override { UpdateArrow(true); }
  void Frame() override;

 protected:
  const std::string& Key() const override { return m_key; }
  void MoveForward() override;
  void MoveBackward() override;

 private:
  void ShowForward(bool forward);
  void UpdateArrow(bool isForward);

  Ref<MovingPlatform> m_lift;
  bool m_checkStop = false;  // on its way back
};
