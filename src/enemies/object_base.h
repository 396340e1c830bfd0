#pragma once
#include "core/sound_manager.h"
#include "enemies/health_bar.h"
#include "engine/engine.h"

class CoinEffect;

// The base of every monster and boss: hit points with their bar, the reaction to a hit, and what a wave or the gold
// potion does to it. It never moves the enemy and never destroys it.
class ObjectBase : public Component {
 public:
  int health = 1;              // at most, and at first
  int coin = 10;               // what a kill pays
  Ref<Object> center;          // stays upright and unmirrored; effects appear there
  Ref<Sprite> healthProgress;  // the front bar; its parent is the whole bar. None: no bar is shown
  Ref<FigureView> spine;
  Ref<CoinEffect> coinEffect;
  Sound m_audioHit;
  LayerMask m_wallLayer;   // what can squeeze it; none: nothing can
  bool lockHurt = false;   // a hit doesn't disturb what it does now
  bool ignoreHit = false;  // a hit never does

  int currentHp() const { return m_currentHp; }
  bool IsDead() const { return m_currentHp <= 0; }

  virtual void Hurt(int hpToReduce);
  virtual void Dead() {}  // called only with a health bar; the others see for themselves after a hit
  virtual void DOSlowSpeed() {}
  virtual void DoResumeSpeed() {}
  virtual bool Transform() { return false; }  // into its gold form; true: the caller removes this one
  virtual void PauseBehaviour();              // no gravity, no contacts; also for one that was never active
  virtual void StartBehaviour();
  virtual void DeadEffect();

  void Created() override;
  void PhysicsStep() override;

 protected:
  bool Hurting() const { return m_hurting; }
  bool Paused() const { return m_paused; }
  int m_currentHp = 1;

 private:
  void UpdateHealthProgress();
  void FeelSqueeze();
  void SwitchColliders(bool on);
  Task IHurt();

  HealthBar m_bar{this};
  TaskSlot m_hurtTimer;
  std::string m_lastAnim;  // played again after a hit
  float m_startGravityScale = 1;
  bool m_hurting = false, m_paused = false;
};
