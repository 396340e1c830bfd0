#pragma once
#include "enemies/enemy_moves.h"
#include "enemies/object_boss.h"

// Never walks: it vanishes and comes back elsewhere. From there it shoots three bolts at a ball that keeps away, and
// leaves one that comes near. A touch hurts it and sends it off.
class ObjectBossWizard : public ObjectBoss {
 public:
  float m_maxShotAngle = 90;  // the outer bolts fly a third of it beside the middle one
  int m_maxShotBeforeTp = 1;  // volleys from one place
  float m_bulletSpeed = 6;
  float m_ballForce = kBallForce;
  float m_delayTeleAfterHurt = 0.25f, m_delayTeleAfterAtk = 3;
  float m_delayTeleAfterAppear = 1, m_delayAtkAfterAppear = 2;  // both since it came: looks for the ball, shoots
  std::vector<Ref<Object>> m_shotPoints;                        // the first one is used
  Ref<BoxCollider> m_colliderWeakness;
  Ref<Collider> m_colliderBody;
  TemplateAsset m_bullet;
  Ref<Object> m_teleportFX;
  Sound m_audioShot, m_audioTeleportIn, m_audioTeleportOut, m_audioBookFly;
  std::vector<Vec2> teleportPositions;

  void UpdatePlayerIsNearby(bool isInZone) { m_isPlayerNearby = isInZone; }
  void UpdateVisibleRange();  // for calls from data

  void Dead() override;
  void PhysicsStep() override;
  void CollisionBegan(const Collision& collision) override;

 protected:
  static constexpr auto ANIM_IDLE = "idle", ANIM_ATTACK = "attack", ANIM_DEAD = "dead", ANIM_HIT = "hit",
                        ANIM_TELE_ENTRY = "tele_xuathien", ANIM_TELE_EXIT = "tele_bienmat";

  BossAppearance Appearance() const override;
  void Init() override;
  void StartBoss() override;
  bool NeedsHealthBar() const override { return false; }

 private:
  void OnAnimEvent(std::string_view clip);
  void BecomeSolid(bool solid);
  void ShootTriangle();
  Task IRounds();
  Task ITeleport();
  Task IFlinch();
  Task IFlash(float seconds);

  int m_firstStateShotCounter = 0;  // volleys since it came here
  int m_previousAppearPosIndex = -1;
  bool m_isPlayerNearby = false;
  TaskSlot m_acting, m_flash;
};

// The zone around the wizard that feels the ball.
class BossDetectPlayer : public Component {
 public:
  Ref<ObjectBossWizard> m_bossWizard;

  void AreaEntered(Collider* other) override { Tell(other, true); }
  void AreaLeft(Collider* other) override { Tell(other, false); }

 private:
  void Tell(const Collider* other, bool isInZone);
};
