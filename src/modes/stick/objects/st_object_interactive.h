#pragma once
#include "core/sound_manager.h"
#include "enemies/health_bar.h"
#include "modes/stick/fighter/blow.h"

class STPlayerController;

// The base of all that the fighter's sword can strike: hit points with their bar, the reaction to a hit, and the death.
// Without a bar nothing dies by itself.
class STObjectInteractive : public Component {
 public:
  enum class State { Normal, Attacking };

  std::string deadKeyTrigger;  // raised by its death
  float maxHP = 100;
  float knockbackStrength = 500;  // the impulse of a hit
  bool canBeKilled = true;        // or hits take nothing
  State bodyState = State::Normal;
  Vec2 knockbackDirectionOffset;  // only its y: lifts the push
  Ref<Object> center;             // pushes are measured from here, and effects appear here
  TemplateAsset effectBlood, effDead;
  Ref<Sprite> healthProgress;  // the front bar; its parent is the whole bar
  std::vector<Sound> audiosHit;
  Ref<FigureView> spine;
  std::string hitAnimation, deadAnimation;

  bool IsDead() const { return m_currentHP <= 0; }
  float currentHP() const { return m_currentHP; }
  const Blow& AttackerCache() const { return m_attackerCache; }  // the latest blow
  Vec3 CenterPosition() const { return (center ? center.Get() : object)->Position(); }

  void Created() override;
  virtual void OnResumeAfterHit();  // an attack that began meanwhile goes on
  virtual void OnHit(Blow attackerInfor);
  virtual void Dead();          // ends with its clip in OnDeadFinish
  virtual void OnDeadFinish();  // leaves the object where it is

 protected:
  Ref<Body> myRigidbody;
  Ref<STPlayerController> player;

 private:
  void TakeDamage(float damage);
  void ReactToHit();
  void PushFrom(const Object* attacker);
  Object* ShowAtCenter(const TemplateAsset& effect);
  Task IResume();

  float m_currentHP = 0;
  HealthBar m_bar{this};
  TaskSlot m_hurtTimer;
  Blow m_attackerCache;
};
