/*
 * Ties remote keys to the static fields of RemoteConfig through one table, Rows(), which
 * restoring, registering and parsing all walk. Created loads the cache and then waits for the
 * service event; OnInit checks the service, registers defaults and starts the fetch. ParseData
 * finally reads the active values into the fields and refreshes the cache. The order matters:
 * defaults are taken from fields that the cache has already filled. Two lists of names have no row
 * and are read at the end of ParseData.
 */
#include "core/remote/remote_config.h"

#include <memory>

#include "core/config/config_loader.h"
#include "core/remote/remote_key.h"
#include "core/remote/remote_value.h"
#include "core/start/settings.h"
#include "core/start/system_controller.h"
#include "engine/services/services.h"

COMPONENT(RemoteConfig, Component) {}

namespace {

using R = RemoteConfig;
using namespace RemoteKey;

// Both is restored at start and written after a fetch. Written skips the restore, Read skips the
// write, and Not skips both, so a field with Written or Not has its built-in value until ParseData
// reads it.
enum class Cached { Both, Written, Read, Not };
// Own registers the field's present text and Empty registers "". With None, ParseData takes an
// empty text as no answer and leaves the field alone.
enum class Default { Own, Empty, None };  // what is registered with the service

struct Row {
  const char* key;
  // Refers to the static field, so reading through the const table still changes the setting.
  std::unique_ptr<RemoteValue> value;
  Cached cached = Cached::Both;
  Default registered = Default::Own;
};

// T has to be int, bool, float or std::string: PlainValue's members are defined for these four
// only, and another type fails at link time.
template <class T>
auto Value(T& field) {
  return std::make_unique<PlainValue<T>>(field);
}
template <class T>
auto Record(T& field) {
  return std::make_unique<RecordValue<T>>(field);
}
auto List(std::vector<std::string>& field) { return std::make_unique<TextListValue>(field); }

const std::vector<Row>& Rows() {
  // Built on first use and then kept. The rows are pushed one by one because a braced list would
  // have to copy them, which unique_ptr forbids.
  static const std::vector<Row> rows = [] {
    std::vector<Row> all;
    auto add = [&](const char* key, std::unique_ptr<RemoteValue> value, Cached cached = Cached::Both,
                   Default registered = Default::Own) {
      all.push_back({key, std::move(value), cached, registered});
    };
    add(KEY_SHOW_INTER_AT_LEVEL, Value(R::levelShowInterstitial));
    add(KEY_TIME_DELAY_NOTHANKS, Value(R::timeDelayNothanks));
    add(KEY_FORCE_PLAY_BEGIN, Value(R::forcePlayBegin));
    add(KEY_SHOW_POPUP_RATE_US, Value(R::levelShowPopupRateUs));
    add(KEY_SHOW_LUCKY_SPIN, Value(R::levelShowLuckySpin));
    add(KEY_SHOW_X2_LEVEL_REWARD, Value(R::levelShowX2Reward));
    add(KEY_SHOW_INTER_ON_RESUME_AT_LEVEL, Value(R::levelShowInterstitialResume));
    // Empty lets an empty answer clear the list: ParseData counts the "" as known, and
    // TextListValue drops the entries, cached ones included.
    add(KEY_SHOW_SPECIAL_SHOP, List(R::levelsSpecialShop), Cached::Both, Default::Empty);
    add(KEY_SHOW_ADS_BANNER, Value(R::showAdBanner));
    add(KEY_SHOW_NO_INTERNET, Value(R::showNoInternet));
    add(KEY_SHOW_DAILY_REWARD, Value(R::levelShowDailyReward));
    add(KEY_SHOW_AD_INTERS_FACEBOOK, Value(R::showIntersNextLevel));
    add(KEY_CHEST_REWARD, Value(R::chestReward));
    add(KEY_NOT_BACK_TO_MAIN, Value(R::levelBackToMain));
    add(KEY_NOT_BACK_TO_MAIN_AT, std::make_unique<NotBackToMainValue>(R::levelNotBackToMain), Cached::Not);
    add(KEY_TIME_DELAY_SHOW_INTER, Record(R::interstitialTimes), Cached::Both, Default::None);
    add(KEY_TIME_DELAY_SHOW_INTER_HOME, Record(R::interstitialTimesHome), Cached::Both, Default::None);
    add(KEY_SHOW_APP_OPEN, Value(R::showAppOpen));
    add(KEY_LEVEL_SHOW_BUTTON_SURVIVAL, Value(R::levelShowButtonSurvival));
    add(KEY_SHOW_IDLE_CHEST_INGAME, Value(R::showIdleChestIngame));
    add(KEY_LEVEL_SHOW_LEADER_BOARD, Value(R::levelShowLeaderBoard));
    add(KEY_SHOW_BUTTON_PAUSE_AT_LEVEL, Value(R::levelShowButtonPause));
    add(KEY_LEVELS_SHOW_RATE_US, List(R::levelsShowRateUs), Cached::Both, Default::None);
    add(KEY_RAMADAN_EVENT, Value(R::ramadan));
    add(KEY_SHOW_WORLD_TARGET, Value(R::showWorldTarget));
    add(KEY_SHOW_REPLAY_LEADERBOARD_COMPLETE, Value(R::showReplayLeaderBoardCompleted));
    add(KEY_SHOW_POP_UP_CHANGE_NAME_AT_LEVEL, Value(R::levelShowPopupChangeName));
    add(KEY_START_9CHEST_BEST_PRIZE_AT, Value(R::startBestPrize9Chest));
    add(KEY_USE_GOLD_SPIN, Value(R::useGoldSpin));
    add(KEY_BUTTON_AD_CUT_SCENE_STYLE, Value(R::buttonCutsceneStyle));
    add(KEY_SHOW_X4_EXTEND_RIGHT, Value(R::showX4ExtendRight));
    add(KEY_LEVEL_MOD_SHOW_BTN_WATCH_AD_X2, Value(R::levelModX2Button));
    add(KEY_CONFIG_SHOP_COIN_SKIN, Record(R::shopCoinSkinConfig));
    add(KEY_WORLD_LOOP_BEGIN, Value(R::worldLoopBegin));
    add(KEY_USE_NEW_MASK, Value(R::useVMask));
    add(KEY_SHOW_RATING_IN_PAUSE, Value(R::showRatingInPause));
    add(KEY_LEVEL_UNLOCK_RED_BLUE, Value(R::levelUnlockRedBlue));
    add(KEY_LEVEL_UNLOCK_STICK_FIGHT, Value(R::levelUnlockStickFight));
    add(KEY_SHOW_INTERSTITIAL_NPC_SALER, Value(R::showInterstitialNPCSaler));
    add(KEY_NUM_DEFAULT_HEART, Value(R::defaultHeart));
    add(KEY_RUNNING_EVENT, Value(R::runningEvent));
    add(KEY_LINK_DISCORD, Value(R::linkDiscord));
    add(KEY_SHOW_ADAPTIVE_BANNER, Value(R::adaptiveBanner));
    // With None an empty text leaves the cached list or the built-in 6, 8, 12 standing; for a
    // registered row it would clear the list.
    add(KEY_LEVEL_SHOW_POPUP_RAMADAN, List(R::levelsShowRamadan), Cached::Both, Default::None);
    add(KEY_RELOAD_INTER, Value(R::reloadInter));
    add(KEY_USE_ADS_PUBSCALE, Value(R::useAdsPubscale));
    add(KEY_SHOW_INTER_WIN, Value(R::showInterWin));
    add(KEY_FREE_RESCUE_SKIN, Value(R::freeRescueSkin), Cached::Both, Default::None);
    add(KEY_UI_POPUP_REVIVE, Value(R::uiPopupReviveVersion), Cached::Both, Default::None);
    add(KEY_DAILY_WORLD_CONFIG, Record(R::dailyChallengeConfig), Cached::Not);
    add(KEY_DELAY_INTER_AFTER_REWARD, Value(R::interAdAfterRewardedDelayDuration), Cached::Read);
    add(KEY_SHOW_BUTTON_SKIP_ON_REVIVE, Record(R::reviveSkipSetting), Cached::Not);
    add(KEY_HIDE_HIGH_BANNER, Value(R::hideHighBanner));
    add(KEY_BANNER_MODE, Record(R::bannerMode), Cached::Not);
    add(KEY_CONFIG_POPUP_COMPLETE_LEVEL, Record(R::popupCompleteLevelConfig), Cached::Not);
    add(KEY_CONFIG_SKIN_BUNDLE, Record(R::skinBundleConfig), Cached::Written);
    add(KEY_HIDE_TRY_RESCUE_SKIN, Value(R::hideTryRescueSkin), Cached::Read);
    add(KEY_CONFIG_UNIQUE_SKIN, Record(R::uniqueSkinConfig));
    add(KEY_CONFIG_INTER_BLOCK, Record(R::interAdBlockConfig));
    add(KEY_HOME_FEATURE_UNLOCK, Record(R::homeFeatureUnlockRemoteConfig), Cached::Not);
    add(KEY_HIDE_NINE_CHEST_AD, Value(R::hideNineChestAd), Cached::Read);
    add(KEY_SHOW_INTER_AT_PLACEMENT, Record(R::interPlacementShowConfig));
    add(KEY_NO_INTER_AT_LEVEL, std::make_unique<NumberListValue>(R::noInterAtLevel), Cached::Both, Default::None);
    add(KEY_SHOW_BUTTON_REPLAY_LEADERBOARD_AT, Value(R::levelShowReplayLeaderboard), Cached::Read);
    add(KEY_USE_INTER_ADS_BREAK, Value(R::useAdBreak));
    return all;
  }();
  return rows;
}

// Names that lead to further keys, or to nothing.
std::vector<std::string> NamesAt(const char* key) {
  std::string text(Trim(TheServices().remote->Text(key)));
  return text.empty() ? std::vector<std::string>() : Split(text, ',');
}

// Works in two steps: the list holds key names, and the text under such a key is the level to
// load. LEVEL_TEST_12 with the text "30" gives testLevels["12"] = "30"; a key with blank text is
// left out.
void ParseTestLevels() {
  // Starting empty drops replacements that have left the list.
  R::testLevels.clear();
  for (auto& name : NamesAt(KEY_LEVEL_TEST_LIST)) {
    std::string level(Trim(TheServices().remote->Text(name)));
    if (!level.empty()) R::testLevels[Replaced(name, "LEVEL_TEST_", "")] = level;
  }
}

std::string NewPlayerId() {
  std::string id;
  // Gives 32 hex digits in five groups, 36 characters with the dashes.
  for (int length : {8, 4, 4, 4, 12}) {
    if (!id.empty()) id += '-';
    for (int i = 0; i < length; ++i) id += "0123456789abcdef"[Random::Between(0, 16)];
  }
  return id;
}

void IntroducePlayer() {
  constexpr const char* kIdKey = "FIREBASE_UID";
  std::string id = Store::GetText(kIdKey, NewPlayerId());  // drawn in any case: a script meets the same chances later
  // Makes a newly drawn id last; one that was already stored is just written again.
  Store::SetText(kIdKey, id);
  auto& services = TheServices();
  services.analytics->SetUserId(id);
  services.analytics->SetUserProperty("user_id_prop", id);
  services.crashes->SetUserId(id);
}

}  // namespace

