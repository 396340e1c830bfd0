#pragma once
#include "objects/hazards/sinking_ball.h"

// A pool that kills the ball some time after it fell in, wherever it is by then.
class DeadlyPool : public Component {
 public:
  float m_delayKillTime = 2;
  Sound m_audioSank;

  void Created() override;
  void Leaving() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 protected:
  struct Manner {
    float warning = 0;     // seconds before the ball stops answering
    bool takesAll = true;  // other things splash and soak, too
    bool blocksPause = true;
  };
  virtual Manner Kind() const = 0;

 private:
  void OnBallHurt(bool isDead);
  void Restore();
  Task IPlayerDead();
  Task IPlayerSank();

  SinkingBall m_player;
  bool m_killing = false;
};

class ObjectLava : public DeadlyPool {
 protected:
  Manner Kind() const override { return {}; }
};

class ObjectWaterGreen : public DeadlyPool {  // toxic water; lays itself out by its visible volume
 public:
  Ref<BoxCollider> m_parentBox, m_box;
  Ref<Particles> m_bubble;

  void Started() override;

 protected:
  Manner Kind() const override { return {.warning = 1, .takesAll = false, .blocksPause = false}; }
};
