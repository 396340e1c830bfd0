/*
 * Holds the row types of the configuration tables and the small lookups over them. Each table is a
 * struct of vectors whose members are named in RECORD; rows refer to one another by keys such as a
 * mode, a skin name or a global level number, not by pointers. The lookups return pointers into
 * those vectors or copies of texts, so a table must stay unchanged while such a pointer is in use.
 * GameConfigObject also needs Init after reading, and PreTreasureConfig needs UpdatePreTreasureID
 * before claims are checked.
 */
#pragma once
// The game's hand-made tables, read once at start-up. Pictures, sounds and templates are named by their address.
#include <map>
#include <string>
#include <vector>

#include "core/level_types.h"
#include "core/types.h"
#include "engine/engine.h"

// The default type None stands for a level without a challenge.
struct LevelChallenge {
  LevelChallengeType challengeType = LevelChallengeType::None;
  int condition = 0;
  RECORD(challengeType, condition)
};

struct LevelConfig {
  std::string levelName, levelPath;  // the template is "level-" + levelPath
  LevelChallenge levelChallenge;
  RECORD(levelName, levelPath, levelChallenge)
};

// A world with its two separate level lists. Position in a list is the level index, so inserting
// or reordering rows shifts the meaning of saved progress and of global level numbers.
struct WorldLevelConfig {
  std::string worldName, worldPrefab, levelPrefab, levelPremiumPrefab, background, music;
  std::vector<LevelConfig> levels, premiumLevels;
  RECORD(worldName, worldPrefab, levelPrefab, levelPremiumPrefab, background, music, levels, premiumLevels)
};

// A row of a mode's level list.
struct LevelRedBlueConfig {
  LevelConfig level;
  RECORD(level)
};
using LevelStickConfig = LevelRedBlueConfig;
using LevelModePremiumConfig = LevelRedBlueConfig;
// Has the same member name, level, as the other mode rows, because the loader's LevelOfRow reads
// any of these row types through it.
struct LevelRamadanConfig {
  LevelConfig level;
  std::string rescueSkinId;
  RECORD(level, rescueSkinId)
};

struct BackgroundSource {
  Season season = Season::Spring;
  std::string background;
  RECORD(season, background)
};

// An empty name means that the mode has no music of that kind, and the loader then takes the
// caller's default.
struct MusicByGameMode {
  PlayMode playMode = PlayMode::Normal;
  std::string ingameMusic, homeMusic, bossFightMusic;
  RECORD(playMode, ingameMusic, homeMusic, bossFightMusic)
};

// Looked up by mainLevel, not by index. If two rows name the same mainLevel, the later one is
// ignored.
struct BonusLevelConfig {
  int index = 0;
  int mainLevel = 0;  // global number of the level after which it is offered
  std::string bonusLevelAssetRef;
  RECORD(index, mainLevel, bonusLevelAssetRef)
};

// The main table: worlds, level lists of the special modes, avatars, backgrounds and music. Bonus
// queries go to m_bonusLevelDict, so they find nothing until Init has run.
class GameConfigObject {
 public:
  std::vector<WorldLevelConfig> worlds;
  std::vector<LevelRamadanConfig> ramadanLevels;
  std::vector<LevelRedBlueConfig> redBlueLevels;
  std::vector<LevelStickConfig> stickLevels;
  std::vector<LevelModePremiumConfig> premiumModeLevels;
  std::vector<BonusLevelConfig> m_bonusLevelLevels;
  std::vector<std::string> m_playerAvatars, bossAvatars;
  std::vector<BackgroundSource> m_backgrounds;
  std::vector<MusicByGameMode> m_musicsByMode;
  RECORD(worlds, ramadanLevels, redBlueLevels, stickLevels, premiumModeLevels, m_bonusLevelLevels, m_playerAvatars,
         bossAvatars, m_backgrounds, m_musicsByMode)

  void Init();  // after reading
  bool CheckHasBonusLevel(int level) const { return m_bonusLevelDict.contains(level); }
  // Ask CheckHasBonusLevel first: at() throws std::out_of_range for a level without a bonus, here
  // and in GetBonusLevelIndex.
  const std::string& GetLevelBonusDataRef(int level) const { return m_bonusLevelDict.at(level).bonusLevelAssetRef; }
  int GetBonusLevelIndex(int mainLevel) const { return m_bonusLevelDict.at(mainLevel).index; }
  Image GetPlayerAvatar(std::string skinName, PlayMode playMode, bool updateByPlaymode) const;
  std::string GetBackground(Season season) const;  // "" for none
  // Replaces the whole list. Avatars are looked up in it at each request, so names missing from
  // the new list give no picture from then on.
  void UpdateBossAvatars(std::vector<std::string> avatars) { bossAvatars = std::move(avatars); }
  void UpdatePlayerAvatars(std::vector<std::string> avatars) { m_playerAvatars = std::move(avatars); }

 private:
  // Holds copies of the rows and is left out of RECORD. A change to m_bonusLevelLevels shows only
  // after another Init.
  std::map<int, BonusLevelConfig> m_bonusLevelDict;  // by main level
};

