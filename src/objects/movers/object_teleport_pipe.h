#pragma once
#include "core/sound_manager.h"
#include "play/hero/ball_holder.h"

// A pipe with two gates: it swallows the ball at one and lets it out at the other. Nothing hurts the ball inside.
class ObjectTeleportPipe : public BallHolder {
 public:
  float m_speed = 3;
  Ease m_ease = Ease::OutQuad;
  float m_delayMoveTime = 1;                // from the catch to the ride
  std::vector<Ref<Object>> m_destinations;  // where the ball comes out: at the first gate, at the second
  Ref<FigureView> m_firstGate, m_secondGate;
  Ref<EdgeCollider> m_pipeCollider;  // the way, from the first gate to the second
  TemplateAsset m_smokeEffect;
  Ref<Object> m_charEffect;  // what is seen of the ride
  Sound m_audioBallIn, m_audioMoving;

  // The gates' triggers tell these.
  void PlayerInFirstGate(Collider* other) { PlayerIn(other, Gate::Second); }
  void PlayerInSecondGate(Collider* other) { PlayerIn(other, Gate::First); }
  void PlayerOutFirstGate() { PlayerOut(Gate::First); }
  void PlayerOutSecondGate() { PlayerOut(Gate::Second); }

  void Started() override;
  void Frame() override;

 protected:
  void Lost() override;

 private:
  enum class Gate { First, Second };

  void PlayerIn(Collider* other, Gate destination);
  void PlayerOut(Gate gate);
  void CatchPlayer(BallMovement* ball);
  void Move();
  void MoveComplete();
  void Smoking(Vec2 pos);

  std::vector<Vec3> m_path;  // in the world
  float m_moveTime = 0;
  Gate m_destination = Gate::First;
  bool m_busy = false;  // until the ball has left the gate where it came out
  Tween m_ride;
  HeldSound m_soundMoving;
};
