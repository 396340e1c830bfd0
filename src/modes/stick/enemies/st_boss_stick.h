#pragma once
#include "modes/stick/enemies/st_object_boss.h"

class STObjectMonster;

// Comes out of a portal and shoots at the fighter from a side of its arena, who can send the shots back. Then it calls
// monsters from above, out of reach and tied to them until the last one is dead, and is stunned for a while.
// With little health left it throws big shots, calls monsters that it doesn't wait for, vanishes, and dashes through
// the arena twice.
class STBossStick : public STObjectBoss {
 public:
  float m_moveSpeed = 5;
  float m_stunTime = 5;
  float m_bulletSpeed = 10;
  int m_damage = 10;  // of its body
  int m_smallBulletDamamge = 10, m_bigBulletDamage = 20, m_waveBulletDamage = 10;
  int m_maxMonsterSpawn = 3;                 // at once
  float m_firstSkillDuration = 3;            // before its first shot
  Ref<Object> m_portal;                      // it comes out of this
  Ref<Object> m_virtualCamera;               // frames it while it appears
  Ref<Object> m_shotPoint;                   // where its shots start
  TemplateAsset m_smallBullet, m_bigBullet;  // with an STEnemyBulletAttackable
  TemplateAsset m_childPortal;               // its monsters come out of these
  std::vector<TemplateAsset> m_monsterList;  // the tied one and the free one
  TemplateAsset m_magicLine;                 // ties it to its monsters
  Sound m_audioShoot;

  // --- Places in the arena ---
  std::vector<Vec2> monsterSpawnPostitions;  // at least one; each is used again only when all are taken
  Vec2 leftPos, rightPos;                    // it shoots from here, and begins on the right
  Vec2 topPos, bottomPos;                    // where it calls monsters, and where it sinks to
  Vec2 upperPos, lowerPos;  // a dash begins at one, on the left or right, and ends below or above the other

  void OnHit(Blow attackerInfor) override;
  void OnResumeAfterHit() override {}  // no hit interrupts it
  void Dead() override;
  void OnDeadFinish() override;

  void Created() override;
  void PhysicsStep() override;

 protected:
  void Init() override;
  void OnAppear() override { Run(IAppear()); }
  void StartBoss() override;

 private:
  enum class Skill { SideShots, TiedMonsters, BigShots, FreeMonsters, Dashes };
  using Step = void (STBossStick::*)();
  Task IAppear();
  Task IFirstShot();
  void Begin(Skill skill);
  bool IsSecondPhase() const { return currentHP() <= maxHP * 0.4f; }
  void NextBehaviour(Step firstPhaseAction, Step secondPhaseAction);  // none: it idles

  // --- Moving ---
  void MoveTo(Vec2 des, float moveSpeedRatio = 1);
  void StopMove();
  void ReachDestination();
  void UpdateDirection(int direction);  // 1: to the left, as it is drawn
  void MoveToSide();
  void Sink() { MoveTo(bottomPos, 0.7f); }
  void Fade(float targetAlpha, float fadeTime, float delayTime = 0, std::function<void()> action = {});

  // --- Shots ---
  void StartFirstSkill();
  void StartThirdSkill();
  void Attack();
  void Shoot();
  Task IRest();

  // --- Monsters ---
  void StartSecondSkill();
  void StartFourthSkill();
  void Summon();
  void SpawnMonster(int monsterIndex);
  Task IBringIn();
  void RemovePortals();
  void OnMonsterDead(Object* monster);
  void EndTies();
  Task IStun();

  // --- Dashes ---
  void StartFifthSkill();
  void Dash();
  void EndDash();
  void AppearAfterFifthSkill();

  bool m_start = false;  // the fight has begun
  Skill m_skill = Skill::SideShots;
  int m_counter = 0;  // shots or dashes of this skill
  std::optional<Vec2> m_destination;
  Vec2 m_moveDirection;
  float m_moveSpeedRatio = 1;
  Vec2 m_baseScale, m_portalScale, m_spineScale;
  Ref<Object> m_body;  // hurts the fighter
  Ref<CircleCollider> m_collider;
  std::vector<Ref<Object>> m_portals;
  std::vector<Ref<STObjectMonster>> m_currentMonsters;  // those of the last call that live
  Tween m_fadeTween;
  TaskSlot m_pause, m_summon, m_stun;
};
