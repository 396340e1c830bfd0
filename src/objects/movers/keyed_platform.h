#pragma once
#include "objects/movers/moving_platform.h"

// Sends the moving platform on its object forward while a key is on, and back when it goes off.
class KeyedPlatform : public Component {
 public:
  bool canReset = false;  // set by checkpoints that list it: a revival brings platform and switch back to rest

  void Created() override;
  void OnTrigger(std::string key, bool state, Object* source);

 protected:
  virtual const std::string& Key() const = 0;
  virtual void MoveForward() { m_movingPlatform->MoveForward(); }
  virtual void MoveBackward() { m_movingPlatform->MoveBackward(); }
  virtual void Reset();

  Ref<MovingPlatform> m_movingPlatform;

 private:
  void OnBuffHeart();

  Ref<Object> m_triggerSource;  // the last one known
  bool m_state = false;
};

class ObjectElevatorPath : public KeyedPlatform {
 public:
  std::string m_key;

 protected:
  const std::string& Key() const override { return m_key; }
};

class ObjectMoveableGround : public KeyedPlatform {
 public:
  std::string m_keyTrigger = "null";
  Ref<Object> m_backupTrigger;  // shown after a revival: the first one may be spent

 protected:
  const std::string& Key() const override { return m_keyTrigger; }
  void Reset() override;
};
