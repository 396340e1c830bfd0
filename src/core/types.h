#pragma once
// The enumerations that all parts of the game share. Their numbers stand in saves, levels and reports.

enum class SceneType { Home, Game };

enum class PlayMode { Normal, Survival, Ramadan, RedBlue, StickFight, Premium, PremiumMode, DailyChallenge, Bonus };

enum class QuitGameReason { Back, Fail, Win, Restart, Skip, Replay, AutoReplay, SkipToBonus, Continue };

// 3, 4 and 11 have no popup.
enum class PopupType {
  Skin = 0,
  DailyReward = 1,
  LuckySpin = 2,
  UnlockSkin = 5,
  Treasure = 6,
  SpecialShop = 7,
  WatchAds = 8,
  LeaderBoard = 9,
  Chest = 10,
  BoostItems = 12,
  Pause = 13,
  Revive = 14,
  ReviveRedBlue = 15,
  ReviveStick = 16,
  Update = 17,
  BoosterStore = 18,
  UniqueSkinStore = 19,
  LeaderBoardCompleted = 20,
  LeaderBoardLevel = 21,
  InfoUser = 22,
  LuckyChest = 23,
  ModeSelection = 24,
  KeepSkin = 25,
  PreTreasureInfor = 26,
  ClaimPreTreasure = 27,
  EventStore = 28,
  EventRamadan = 29,
  LevelBonusFail = 30,
  CompleteLevel = 31,
  SkinPack = 32,
  FreeSkinIngame = 33,
};

enum class PlayerType { Red, Blue };

enum class BoosterType { GoldPotion, Magnet, BonusCoin, FreeLive, TrailFire, TrailIce, TrailRainbow };

enum class Season {
  Spring,
  Summer,
  Autumn,
  Winter,
  Desert,
  Jungle,
  Cave,
  Ocean,
  Volcano,
  Sky,
  Candy,
  Castle,
  Swamp,
  Night,
  Space,
  Wonderland,
};

enum class Weather { None, Rain, Sunny, Storm };

enum class LevelChallengeType {
  None,
  CollectCoin,
  CollectStar,
  SolvePuzzle,
  NoMoveLeft,
  KillAllMonster,
  KillMonster,
  CompleteInTime,
  NoHurt,
  MaxJumpTime,
};
