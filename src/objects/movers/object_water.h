#pragma once
#include "objects/movers/sinking_ball.h"

// Water in which things float and the ball drowns, a heart a second.
class ObjectWater : public Component {
 public:
  Vec2 m_size{6, 2};
  Ref<Object> m_renderer;
  Ref<Sprite> m_surface;  // the waves, tiled
  Ref<BoxCollider> m_boxCollider;
  Ref<BuoyancyEffector> m_buoyancyEffector;
  Sound m_soundFall;
  Ref<Object> m_bubble;  // at the drowning ball

  void AdjustComponentSizes();

  void Created() override;
  void Started() override { AdjustComponentSizes(); }
  void Leaving() override { Surface(); }
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  void OnLevelOver();
  void OnBallHurt(bool isDead);
  void Surface();  // the ball is out
  void LetGo();
  Task IPlayerDead();
  Task IUpdateBubble();

  SinkingBall m_player;
  bool m_levelQuit = false;  // left or finished
};
