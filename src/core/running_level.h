#pragma once
// The records of the running level. MainModel holds them and makes all four anew for every attempt.
#include <optional>
#include <string>
#include <vector>

#include "core/types.h"
#include "engine/engine.h"

constexpr int kFullHealth = 3;

class GameInfo {
 public:
  int level, world;
  PlayMode playMode;
  int health = kFullHealth;
  int levelCoin;  // units; each pays 5 coins at completion
  std::vector<std::string> keys;
  std::optional<Vec2> savePoint;
  int treasureKeys;
  float startImmortalTime = 0;  // game time of the last health change
  bool bossEnters = false;      // until its fight begins

  GameInfo(int treasureKey, int level, int world, PlayMode playMode);

  bool immortal() const;
  int FakeLevel() const;  // the global level number
  bool HasLeaderBoard() const;
  bool CanSkip() const;  // only the level to pass next; elsewhere there is nothing to skip to

  int PopupReviveCount() const { return m_popupReviveCount; }
  void ResetPopupReviveCount();
  void OnPopupReviveShown();  // not counted on a replay

  bool HasKey(const std::string& key) const;
  void AddKey(const std::string& key) { keys.push_back(key); }
  void RemoveKey(const std::string& key);  // one of them

 private:
  int m_popupReviveCount;
};

GameInfo* RunningLevel();  // MainModel's; none before the first level

// What the level hands to the home screen.
struct LevelResult {
  PlayMode playMode = PlayMode::Normal;
  bool isReplay = false, isComplete = false;
  int mapLevel = 0, worldLevel = 0;
  int fakeLevelIndex = 0;
  int oldCoin = 0, coin = 0;
  int maxPoint = 0, point = 0;  // stars offered, stars taken
  int heart = 0, bonusHeart = 0;
  int skin = -1;  // rescued; -1 for none, as in the next ones
  bool hasFreeSpin = false;
  int keepableSkin = -1, preTreasureChest = -1, preTreasureKey = -1;
  std::string levelName;
  int actualCollectStarCount = 0;

  int remainPoint() const { return maxPoint - point; }
};

struct HistoryLevel {
  int level, highScore = 0, stars;
  HistoryLevel(int world, int level);
  std::pair<int, int> GetHistory() const { return {highScore, stars}; }
};

struct LeaderBoardScore {
  int coins = 0, monsters = 0, stars = 0;
  int times = 300;  // seconds left
  int DisplayScore() const { return (coins + monsters) * 5 + stars * 500; }
  int TotalScore() const { return DisplayScore() + times; }
};

constexpr int kCoinsPerUnit = 5;
int LevelCoinWorth(int levelCoin);  // in the wallet

// What a boss offers before its fight. The two are told apart by their type.
struct BoostItemData : SharedRecord {
  int price = 0, ratio = 1;
  bool active = false;
  RECORD(price, ratio, active)
};
struct BoostDamageItem : BoostItemData {};
struct BoostHealthItem : BoostItemData {};

// A blow in stick-fight combat.
struct DamageDealerInfo : SharedRecord {
  int damage = 0;
  Ref<Object> attackerTransform;
};
