/*
 * Offers static functions for reporting, so callers need no instance. Nearly all of them end in
 * Log, either directly or through a helper that adds the level, the skin or the login day, and
 * differ in event name and parameters. Another group follows one level attempt, which
 * TrackLevelStart has to open before losses and an end are reported. The instance behind the
 * functions holds just the two queues and the coroutine that drains them. SetUserProperty and
 * TrackingEditorLog go round the queues.
 */
#pragma once
// The one way to report what happens to the analytics and attribution services. One call per event; Log adds what all
// events carry and queues them, and one event a frame leaves each queue once the services are ready.
#include <deque>
#include <map>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "core/level_types.h"
#include "engine/engine.h"
#include "engine/services/services.h"

class TrackingManager : public Component {
 public:
  using Data = std::variant<std::monostate, int, long long, float, double, bool, std::string>;
  using Pairs = std::vector<std::pair<std::string, Data>>;
  using Texts = std::map<std::string, std::string>;

  // A name given twice counts with its last value, and the common values only fill in names that
  // data lacks.
  static void Log(const std::string& eventName, const Pairs& data = {});
  // Skips the merging and the common values, so the caller supplies everything.
  static void FirebaseLogEvent(const std::string& eventName, Parameters data);     // analytics only, as it is
  static void AppsFlyerLogEvent(const std::string& eventName, Texts data);         // attribution only, as it is
  // Nothing is queued or sent; the map puts the parameters in alphabetical order.
  static void TrackingEditorLog(const std::string& eventName, const Texts& data);  // to the log only
  static void SetUserProperty(const std::string& name, const std::string& value);

  // Read from the store at each call, so an event carries the value at logging time, not at
  // sending time.
  static std::string CurrentDailyLoginIndex();
  static std::string CurrentLevelIndexString();  // of the running level; of the saved progress without one
  // Call it only after the config is loaded, since it doesn't test for that.
  static std::string HighestLevelIndexString();
  // The first call in a run raises the stored number, so it grows only in runs that ask for it.
  static int SessionIndex();

  // --- The attempt at a level: opened when it stands, closed once with its outcome ---
  static void TrackLevelStart();
  // Does nothing unless an attempt is open, and leaves it open.
  static void TrackLevelFail();
  static void TrackLevelContinue();
  // On success the fail reason is sent as "none", whatever was set during the attempt.
  static void TrackLevelEnd(bool success);
  // Replaces an earlier reason. TrackLevelStart resets it, so set it after the start and before
  // the loss is reported.
  static void SetFailReason(const std::string& reason);
  static void SetFailReasonIfNone(const std::string& reason);
  // Doesn't check for an open attempt, and a count made before TrackLevelStart is lost there.
  static void CountBoosterUsed(BoosterType type);
  static void ResetBoosterUsage();
  static std::string GetPlayMode();
  static std::string GetPlacement();
  static int GetLevel();
  static int GetGoalCount();
  static int GetGoalsAchieved();
  // Whole seconds of real time since the latest start; it goes on growing after the end.
  static int GetPlayingTime();
  // Added after the caller's pairs, so on a shared name the value from here wins when Log merges
  // them.
  static void AppendSessionContext(Pairs& pairs);
  static void AppendBoosterAmounts(Pairs& pairs);

  // --- Levels begun and completed, by mode ---
  static void StartLevel(int level, int world);
  static void CompleteLevel(int level, int world, const std::string& completeFlow);
  static void FailLevel(int level, int world);
  static void StartBonusLevel(int level, int world);
  static void CompleteBonusLevel(int level, int world, const std::string& completeType);
  // Reports world and level as one text; StartLevelPremiumMode is a different event with the index
  // in its name.
  static void StartLevelPremium(int level, int world);
  static void CompleteLevelPremium(int level, int world);
  static void FailLevelPremium(int level, int world);
  static void StartSurvivalLevel(int levelIndex);
  static void CompleteSurvivalLevel(int level);
  static void StartLevelRamadan(int levelIndex);
  static void CompleteLevelRamadan(int levelIndex);
  static void StartLevelRedBlue(int levelIndex);
  static void CompleteLevelRedBlue(int levelIndex);
  static void StartLevelStick(int levelIndex);
  static void CompleteLevelStick(int levelIndex);
  static void StartLevelPremiumMode(int levelIndex);
  static void CompleteLevelPremiumMode(int levelIndex);
  static void DailyChallengeStart(const std::string& levelName);
  static void DailyChallengeComplete(const std::string& levelName);

