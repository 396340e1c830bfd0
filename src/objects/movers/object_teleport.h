#pragma once
#include "engine/engine.h"

// A portal. The ball, crates and followers that enter it come out of every other portal whose private key is this one's
// public key, as fast as they went in.
class ObjectTeleport : public Component {
 public:
  static inline Event<std::string /*key*/, ObjectTeleport* /*sender*/, Object*, Vec2 /*velocity*/> m_trigger;

  std::string m_privateKey = "PRIVATE_KEY", m_publicKey = "PUBLIC_KEY";  // receives by the first, sends to the second
  Ref<Object> m_showPoint;                                               // where things come out …
  Ref<Object> m_startShowPoint;                                          // … moving away from here
  Ref<BoxCollider> m_safeZone;                                           // the mouth

  void OnTrigger(std::string key, ObjectTeleport* sender, Object* go, Vec2 velocity);
  void RemoveIgnore(Object* go);

  void Created() override { m_trigger.Listen(this, &ObjectTeleport::OnTrigger); }
  void Leaving() override;
  void AreaEntered(Collider* other) override;

 private:
  struct Growth {  // of something that comes out here
    Ref<Object> object;
    Vec2 scale;  // when grown
    Tween tween;
  };

  bool Knows(Object* go) const;
  void Grow(Object* go, Ref<ObjectTeleport> sender, Vec2 direction);
  void Settle(Object* go, ObjectTeleport* sender);
  bool InMouth(const Collider* thing) const;
  static Vec2 FullScale(Object* go);  // and ends its growth elsewhere

  std::vector<Ref<Object>> m_ignoreObj;  // neither sent nor received until they leave; one may stand here twice
  std::vector<Growth> m_growingObj;
};

class ObjectTeleportChild : public Component {  // the zone in front of a portal
 public:
  Ref<ObjectTeleport> m_teleport;

  void AreaLeft(Collider* other) override;
};

// Sends the ball to a fixed place, behind the closing screen.
class ObjectTeleportMask : public Component {
 public:
  Vec3 m_destination;
  bool m_hasDestroy = true;  // works once

  void UpdateDestination(const Vec3& des) { m_destination = des; }
  const Vec3& GetDestination() const { return m_destination; }

  void Started() override;
  void AreaEntered(Collider* other) override;

 private:
  void OnMaskClosed() { m_reactiveRoutine = Run(IReactive()); }
  Task IReactive();

  Ref<BoxCollider> m_collider;
  TaskSlot m_reactiveRoutine;
};
