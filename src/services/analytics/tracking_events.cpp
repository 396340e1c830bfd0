// TrackingManager's named events that need more than one line.
#include "core/config/config_loader.h"
#include "core/main_model.h"
#include "services/analytics/kit_managers.h"
#include "services/analytics/tracking_manager.h"

namespace {

constexpr int kLastNumberedLevel = 50;  // levels up to this one have events of their own

// Turns a level and its world into the single number that events carry. It reads
// ConfigLoader::instance unchecked, so the config must be loaded before a caller gets here.
int Number(int level, int world) { return ConfigLoader::instance->GetFakeLevelIndex(level, world); }

TrackingManager::Pairs WithHeart() { return {{"heart", MainModel::totalHeart}}; }
TrackingManager::Pairs PremiumLevel(int level, int world) {
  // World 2, level 5 becomes "w2-l5".
  return {{"level_premium", fmt::format("w{}-l{}", world, level)}};
}

std::string BonusIndex(int level, int world) {
  // The config takes world before level here, the reverse of GetFakeLevelIndex.
  return std::to_string(ConfigLoader::instance->GetBonusLevelIndex(world, level));
}

// Both indices go out as text, and as "0" when no daily challenge is set.
void LogDaily(const char* eventName, const std::string& levelName) {
  auto& challenge = MainModel::dailyChallengeInfo;
  TrackingManager::Log(eventName, {{"game_level_str", levelName},
                                   {"game_level_index", std::to_string(challenge ? challenge->m_currentLevel : 0)},
                                   {"world_index", std::to_string(challenge ? challenge->m_currentWorld : 0)}});
}

}  // namespace

// Sends the number twice, as an integer and as text. Log only fills in missing names, so this
// game_level_str stays even if another level is running.
void TrackingManager::LogLevel(const std::string& eventName, int level, int world) {
  int n = Number(level, world);
  Log(eventName, {{"game_level", n}, {"game_level_str", std::to_string(n)}, {"login_index", CurrentDailyLoginIndex()}});
}

// Gives only the number itself; login_index, and game_level_str while a level runs, are left for
// Log to add.
void TrackingManager::LogGameLevel(const std::string& eventName, int level, int world) {
  Log(eventName, {{"game_level", Number(level, world)}});
}

// The level here comes from GetLevel, so without a game in progress it is the saved map level.
void TrackingManager::LogSkinAd(const std::string& eventName, const std::string& skin) {
  Log(eventName,
      {{"skin", skin}, {"game_level_str", CurrentLevelIndexString()}, {"login_index", CurrentDailyLoginIndex()}});
}

// key becomes the event name itself, not a parameter.
void TrackingManager::TrackingWithKey(const std::string& key) {
  Log(key, {{"game_level_str", CurrentLevelIndexString()}, {"login_index", CurrentDailyLoginIndex()}});
}

// --- Levels ---

void TrackingManager::StartLevel(int level, int world) {
  // For a level whose number is 50, this logs LEVEL_START_50 and then LEVEL_START; for 51 only the
  // second goes out.
  int n = Number(level, world);
  if (n <= kLastNumberedLevel) Log("LEVEL_START_" + std::to_string(n));
  Log("LEVEL_START", {{"game_level", n},
                      {"game_level_str", std::to_string(n)},
                      {"login_index", CurrentDailyLoginIndex()},
                      {"heart", MainModel::totalHeart}});
}

void TrackingManager::CompleteLevel(int level, int world, const std::string& completeFlow) {
  int n = Number(level, world);
  // The numbered completion goes to the social service as well, which gets it only if already
  // started, since that path has no queue. Number 12 gives COMPLETE_LEVEL_12 there and in Log,
  // followed by the general event.
  if (n <= kLastNumberedLevel) {
    std::string numbered = "COMPLETE_LEVEL_" + std::to_string(n);
    FacebookManager::TrackingCompleteLevel(numbered);
    Log(numbered);
  }
  // completeFlow is passed on unchanged as feature_name.
  Log("COMPLETE_LEVEL", {{"game_level", n},
                         {"game_level_str", std::to_string(n)},
                         {"login_index", CurrentDailyLoginIndex()},
                         {"heart", MainModel::totalHeart},
                         {"feature_name", completeFlow}});
}

