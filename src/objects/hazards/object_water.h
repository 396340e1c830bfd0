#pragma once
#include "objects/hazards/sinking_ball.h"

// Water in which things float and a hero drowns. The kinds differ in whom they harm, and how fast.
class Water : public Component {
 public:
  Vec2 m_size{6, 2};
  Ref<Object> m_renderer;
  Ref<Sprite> m_surface;  // the waves, tiled
  Ref<BoxCollider> m_boxCollider;
  Ref<BuoyancyEffector> m_buoyancyEffector;
  Sound m_soundFall;
  Ref<Object> m_bubble;  // at the drowning hero

  virtual void AdjustComponentSizes();

  void Created() override;
  void Started() override { AdjustComponentSizes(); }
  void Leaving() override { Surface(); }
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 protected:
  struct Manner {
    float breath = 1;  // seconds from one loss to the next
    int hearts = 1;    // of each
  };
  enum class Effect { None, Splash, Drown };
  virtual Manner Kind() const = 0;
  virtual Effect On(const Collider* thing) const = 0;
  virtual float SurfaceLevel() const = 0;  // where things float, from the middle

 private:
  void OnLevelOver();
  void OnBallHurt(bool isDead);
  void Surface();  // the hero is out
  void LetGo();
  Task IPlayerDead();
  Task IUpdateBubble();

  SinkingBall m_player;
  bool m_levelQuit = false;  // left or finished
};

// It takes the ball a heart a second.
class ObjectWater : public Water {
  Manner Kind() const override { return {}; }
  Effect On(const Collider* thing) const override;
  float SurfaceLevel() const override { return m_size.y * 3 / 8 - 0.5f; }
};