struct ButtonStyle {
  std::string buttonOkSprite, processSprite;
  Color color;
  RECORD(buttonOkSprite, processSprite, color)
};

struct CutsceneButtonStyleConfig {
  std::vector<ButtonStyle> styles;
  RECORD(styles)
};

struct ChallengeDescription {
  LevelChallengeType challengeType = LevelChallengeType::None;
  std::string content;  // "{0}" stands for the condition
  RECORD(challengeType, content)
};

struct ChallengeEvaluator {
  LevelChallengeType challengeType = LevelChallengeType::None;
  std::string evaluator;  // its template
  RECORD(challengeType, evaluator)
};

// The two tables are searched separately, so a challenge type needs a row in each; one may be
// there without the other.
struct LevelChallengeConfig {
  std::vector<ChallengeEvaluator> challengeConfigs;
  std::vector<ChallengeDescription> descriptions;
  RECORD(challengeConfigs, descriptions)

  std::string GetChallengeConfig(LevelChallengeType type) const;  // "" for none, as below
  std::string GetDescription(LevelChallengeType type) const;
};

enum class RewardType { Coin, Heart, AdsToken, Magnet, GoldPotion, Skin };

struct PreTreasureReward {
  RewardType rewardType = RewardType::Coin;
  int value = 0;
  bool isSpecial = false;
  RECORD(rewardType, value, isSpecial)
};

// One treasure spread over two levels, the chest in one and the key in another, both given as
// global level numbers. The same level may hold both, since LiesAt accepts either match.
struct PreTreasure {
  int chestLevel = 1;
  std::vector<PreTreasureReward> rewards;
  int fakeLevelIndexChest = 0, fakeLevelIndexKey = 0;
  std::string preTreasureID;
  RECORD(chestLevel, rewards, fakeLevelIndexChest, fakeLevelIndexKey, preTreasureID)

  bool LiesAt(int fakeLevelIndex) const {
    return fakeLevelIndexChest == fakeLevelIndex || fakeLevelIndexKey == fakeLevelIndex;
  }
};

struct PreTreasureRewardIcon {
  RewardType rewardType = RewardType::Coin;
  std::string icon;
  RECORD(rewardType, icon)
};

// Describes the treasures only; which of them are claimed is kept in MainModel::preTreasureClaimed
// by preTreasureID.
struct PreTreasureConfig {
  std::vector<PreTreasure> m_configs;
  std::vector<PreTreasureRewardIcon> m_rewardIcons;
  RECORD(m_configs, m_rewardIcons)

  const PreTreasure* GetTreasure(int fakeLevelIndex) const;
  bool LevelHasTreasureChest(int fakeLevelIndex) const;
  bool LevelHasTreasureKey(int fakeLevelIndex) const;
  bool PreTreasureClaimed(int fakeLevelIndex) const;
  std::string GetTreasureRewardIcon(RewardType rewardType) const;
  void UpdatePreTreasureID();  // "chest level-key level"
};

// One skin can bring several skills, so SkinContainSkill searches the list rather than comparing a
// single value.
struct UniqueSkin {
  std::string skinID;
  std::vector<BoosterType> skill;
  int condition = 5;  // rewarded ads that unlock it
  bool isSpecial = false;
  RECORD(skinID, skill, condition, isSpecial)
};

struct SkillDisplay {
  BoosterType boosterType = BoosterType::GoldPotion;
  std::string topRightIcon, underBallIcon, overBallIcon, effect;
  RECORD(boosterType, topRightIcon, underBallIcon, overBallIcon, effect)
};

// Skills hang on the skin, their icons and effects on the booster type, so skins with the same
// skill share one SkillDisplay row.
struct UniqueSkinConfig {
  std::vector<UniqueSkin> configs;
  std::vector<SkillDisplay> skillDisplays;
  RECORD(configs, skillDisplays)

  const UniqueSkin* GetUniqueSkin(const std::string& skinID) const;
  // Having a row in configs is what makes a skin unique; the pointer turns into true when one is
  // found.
  bool IsUniqueSkin(const std::string& skinID) const { return GetUniqueSkin(skinID); }
  bool SkinContainSkill(const std::string& skinID, BoosterType skill) const;
};

struct UnlockSkinConfigData {
  int m_id = 0;  // its position in the ladder
  std::string m_skinName, m_avatar;
  int m_starUnlockCount = 0;
  RECORD(m_id, m_skinName, m_avatar, m_starUnlockCount)
};

// The ladder of skins that collected stars unlock, in order.
struct UnlockSkinConfig {
  // GetUnlockData searches for m_id, while GetNextAvailableData uses the same number as an index.
  // Both agree only while each row's m_id equals its position, counted from 0.
  std::vector<UnlockSkinConfigData> m_unlockSkinConfigData;
  RECORD(m_unlockSkinConfigData)

  const UnlockSkinConfigData* GetUnlockData(int id) const;
  const UnlockSkinConfigData* GetNextAvailableData(int id) const;  // behind that place, not owned yet
};