// Unlike start and completion, a failure has no numbered event and no heart count.
void TrackingManager::FailLevel(int level, int world) { LogGameLevel("FAIL_LEVEL", level, world); }

// level_index is the bonus index from the config, while game_level_str keeps the ordinary number,
// so the two can differ.
void TrackingManager::StartBonusLevel(int level, int world) {
  Log("LEVEL_BONUS_START",
      {{"level_index", BonusIndex(level, world)}, {"game_level_str", std::to_string(Number(level, world))}});
}

void TrackingManager::CompleteBonusLevel(int level, int world, const std::string& completeType) {
  Log("LEVEL_BONUS_COMPLETE", {{"level_index", BonusIndex(level, world)},
                               {"game_level_str", std::to_string(Number(level, world))},
                               {"feature_name", completeType}});
}

// Premium events carry the raw world and level as one text, so they don't need the config for
// their own parameter.
void TrackingManager::StartLevelPremium(int level, int world) {
  Log("LEVEL_PREMIUM_START", PremiumLevel(level, world));
}
void TrackingManager::CompleteLevelPremium(int level, int world) {
  Log("COMPLETE_PREMIUM_LEVEL", PremiumLevel(level, world));
}
void TrackingManager::FailLevelPremium(int level, int world) { Log("FAIL_PREMIUM_LEVEL", PremiumLevel(level, world)); }
// Adds the level and login day to the premium pair explicitly, so they are sent even while Log
// still holds back the common values.
void TrackingManager::ReviveLevelPremium(int level, int world) {
  Pairs pairs = PremiumLevel(level, world);
  pairs.emplace_back("game_level_str", CurrentLevelIndexString());
  pairs.emplace_back("login_index", CurrentDailyLoginIndex());
  Log("WATCH_AD_REVIVE_PREMIUM", pairs);
}

// The index becomes part of the name: 3 gives SURVIVAL_START_3, so each level is an event of its
// own.
void TrackingManager::StartSurvivalLevel(int levelIndex) { Log("SURVIVAL_START_" + std::to_string(levelIndex)); }
void TrackingManager::CompleteSurvivalLevel(int level) { Log("SURVIVAL_COMPLETE_" + std::to_string(level)); }
// The start carries the total hearts and the completion doesn't; the RedBlue, Stick and
// PremiumMode pairs below follow the same split.
void TrackingManager::StartLevelRamadan(int levelIndex) {
  Log("RAMADAN_LEVEL_START_" + std::to_string(levelIndex), WithHeart());
}
void TrackingManager::CompleteLevelRamadan(int levelIndex) {
  Log("RAMADAN_LEVEL_COMPLETE_" + std::to_string(levelIndex));
}
void TrackingManager::StartLevelRedBlue(int levelIndex) {
  Log("LEVEL_START_RB_" + std::to_string(levelIndex), WithHeart());
}
void TrackingManager::CompleteLevelRedBlue(int levelIndex) { Log("COMPLETE_LEVEL_RB_" + std::to_string(levelIndex)); }
void TrackingManager::StartLevelStick(int levelIndex) {
  Log("LEVEL_START_ST_" + std::to_string(levelIndex), WithHeart());
}
void TrackingManager::CompleteLevelStick(int levelIndex) { Log("COMPLETE_LEVEL_ST_" + std::to_string(levelIndex)); }
void TrackingManager::StartLevelPremiumMode(int levelIndex) {
  Log("LEVEL_START_PREMIUM_MODE_" + std::to_string(levelIndex), WithHeart());
}
void TrackingManager::CompleteLevelPremiumMode(int levelIndex) {
  Log("COMPLETE_LEVEL_PREMIUM_MODE_" + std::to_string(levelIndex));
}

// levelName is sent as it comes, but the world and level indices are read from the current
// challenge, so log before that is replaced.
void TrackingManager::DailyChallengeStart(const std::string& levelName) { LogDaily("LEVEL_DAILY_START", levelName); }
void TrackingManager::DailyChallengeComplete(const std::string& levelName) {
  LogDaily("LEVEL_DAILY_COMPLETE", levelName);
}