  // --- Rewards earned by a video ---
  static void ReviveLevel(int level, int world) { LogLevel("WATCH_AD_REVIVE", level, world); }
  static void ReviveLevelPremium(int level, int world);
  // Same parameters as SkipLevelInGame; only the event name tells the two apart.
  static void SkipLevelHome(int level, int world) { LogLevel("WATCH_AD_SKIP_LEVEL", level, world); }
  static void SkipLevelInGame(int level, int world) { LogLevel("WATCH_AD_INGAME_SKIP_LEVEL", level, world); }
  static void WatchAdsGameZazEror(int level, int world) { LogLevel("WATCH_AD_INGAME_X4_SIZE", level, world); }
  // This and the following one-liners differ only in event name. TrackingWithKey takes the level
  // from the game's state, so call them before that moves on to another level.
  static void WatchAdsGameLive() { TrackingWithKey("WATCH_AD_INGAME_LIVE"); }
  static void WatchAdsGameCoin() { TrackingWithKey("WATCH_AD_INGAME_COIN"); }
  static void WatchAdsGameMagnet() { TrackingWithKey("WATCH_AD_INGAME_MAGNET"); }
  static void WatchAdsIngameTeleport() { TrackingWithKey("WATCH_AD_INGAME_COIN_TELEPORT"); }
  static void WatchAdsIngameX4Extend() { TrackingWithKey("WATCH_AD_EXTEND_X4_SIZE"); }
  static void WatchAdsGoldPotion() { TrackingWithKey("WATCH_AD_INGAME_GOLD_POTION"); }
  static void WatchAdButtonIngame() { TrackingWithKey("WATCH_AD_BUTTON_INGAME"); }
  static void WatchAdsGetAllLuckyChest() { TrackingWithKey("WATCH_AD_INGAME_LUCKY_GET_ALL"); }
  static void WatchAdIngameIdleChest() { TrackingWithKey("WATCH_AD_INGAME_IDLE_CHEST"); }
  static void WatchAdsX2Reward() { TrackingWithKey("WATCH_AD_X2REWARD"); }
  static void LuckySpin() { TrackingWithKey("WATCH_AD_LUCKY_SPIN"); }
  static void LuckySpinX2() { TrackingWithKey("WATCH_AD_LUCKY_SPIN_X2"); }
  static void KeyTreasure() { TrackingWithKey("WATCH_AD_TREASURE_KEY"); }
  static void DailyRewardX2() { TrackingWithKey("WATCH_AD_DAILY_REWARD_X2"); }
  static void ChestReward() { TrackingWithKey("WATCH_AD_CHEST"); }
  // The name is appended as given, without a change of case.
  static void WatchAdsBuyBooster(const std::string& name) { TrackingWithKey("WATCH_AD_BUY_BOOSTER_" + name); }
  static void TrySkinAdsInGame(const std::string& skin);
  static void WatchAdSkinRandom(const std::string& skin);
  // The four skin events from here on share LogSkinAd, which sends skin, level and login day.
  static void WatchAdsTrySkin(const std::string& skinId) { LogSkinAd("WATCH_AD_TRY_SKIN", skinId); }
  static void WatchAdsUnlockSkin(const std::string& skinId) { LogSkinAd("WATCH_AD_UNLOCK_SKIN", skinId); }
  static void WatchAdsGetUniqueSkin(const std::string& skinId) { LogSkinAd("WATCH_AD_GET_UNIQUE_SKIN", skinId); }
  static void WatchAdsKeepSkin(const std::string& skin) { LogSkinAd("WATCH_AD_KEEP_SKIN", skin); }
  static void ShopCoinSkinGetAllWatchAd();
  static void WatchAdsDoCutScene(const std::string& level);

