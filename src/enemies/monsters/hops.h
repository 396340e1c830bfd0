#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

class ObjectBase;

// The hops of a heavy enemy to and fro between walls, which shake the ground. Its figure has the clips "jump_1" to
// "jump_5" and "dead". A hit holds it in the air for a moment.
class Hops {
 public:
  struct Kind {
    Ref<Body> body;
    Ref<BoxCollider> box;
    LayerMask ground;  // walls too
    float moveSpeed, jumpPower;
    Sound jump, landing;
    int looks = 1;  // its figure to the right, or with -1 to the left
  };

  void Init(ObjectBase* hopper, const Kind& kind, bool toRight);  // it looks where it will hop
  void Start(float wait = 0);
  void Stop();
  void Freeze();  // by a hit; it goes on with what it did
  Task IDie();    // down on the ground
  void Step();    // every physics step: it turns at walls

 private:
  void Turn(int direction);
  void PlayAtCenter(const Sound& sound);
  Task IHop(float wait);
  Task IFreeze();
  Task IFall();

  ObjectBase* m_hopper = nullptr;
  Kind m_kind;
  int m_direction = 1;
  bool m_start = false;  // it hops, or soon will
  TaskSlot m_jumpTimer;  // its hops, or what leads to them
};
