#pragma once
#include "modes/stick/fighter/stick_hero.h"
#include "objects/flow/doors/key_of.h"
#include "objects/pickups/object_coin_physic.h"
#include "objects/pickups/star_of.h"

// What the fighter picks up.

class STObjectStar : public StarOf<StickHero> {};

// All keys of one name are used together, also those that still lie about.
class STObjectKey : public KeyOf<StickHero> {
 public:
  void Created() override;
  void OnFollowableObjectCollected(Object* collectedObject);

 private:
  bool FliesFromWhereItLies() const override { return true; }
  float Height() const override { return 2; }
};

class STObjectCoinPhysics : public CoinReward {
 public:
  STObjectCoinPhysics() { m_valueCoins = 5; }

 private:
  Object* FindPlayer() const override;
};

// Bursts again with each call of its key, until it is empty.
class STObjectCoinPhysicsSpawner : public CoinBurst {
 public:
  std::string m_key;
  int m_maxDrop = 1;  // bursts

  void UpdateKey(std::string key) { m_key = std::move(key); }

  void Created() override;
  void OnTrigger(std::string key, bool toActive, Object* triggerSource);

 private:
  Object* FindPlayer() const override;
  int m_dropCounter = 0;
};

class STObjectHealPotion : public Component {
 public:
  int m_healthPoints = 20;
  Sound m_audioCollect;

  void OnTrigger(Collider* other);  // from a trigger on a child

 private:
  bool m_stop = false;  // drunk
};
