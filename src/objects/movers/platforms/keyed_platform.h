#pragma once
#include "objects/movers/platforms/path_platform.h"

// Sends the platform on its object forward while a key is on, and back when it goes off.
class KeyedPlatform : public Component {
 public:
  Ref<Object> m_backupTrigger;  // shown after a revival: the first one may be spent
  bool canReset = false;        // set by checkpoints that list it: a revival brings platform and switch back to rest

  void Created() override;
  void OnTrigger(std::string key, bool state, Object* source);

 protected:
  virtual const std::string& Key() const = 0;
  virtual void MoveForward() { m_movingPlatform->MoveForward(); }
  virtual void MoveBackward() { m_movingPlatform->MoveBackward(); }

 private:
  void OnBuffHeart();

  Ref<PathPlatform> m_movingPlatform;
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

 protected:
  const std::string& Key() const override { return m_keyTrigger; }
};
