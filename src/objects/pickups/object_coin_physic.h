#pragma once
#include "engine/engine.h"

struct CollisionData;

// Coins that lie about until the hero touches them, or fly to it by themselves after a while. They count for the
// leaderboard only.
class CoinBurst : public Component {
 public:
  int m_valueCoins = 100;  // of each, as shown
  int m_numberCoin = 10;
  bool m_autoCollect = false;
  Ref<Object> m_coinObject;     // lies inactive below; a Trigger2DHelper on it names this burst
  Ref<BoxCollider> m_collider;  // where they appear
  Sound m_audioCollect;

  void UpdateCoin(int coin) { m_numberCoin = m_valueCoins ? coin / m_valueCoins : 0; }
  void OnCoinTriggerEnter(std::shared_ptr<CollisionData> data);

  void Frame() override;

 protected:
  virtual Object* FindPlayer() const = 0;  // whom the coins fly to
  void PrepareCoins();
  void Show(Object* coin);
  void Spray();  // prepares coins and shows them at once
  Task ISettle();

  std::vector<Ref<Object>> m_coins;  // still in play

 private:
  Ref<Object> m_player;
};

// A boss's reward, all at once when it is enabled.
class CoinReward : public CoinBurst {
 public:
  void Enabled() override { Spray(); }
};

// A burst in a level, set free by its key.
class KeyedCoins : public CoinBurst {
 public:
  std::string m_key;

  void Created() override;
  void OnTrigger(std::string key, bool toActive, Object* triggerSource);

 protected:
  virtual int BatchSize() const { return m_numberCoin; }  // so many appear at once

 private:
  Task IRelease();
  bool m_dropped = false;
};

class ObjectCoinPhysic : public CoinReward {
  Object* FindPlayer() const override;
};

class ObjectCoinPhysicsSpawner : public KeyedCoins {
  Object* FindPlayer() const override;
  int BatchSize() const override { return 11; }
};
