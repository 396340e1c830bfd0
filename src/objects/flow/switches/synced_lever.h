#pragma once
#include "engine/engine.h"

// What levers share, whatever turns them: their keys, and the pose that all levers of one sync key have in common. Only
// the lever that the hero worked last, the master, raises keys; the others follow it.
template <class Base>
class SyncedLever : public Base {
 public:
  std::vector<std::string> m_keys;
  std::string m_syncKey = "SYNC-KEY-1";

  static inline Event<Vec3 /*position*/, float /*rotation*/, std::string /*syncKey*/, bool /*on*/> s_syncTransformEvent;
  static inline Event<Object* /*the new master*/> s_masterEvent;

  void Created() override {
    Base::Created();
    s_syncTransformEvent.Listen(this, &SyncedLever::OnSyncTransform);
    s_masterEvent.Listen(this, &SyncedLever::OnMaster);
  }

 protected:
  virtual Object* Arm() const = 0;  // what turns; may be none

  void SharePose() {
    if (const Object* arm = Arm()) s_syncTransformEvent(arm->LocalPosition(), arm->LocalRotation(), m_syncKey, m_on);
  }

  virtual void OnMaster(Object* master) { m_master = master == this->object; }

  bool m_on = false, m_master = false;

 private:
  void OnSyncTransform(Vec3 position, float rotation, std::string syncKey, bool on) {
    Object* arm = Arm();
    if (!arm || m_master || syncKey != m_syncKey) return;
    arm->SetLocalPosition(position);
    arm->SetLocalRotation(rotation);
    m_on = on;
  }
};