// --- Videos watched and things seen ---

void TrackingManager::TrySkinAdsInGame(const std::string& skin) {
  Log("WATCH_AD_INGAME_TRY_SKIN",
      {{"game_level_str", CurrentLevelIndexString()}, {"login_index", CurrentDailyLoginIndex()}, {"skin", skin}});
}

void TrackingManager::WatchAdSkinRandom(const std::string& skin) {
  Log("WATCH_AD_SKIN_RANDOM",
      {{"game_level_str", CurrentLevelIndexString()}, {"login_index", CurrentDailyLoginIndex()}, {"skin", skin}});
}

void TrackingManager::ShopCoinSkinGetAllWatchAd() {
  // game_level is the saved map level and game_level_str the one from GetLevel, so they can differ
  // during a game.
  Log("WATCH_AD_GET_ALL_COIN_SKIN", {{"game_level", ConfigLoader::instance->fakeMapLevel()},
                                     {"game_level_str", CurrentLevelIndexString()},
                                     {"login_index", CurrentDailyLoginIndex()}});
}

void TrackingManager::WatchAdsDoCutScene(const std::string& level) {
  // Both names get the same text, so game_level is a string in this event and not an integer as in
  // LogLevel.
  Log("WATCH_AD_CUTSCENE_BUTTON_ADS",
      {{"game_level", level}, {"game_level_str", level}, {"login_index", CurrentDailyLoginIndex()}});
}

void TrackingManager::BuyTheme(const std::string& decoName, const std::string& decoData) {
  Log("BUY_THEME", {{"deco_name", decoName}, {"deco_id", decoData}});
}

void TrackingManager::GetAdsTheme(const std::string& decoName, const std::string& decoData) {
  Log("WATCH_AD_GET_THEME", {{"deco_name", decoName},
                             {"deco_id", decoData},
                             {"game_level_str", CurrentLevelIndexString()},
                             {"login_index", CurrentDailyLoginIndex()}});
}

void TrackingManager::ImpressionIdleChestIngame(int chestIndex) {
  Log("IMPRESSION_IDLE_CHEST_INGAME", {{"idle_chest", chestIndex}});
}

void TrackingManager::ImpressionDailyProgress(int chestIndex) {
  // Sent as text, whereas the idle chest index above stays an integer.
  Log("IMPRESSION_DAILY_PROGRESS", {{"value", std::to_string(chestIndex)}});
}

void TrackingManager::CutsceneBoardSave(int level, int world) {
  LogGameLevel("IMPRESSION_INGAME_CUTSCENE_BOARD_SAVE", level, world);
}

void TrackingManager::ShowInterstitialEvent(const std::string& eventName) {
  // The caller's name goes into a parameter, so all of these share one event; ShowInterstitial
  // builds a separate event name for each instead.
  Log("INTERSTITIAL_PLAY_EVENT", {{"event_name", eventName},
                                  {"game_level_str", CurrentLevelIndexString()},
                                  {"login_index", CurrentDailyLoginIndex()}});
}

void TrackingManager::ShowInterstitialShopIngame(int level, int world) {
  LogLevel("INTERSTITIAL_CHECK_POINT_SHOP", level, world);
}

// An empty network is reported as "unknown" so that the parameter still has a value.
void TrackingManager::BannerAdClicked(const std::string& adPlatform, const std::string& adNetwork) {
  Log("IMPRESSION_BANNER_CLICKED", {{"ad_platform", adPlatform},
                                    {"ad_unit_name", "banner"},
                                    {"ad_source", adNetwork.empty() ? "unknown" : adNetwork}});
}

void TrackingManager::ShowImpressionPubscaleInGame(int level, int world) {
  LogGameLevel("IMPRESSION_PUBSCALE_INGAME", level, world);
}
void TrackingManager::LoadImpressionPubscaleInGame(int level, int world) {
  LogGameLevel("IMPRESSION_PUBSCALE_INGAME_LOAD", level, world);
}
