#pragma once
#include "engine/engine.h"

// What is taken for good, beyond the level. Each bursts when the ball takes it.
class BurstingPickup : public Component {
 public:
  TemplateAsset m_explodeEff;
  Sound m_audio;

  void AreaEntered(Collider* other) override;

 private:
  virtual void Collect() = 0;
  bool m_collected = false;
};

class ObjectEventCurrency : public BurstingPickup {  // only there while an event runs
 public:
  void Started() override;

 private:
  void Collect() override;
};

class ObjectLuckySpinToken : public BurstingPickup {
  void Collect() override;
};

class ObjectAdsTokenIngame : public BurstingPickup {  // stands for a video; it is there again at each replay
  void Collect() override;
};

class ObjectPuzzleCrown : public BurstingPickup {
  void Collect() override;
};

// An objective of a quest, if a QuestCompletion sits beside it. Whoever touches it first claims it.
class ObjectDragonEgg : public Component {
 public:
  void AreaEntered(Collider* other) override;

 private:
  bool m_claimed = false;
};
