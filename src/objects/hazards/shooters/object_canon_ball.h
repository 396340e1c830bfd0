#pragma once
#include "core/sound_manager.h"
#include "play/hero/ball_holder.h"

// A barrel that swallows the ball and, on any control, shoots it straight ahead until it meets a wall.
class ObjectCanonBall : public BallHolder {
 public:
  float m_speed = 5;
  Ref<FigureView> m_spine;
  Ref<Object> m_target;  // what it aims at
  Sound m_audioSwallow, m_audioShoot;

  void OnInteraction();

  void Created() override;
  void Started() override { Run(IStart()); }
  void AreaEntered(Collider* other) override;

 protected:
  virtual Task IStart();
  virtual Vec2 Mouth() const { return object->ToLocal(Chamber() + m_direction); }
  virtual float WallProbe() const { return 1; }  // reach added during the flight
  void Aim();                                    // the picture; where it points shows in the next frame
  void TakeDirection();
  Vec2 Chamber() const { return m_spine->BonePosition("ech_than"); }
  void Lost() override;
  void OnBallHurt(bool isDead) override;

  Vec2 m_direction;

 private:
  void OnRevive() { m_active = Holding(); }
  Task IPrepare();
  Task IShoot();

  bool m_active = false;  // closed: it holds the ball, or takes it
  bool m_ready = false;   // it waits at the mouth
  Tween m_push;           // to the mouth
  HeldSound m_soundSwallow, m_soundShoot;
};

// One that moves, or whose target does. It carries the waiting ball along.
class ObjectCanonBallDynamic : public ObjectCanonBall {
 public:
  Ref<Object> m_shotPoint;  // the mouth, a child

  void PhysicsStep() override;

 protected:
  Task IStart() override;
  Vec2 Mouth() const override { return m_shotPoint->LocalPosition(); }
  float WallProbe() const override;

 private:
  bool m_start = false;
};

class ObjectCanonBallRotate : public Component {  // a mere picture, kept aimed
 public:
  Ref<FigureView> m_spine;
  Ref<Object> m_target;

  void Created() override { Frame(); }
  void Frame() override;
};
