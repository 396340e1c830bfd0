#pragma once
#include "core/running_level.h"
#include "enemies/object_base.h"

class PlayerMovement;

// How a class of bosses comes.
struct BossAppearance {
  enum Body { Stands, Shows, Grows };

  std::string waiting;   // a clip that loops at first; none: it goes on with what it did
  float wait = 1;        // under its camera, before anything happens
  float portalWait = 0;  // from the portal's opening to the body; 0: no portal opens
  Body body = Stands;
  std::string entrance;  // a clip that it shows once, before the portal closes
  std::string idle = "idle";
};

// What all bosses have in common: they come when the ball comes near, offer help against themselves, fight, and pay the
// level's stars. A boss adds how it comes, its fight and its death.
class ObjectBoss : public ObjectBase {
 public:
  float visibleRange = 10;
  std::string keyExecute;      // raised when its death has ended
  std::string animIdle;        // until it appears
  BoostDamageItem itemDamage;  // these two are sold before the fight
  BoostHealthItem itemHealth;
  Ref<CircleCollider> visibleCollider;  // with a BossVisibleRange
  Ref<Object> m_coinPhysic;             // its coin burst, inactive until then
  Ref<Object> m_virtualCamera;          // frames it while it appears
  Ref<Object> m_portal;                 // it may come out of this
  Ref<Body> m_rigidbody;

  std::vector<std::shared_ptr<SharedRecord>> Offers() const;

  void Hurt(int hpToReduce) override;
  virtual void OnHurt();  // from its head, or a bullet

  void Created() override;
  void Started() override;

 protected:
  virtual BossAppearance Appearance() const { return {}; }
  virtual void Init() {}       // before anybody sees it
  virtual void StartBoss() {}  // the fight begins
  virtual void OnAppear();
  virtual void OnReady();
  virtual void OnReadyPlay();
  virtual void OnFinish(bool isFinish) {}  // the ball was stopped, by its death or the level's end
  virtual void OnResetSavePoint(std::optional<Vec2> position) {}

  virtual bool HasOpponent() const;                     // or no fight begins
  virtual bool NeedsHealthBar() const { return true; }  // or nothing can beat it

  bool FightBegan() const { return m_fightBegan; }
  void EndWith(std::string_view clip);  // its last one; then it pays and is gone
  void OnDeadFinish(bool spawnCoin);    // its death has ended

  Ref<PlayerMovement> m_playerMovement;
  Vec2 m_portalScale;  // as placed; hidden, it has none

 private:
  void OnUseBoostItem(std::shared_ptr<SharedRecord> item);
  void UpdatePoint();
  bool OthersLive() const;
  void Hide();
  void EndAppearance();
  Task WaitBegin();
  Task IVisible();

  std::vector<Ref<ObjectBoss>> sameBossesInLevel;  // itself too
  Vec2 m_monsterScale;
  TaskSlot m_appearance;
  bool m_appearing = false, m_fightBegan = false, m_isRestarting = false;
};
