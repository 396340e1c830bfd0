#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// A heavy head on a chain. It drops to the ground when the ball comes near or its key is called, and rises again.
class ObjectMace : public Component {
 public:
  float m_timeWaitStart = 2;  // from the ball's coming to the drop
  float m_timeMove = 2;       // down, and up again
  float m_timeWaitEnd = 2;    // on the ground; negative: for good
  std::string m_triggerKey;   // "": it watches its own area instead
  Ease m_ease = Ease::OutQuad;
  Ref<Object> m_body;                // the head, with a box collider
  Ref<Sprite> m_line;                // the chain
  LayerMask m_layer;                 // the ground
  Sound m_audioOpen, m_audioActive;  // while it moves, and at the slam
  bool m_alwaysShake = false;        // trembles before a drop and shakes the camera always; the head doesn't push

  bool AlwaysShake() const { return m_alwaysShake; }
  int Drops() const { return m_drops; }  // up to now
  void OnTrigger(std::string key, bool state, Object* triggerSource);

  void Started() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 protected:
  Tween Drop();

 private:
  Task WaitStart();
  Task WaitEnd();
  void Warn() { Run(WaitStart(), Until::Destroyed); }
  void Move();
  void Stretch();
  void Slam();
  void Risen();
  void Rattle();

  Vec2 m_startPos, m_endPos;  // of the head, above and on the ground
  float m_chainTop = 0;       // local
  float m_range = 0;          // how far it is heard
  Tween m_tween, m_hShakeTween;
  int m_drops = 0;
  bool m_shake = false;  // the ball is near, or the key was called
  bool m_stop = false;   // at rest above; it may start
  HeldSound m_sound;
};

class ObjectMaceChild : public Component {  // on the head
 public:
  Ref<ObjectMace> m_parent;
  int m_damage = 1;

  void AreaEntered(Collider* other) override;
};