void RemoteConfig::Created() {
  KeepAcrossScenes(object);
  // Set before the cache is loaded, so that a cached link replaces it; without one, SetDefault
  // registers this link.
  linkDiscord = Setting("community-chat-link");
  LoadLocalData();
  SystemController::initFirebaseEvent.Listen(this, &RemoteConfig::OnInit);
}

void RemoteConfig::LoadLocalData() {
  // Has to come before the loop, since this row's Restore uses the present field as its fallback.
  hideHighBanner = true;  // what an empty cache says
  for (auto& row : Rows())
    if (row.cached == Cached::Both || row.cached == Cached::Read) row.value->Restore(row.key);
}

void RemoteConfig::OnInit() {
  // The answer may arrive after this component has gone, hence the test of self before its methods
  // are called.
  TheServices().remote->Check([self = Ref(this)](bool usable) {
    SystemVariable::firebaseReady = usable;
    if (usable) {
      IntroducePlayer();
      if (self) {
        self->SetDefault();
        self->FetchDataAsync();
      }
    }
    // Set last and on both outcomes, so whoever sees it true can rely on firebaseReady. It doesn't
    // mean that values have arrived: the fetch has only been started.
    SystemVariable::firebaseInitComplete = true;
  });
}

// Needs LoadLocalData to have run: a cached levelShowLuckySpin of 7 is registered as "7", not as
// the built-in 5. The four keys listed first have no row in the table.
void RemoteConfig::SetDefault() {
  std::map<std::string, std::string> defaults{{KEY_MAP_SORT_ORDER, ""},
                                              {KEY_SHOW_DECOR, "false"},
                                              {KEY_LEVEL_TEST_LIST, ""},
                                              {KEY_LEVELS_SHOW_SHOP_BOOSTER, ""}};
  for (auto& row : Rows())
    if (row.registered != Default::None) defaults[row.key] = row.registered == Default::Own ? row.value->Text() : "";
  TheServices().remote->SetDefaults(defaults);
}

