#pragma once
#include "modes/stick/objects/st_object_interactive.h"

// The base of the fighter's bosses: hears how the level's fight goes, and pays coins and the level's stars.
class STObjectBoss : public STObjectInteractive {
 public:
  Ref<Object> m_coinPhysic;  // its coin burst, inactive until then
  float visibleRange = 10;
  std::string animIdle, animWin;
  Ref<CircleCollider> visibleCollider;  // with a BossVisibleRange
  int coin = 5;

  void Created() override;
  void Started() override;
  void OnDeadFinish() override;

 protected:
  virtual void OnAppear() {}                             // the fighter has come near
  virtual void OnResetSavePoint(std::optional<Vec2>) {}  // it is back at its checkpoint
  virtual void OnFinish(bool isFinish) {}                // it was stopped, by its death or the level's end
  virtual void OnReadyPlay();
  virtual void OnReady() { Run(IIdle()); }
  virtual void Init() {}       // before anybody sees it
  virtual void StartBoss() {}  // the fight begins

 private:
  Task IIdle();
  bool m_isRestarting = false;
};
