#pragma once
// The enumerations that all parts of the game share. Their numbers stand in saves, levels and reports.

enum class SceneType { Home, Game };

enum class PlayMode { Normal, Survival, Ramadan, RedBlue, StickFight, Premium, PremiumMode, DailyChallenge, Bonus };

enum class QuitGameReason { Back, Fail, Win, Restart, Skip, Replay, AutoReplay, SkipToBonus, Continue };

enum class PlayerType { Red, Blue };