void RemoteConfig::FetchDataAsync() {
  // Whatever the fetch gave: what the service holds active is read.
  TheServices().remote->Fetch(0, [](bool) { TheServices().remote->Activate([] { ParseData(); }); });
}

// Keeps the numbers from 0 up to and including the count of worlds. With 10 worlds the built-in 5,
// 6, 7, 8, 12, 13 becomes 8, 7, 6, 5. The list is reversed, not sorted, so it has to come in
// ascending order.
void RemoteConfig::FilterChallengeWorlds() {
  if (!ConfigLoader::instance || ConfigLoader::instance->worlds().empty()) return;
  auto& worlds = dailyChallengeConfig.worlds;
  int last = std::ssize(ConfigLoader::instance->worlds());
  std::erase_if(worlds, [&](int world) { return world < 0 || world > last; });
  std::ranges::reverse(worlds);
}

void RemoteConfig::ParseData() {
  for (auto& row : Rows()) {
    std::string text = TheServices().remote->Text(row.key);
    // An empty text still counts for a registered row, where it may be a real value such as an
    // empty list.
    bool known = !text.empty() || row.registered != Default::None;
    bool read = known && row.value->Read(text);
    // The field keeps its value here, and the cache entry goes whatever the row's Cached says.
    // Text that is present but unreadable leaves both the field and the cache entry untouched.
    if (!read && text.empty())
      Store::Delete(row.key);  // the service doesn't know it, or no longer
    else if (!read)
      LogWarning("RemoteConfig - {} can't be read and stays as it was", row.key);
    else if (row.cached == Cached::Both || row.cached == Cached::Written)
      row.value->Keep(row.key, text);
  }
  // Has to follow the loop, which may just have replaced the list of worlds.
  FilterChallengeWorlds();
  ParseTestLevels();
  levelsShowBoosterStore = NamesAt(KEY_LEVELS_SHOW_SHOP_BOOSTER);
  // The cache is flushed and the fields are complete before LoadConfigSuccess announces them.
  Store::Flush();
  SystemController::LoadConfigSuccess();
  fetchComplete = true;
}