  // --- Other events with parameters ---
  static void TrackingWithKey(const std::string& key);  // the running level and the day of login go with it
  // All actions share one event, told apart by the parameter.
  static void IngameAction(const std::string& key) { Log("INGAME_ACTION", {{"ingame_action", key}}); }
  static void UnlockSkin(const std::string& skinId) { Log("UNLOCK_SKIN", {{"skin", skinId}}); }
  // The weapon's id goes under "skin" too, so only the event name separates it from UnlockSkin.
  static void UnlockWeapon(const std::string& skinId) { Log("UNLOCK_WEAPON", {{"skin", skinId}}); }
  static void BuyUniqueSkin(const std::string& skinId) { Log("BUY_UNIQUE_SKIN", {{"skin", skinId}}); }
  static void BuyCoinSkinRandom(const std::string& skin) { Log("BUY_COIN_SKIN_RANDOM", {{"skin", skin}}); }
  // Passed as an integer, so analytics gets a number and attribution its text.
  static void BuySpinGold(int value) { Log("BUY_SPIN_GOLD", {{"value", value}}); }
  static void BuyTheme(const std::string& decoName, const std::string& decoData);
  static void GetAdsTheme(const std::string& decoName, const std::string& decoData);
  static void ImpressionIdleChestIngame(int chestIndex);
  static void ImpressionDailyProgress(int chestIndex);
  // Shares its event with ImpressionIconTreasure; event_name is "unique" here and "special" there.
  static void ImpressionIconUnique() { Log("IMPRESSION_SKIN_GET_FROM", {{"event_name", "unique"}}); }
  static void ImpressionIconTreasure() { Log("IMPRESSION_SKIN_GET_FROM", {{"event_name", "special"}}); }
  static void ImpressionNPCSaler(int level, int world) { LogGameLevel("IMPRESSION_INGAME_NPC_SALER", level, world); }
  static void CutsceneBoardSave(int level, int world);
  // Upper-cases the name, so "shop" logs INTERSTITIAL_SHOP.
  static void ShowInterstitial(const std::string& name) { TrackingWithKey("INTERSTITIAL_" + ToUpper(name)); }
  static void ShowInterstitialEvent(const std::string& eventName);
  static void ShowInterstitialShopIngame(int level, int world);
  static void BannerAdClicked(const std::string& adPlatform, const std::string& adNetwork);
  static void ShowImpressionPubscaleInGame(int level, int world);
  static void LoadImpressionPubscaleInGame(int level, int world);

  // --- What ads earned ---
  static void AdsIronSourceImpression(const ::Impression& data);
  static void AdsAdmobImpression(const PaidValue& value, const std::string& adUnit);
  static void AppOpenAdRevenue(const PaidValue& value, const std::string& adUnit);
  // The fields default to empty text and 0, so a report can be filled in part.
  struct RevenueReport {
    std::string adFormat, location, adNetwork, creativeId;
    double revenue = 0;
    std::string instanceId, precision, currency, adUnitIdentifier, mediationType;
  };
  static void LogAdRevenueSdk(const RevenueReport& report);
  static std::string MapAdFormat(const std::string& adFormat);

