#pragma once
// What levels and skins are described with. The numbers stand in saves, levels and reports.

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
