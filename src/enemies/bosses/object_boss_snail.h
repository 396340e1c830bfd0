#pragma once
#include "core/sound_manager.h"
#include "enemies/object_boss.h"

class MonsterDamgeable;

struct BossWave {
  std::vector<Ref<Object>> monster;  // they stand in the level, inactive
  int hp = 0;                        // what the boss has left after them
  RECORD(monster, hp)
};

// A snail that fights in one of two ways. By itself it charges, and the ball can hurt it only while it is stunned by
// the wall that it ran into. With summon points it calls waves of monsters, and suffers with each one that dies.
class ObjectBossSnail : public ObjectBoss {
 public:
  bool m_isRight = false;  // where it goes first
  float m_moveSpeed = 0;
  float m_runSpeedRatio = 2.5f;
  std::vector<Vec2> summonPositions;  // in the level; one for each monster of the largest wave
  std::vector<BossWave> m_monsters;
  Ref<BoxCollider> m_box;
  LayerMask m_groundLayer;                   // walls too
  Ref<MonsterDamgeable> m_monsterDamgeable;  // one that summons can do without
  Ref<Object> m_headCollider;                // its weak spot, a MonsterHead1
  Ref<Particles> m_dustEff;                  // while it runs
  std::string m_keyCutscene;                 // shows the defeat of a charging one
  Sound m_audioSummon, m_audioHitWall, m_audioRun, m_audioStun, m_audioHitBall;

  void HeadGetHit();  // from its head: the ball came down on it

  void Dead() override;
  void PhysicsStep() override;
  void CollisionBegan(const Collision& collision) override;

 protected:
  BossAppearance Appearance() const override;
  void Init() override;
  void StartBoss() override;

 private:
  enum class State { None, Move, Stun };

  bool Summons() const { return !summonPositions.empty(); }
  bool AtWall() const;
  bool HeldUp() const;
  bool AtEdge() const;
  void Walk();
  Task ICharge();
  Task IStun();
  Task IRecover();
  Task ISummon();
  Task ITrackMonsters();
  void CreateMonster(Object* monster, Vec2 place);
  void CustomHurt(int damage);

  State m_state = State::None;
  int m_direction = -1;  // 1: right
  float m_speed = 0;
  BossWave m_currentWave;
  TaskSlot m_fight;
  HeldSound m_sound;  // of its run, or its stars
};
