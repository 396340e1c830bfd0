#pragma once
#include "core/sound_manager.h"
#include "objects/movers/object_luma_spawner.h"
#include "play/hero/ball_holder.h"

// A rising bubble, perhaps with a coin or star inside. The player steers it while the ball rides in it.
class ObjectLumaBubble : public BallHolder {
 public:
  Ref<CircleCollider> m_collider;  // on when the bubble is ready
  Ref<Body> m_rigidbody;
  Ref<FigureView> m_bubbleSpine;
  Ref<Object> m_explodeEff;
  float m_moveUpSpeed = 2, m_horizontalMoveSpeed = 1;
  float m_ballMoveSpeed = 1;  // of the ball's lean inside
  LayerMask m_layerMask;      // what it reacts to
  TemplateAsset m_coinPrefab, m_starPrefab;
  float m_speedMultiply = 2;  // while the jump is held
  Sound m_audioPlayerIn, m_audioExplode;

  void SetSpawner(ObjectLumaSpawner* spawner) { m_spawner = spawner; }
  void AddItem(LumaItemType type);
  LumaItemType MyItemType() const { return m_itemType; }  // None once eaten
  void SetReady();
  void Explode();

  void Created() override;
  void Started() override { m_rigidbody->SetVelocity({0, m_moveUpSpeed}); }
  void Destroyed() override;
  void PhysicsStep() override;
  void AreaEntered(Collider* other) override;

 protected:
  void Lost() override { Explode(); }

 private:
  void OnMoveLeft() { m_moveDir = Holding() ? -1 : 0; }
  void OnMoveRight() { m_moveDir = Holding() ? 1 : 0; }
  void OnReleaseMove();
  void OnJump();
  void OnBoostEnd();
  void OnPlayerActiveZazEror(bool isActive);
  void Meet(BallMovement* ball);
  void Capture(BallMovement* ball);
  void Lean();
  void PlayerEatItem();

  int m_moveDir = 0;
  float m_bonusSpeed = 1;
  float m_velocity = 0;  // how fast the sideways speed changes
  LumaItemType m_itemType = LumaItemType::None;
  Ref<Object> m_item;
  Ref<ObjectLumaSpawner> m_spawner;
  HeldSound m_soundPlayerIn, m_soundExplode;
  Tween m_moveBallTween;
  bool m_ready = false;
};
