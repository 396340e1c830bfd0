/*
 * Looks up rows in the configuration tables by linear search and returns a pointer into the table,
 * a text or a picture. Most lookups go through FindRow, or through TextOf on top of it, so the
 * first matching row wins and a missing one gives null or an empty text. Two steps prepare data
 * after reading: Init builds the index of bonus levels, and UpdatePreTreasureID gives treasures
 * the identifiers by which claims are compared. What the player owns or has claimed isn't kept
 * here but asked of MainModel.
 */
#include "core/config/config_assets.h"

#include "core/main_model.h"

namespace {

// The first row whose member has that value; none when there is none.
template <class Row, class T>
const Row* FindRow(const std::vector<Row>& rows, T Row::*member, const std::type_identity_t<T>& value) {
  // T is deduced from the member alone; type_identity lets the value convert to it. The result
  // points into the vector, so it holds only until the table is changed.
  auto row = std::ranges::find(rows, value, member);
  return row == rows.end() ? nullptr : &*row;
}

// Finds a row by one member and returns another, as in season to background. A missing row gives
// an empty text.
template <class Row, class T, class Text>
std::string TextOf(const std::vector<Row>& rows, T Row::*member, T value, Text Row::*text) {
  auto* row = FindRow(rows, member, value);
  return row ? row->*text : "";
}

}  // namespace

void GameConfigObject::Init() {
  // Cleared first, because emplace leaves existing keys alone: a second Init would otherwise keep
  // the old rows.
  m_bonusLevelDict.clear();
  for (auto& level : m_bonusLevelLevels) m_bonusLevelDict.emplace(level.mainLevel, level);  // the first one wins
}

Image GameConfigObject::GetPlayerAvatar(std::string skinName, PlayMode playMode, bool updateByPlaymode) const {
  // The mode replaces the skin before the address is built, so RedBlue asks for "avatar-rb"
  // whatever skin was passed.
  if (updateByPlaymode && playMode == PlayMode::RedBlue) skinName = "rb";
  if (updateByPlaymode && playMode == PlayMode::StickFight) skinName = "Zero";
  std::string avatar = "avatar-" + skinName;
  // Only a listed avatar is loaded; an unlisted name gives an empty Image without trying the
  // address.
  return std::ranges::find(m_playerAvatars, avatar) == m_playerAvatars.end() ? Image() : Load<Texture>(avatar);
}

std::string GameConfigObject::GetBackground(Season season) const {
  return TextOf(m_backgrounds, &BackgroundSource::season, season, &BackgroundSource::background);
}

std::string LevelChallengeConfig::GetChallengeConfig(LevelChallengeType type) const {
  return TextOf(challengeConfigs, &ChallengeEvaluator::challengeType, type, &ChallengeEvaluator::evaluator);
}

std::string LevelChallengeConfig::GetDescription(LevelChallengeType type) const {
  return TextOf(descriptions, &ChallengeDescription::challengeType, type, &ChallengeDescription::content);
}

// Matches the level of the chest as well as that of the key, whereas the two tests below look at
// one side each.
const PreTreasure* PreTreasureConfig::GetTreasure(int fakeLevelIndex) const {
  auto found = std::ranges::find_if(m_configs, [&](auto& treasure) { return treasure.LiesAt(fakeLevelIndex); });
  return found == m_configs.end() ? nullptr : &*found;
}

bool PreTreasureConfig::LevelHasTreasureChest(int fakeLevelIndex) const {
  return FindRow(m_configs, &PreTreasure::fakeLevelIndexChest, fakeLevelIndex);
}

bool PreTreasureConfig::LevelHasTreasureKey(int fakeLevelIndex) const {
  return FindRow(m_configs, &PreTreasure::fakeLevelIndexKey, fakeLevelIndex);
}

// Chest and key share one identifier, so once it is claimed both levels report it. The identifiers
// must have been set by UpdatePreTreasureID, in the form the claims were saved in.
bool PreTreasureConfig::PreTreasureClaimed(int fakeLevelIndex) const {
  auto& claimed = MainModel::preTreasureClaimed;
  return std::ranges::any_of(m_configs, [&](auto& treasure) {
    return treasure.LiesAt(fakeLevelIndex) && std::ranges::find(claimed, treasure.preTreasureID) != claimed.end();
  });
}

std::string PreTreasureConfig::GetTreasureRewardIcon(RewardType rewardType) const {
  return TextOf(m_rewardIcons, &PreTreasureRewardIcon::rewardType, rewardType, &PreTreasureRewardIcon::icon);
}

const UniqueSkin* UniqueSkinConfig::GetUniqueSkin(const std::string& skinID) const {
  return FindRow(configs, &UniqueSkin::skinID, skinID);
}

// A skin without a row has no skills, so the answer is false.
bool UniqueSkinConfig::SkinContainSkill(const std::string& skinID, BoosterType skill) const {
  auto* skin = GetUniqueSkin(skinID);
  return skin && std::ranges::find(skin->skill, skill) != skin->skill.end();
}

const UnlockSkinConfigData* UnlockSkinConfig::GetUnlockData(int id) const {
  return FindRow(m_unlockSkinConfigData, &UnlockSkinConfigData::m_id, id);
}

const UnlockSkinConfigData* UnlockSkinConfig::GetNextAvailableData(int id) const {
  // The id serves as a position here, and the search starts one behind it. The max keeps a
  // negative id from turning into a huge unsigned number: -1 or less starts at the first row. Null
  // means that no later skin is left to unlock.
  for (std::size_t place = std::max(id + 1, 0); place < m_unlockSkinConfigData.size(); ++place)
    if (!MainModel::IsSkinUnlock(m_unlockSkinConfigData[place].m_skinName)) return &m_unlockSkinConfigData[place];
  return nullptr;
}

void PreTreasureConfig::UpdatePreTreasureID() {
  // A chest in level 3 with its key in level 7 becomes "3-7", replacing whatever was read. Moving
  // either one gives a new identifier, which earlier claims no longer match.
  for (auto& treasure : m_configs)
    treasure.preTreasureID = fmt::format("{}-{}", treasure.fakeLevelIndexChest, treasure.fakeLevelIndexKey);
}