  // --- Events by name alone ---
  static void Impression(const std::string& key) { Log(key); }
  // Without data of their own these events still get the common values from Log. The literal
  // identifies the event at the services, so changing it splits its counts in two.
  static void LoadingStart() { Log("LOADING_START"); }
  static void LoadingEnd() { Log("LOADING_FINISH"); }
  static void InterstitialShow() { Log("interstial_show"); }
  static void InterstitialComplete() { Log("interstial_show_completed"); }
  static void VideoRewardShow() { Log("rewarded_show"); }
  static void VideoRewardComplete() { Log("rewarded_show_complete"); }
  // The rate becomes part of the name, so each distinct value makes a separate event.
  static void UserWatchInterstitialsRate(const std::string& rate) { Log("USER_WATCH_INTER_" + rate); }
  static void UserWatchRewardedRate(const std::string& rate) { Log("USER_WATCH_REWARD_" + rate); }
  static void ImpressionShowPopupBoosterStore() { Log("IMPRESION_SHOW_SHOP_BOOSTER"); }
  static void ImpressionClickShopBooster() { Log("IMPRESSION_BUTTON_SHOP_BOOSTER"); }
  static void ImpressionUniqueSkin() { Log("IMPRESSION_UNIQUE_SKIN"); }
  static void ImpressionRatingInPause() { Log("IMPRESSION_RATING_IN_PAUSE"); }
  static void ImpressionSurvival() { Log("IMPRESSION_SURVIVAL"); }
  static void ImpressionRestartSurvival() { Log("IMPRESSION_RESTART_SURVIVAL"); }
  static void ImpressionRamadan() { Log("IMPRESSION_BUTTON_RAMADAN"); }
  static void SpecialShopOpen() { Log("SPECIAL_SHOP_OPEN"); }
  static void SpecialShopBuySkin() { Log("SPECIAL_SHOP_BUY_SKIN"); }
  static void SpecialShopBuyCoin() { Log("SPECIAL_SHOP_BUY_COIN"); }
  static void SpecialShopBuyLive() { Log("SPECIAL_SHOP_BUY_LIVE"); }
  static void TreasureOpen() { Log("TREASURE_OPEN"); }
  static void ClaimLeaderBoadCompleted() { Log("LEADERBOARD_COMPLETE"); }
  static void ShowImpressionPubscaleShopSkin() { Log("IMPRESSION_PUBSCALE_SHOP_SKIN"); }
  static void ShowImpressionPubscaleBooster() { Log("IMPRESSION_PUBSCALE_BOOSTER"); }
  static void ShowImpressionPubscaleUniqueSkin() { Log("IMPRESSION_PUBSCALE_UNIQUE_SKIN"); }
  static void ShowImpressionPubscalePause() { Log("IMPRESSION_PUBSCALE_PAUSE"); }
  static void ShowImpressionPubscaleRivive() { Log("IMPRESSION_PUBSCALE_RIVIVE"); }
  static void ShowImpressionPubscaleUnlockSkin() { Log("IMPRESSION_PUBSCALE_UNLOCK_SKIN"); }
  static void ShowImpressionPubscaleLB() { Log("IMPRESSION_PUBSCALE_LEADERBOARD"); }
  static void ShowImpressionPubscaleModeSelection() { Log("IMPRESSION_PUBSCALE_MODE_SELECTION"); }
  static void ATTrackingAllowed() { Log("ATT_IOS_ALLOW"); }
  static void ATTrackingDenied() { Log("ATT_IOS_NOT_ALLOW"); }

  // Starts ISend; until it has run, logged events just wait in the queues.
  void Started() override;

 private:
  static TrackingManager& m_api();  // made on first use
  static void LogLevel(const std::string& eventName, int level, int world);
  static void LogGameLevel(const std::string& eventName, int level, int world);
  static void LogSkinAd(const std::string& eventName, const std::string& skin);
  Task ISend();

  // First in, first out, so events reach the service in the order they were logged.
  std::deque<std::pair<std::string, Parameters>> m_firebaseQueue;
  // Separate from the other queue because AppsFlyerLogEvent and FirebaseLogEvent can each add to
  // one alone, so the lengths may differ.
  std::deque<std::pair<std::string, Texts>> m_appsflyerQueue;
};

namespace NetworkUtil {
bool IsOnline();
std::string ConnectionState();  // "online" or "offline"
}  // namespace NetworkUtil
