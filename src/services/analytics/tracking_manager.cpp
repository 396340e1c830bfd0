/*
 * Turns an event and its typed pairs into two forms, parameters for analytics and texts for
 * attribution, and holds them in two queues until they can be sent. Log merges repeated names,
 * fills in the common values and puts both forms on the queues of the one instance, which is
 * created when first needed. Its ISend coroutine then empties them frame by frame once
 * firebaseReady is set. User properties skip the queues.
 */
#include "services/analytics/tracking_manager.h"

#include "core/config/config_loader.h"
#include "core/running_level.h"
#include "core/save/data_key.h"
#include "core/start/game_asset_manager.h"
#include "core/start/system_controller.h"

COMPONENT(TrackingManager, Component) {}

namespace {

using Data = TrackingManager::Data;
using Pairs = TrackingManager::Pairs;

// Attribution takes text only, so an empty value becomes "" and true becomes "True".
struct AsText {
  std::string operator()(std::monostate) const { return ""; }
  std::string operator()(bool value) const { return value ? "True" : "False"; }
  std::string operator()(const std::string& value) const { return value; }
  std::string operator()(int value) const { return std::to_string(value); }
  std::string operator()(long long value) const { return std::to_string(value); }
  std::string operator()(float value) const { return ToText(value); }
  std::string operator()(double value) const { return ToText(value); }
};

// An empty value gives nullopt, which makes Log leave the parameter out. Integers widen to long
// long and floats to double, and a bool goes as the text "True" or "False".
struct AsParameter {
  std::optional<Parameter> operator()(std::monostate) const { return std::nullopt; }
  std::optional<Parameter> operator()(int value) const { return static_cast<long long>(value); }
  std::optional<Parameter> operator()(long long value) const { return value; }
  std::optional<Parameter> operator()(float value) const { return static_cast<double>(value); }
  std::optional<Parameter> operator()(double value) const { return value; }
  std::optional<Parameter> operator()(bool value) const { return AsText()(value); }
  std::optional<Parameter> operator()(const std::string& value) const { return value; }
};

auto Find(Pairs& pairs, const std::string& name) {
  return std::ranges::find(pairs, name, [](auto& pair) { return pair.first; });
}

// A value the caller gave is kept.
void AddMissing(Pairs& pairs, const std::string& name, Data value) {
  if (Find(pairs, name) == pairs.end()) pairs.emplace_back(name, std::move(value));
}

// A name given twice keeps its first place and its last value.
Pairs Merged(const Pairs& data) {
  // For a=1, b=2, a=3 the result is a=3, b=2.
  Pairs merged;
  for (auto& [name, value] : data) {
    auto known = Find(merged, name);
    known == merged.end() ? void(merged.emplace_back(name, value)) : void(known->second = value);
  }
  return merged;
}

void AddCommon(Pairs& pairs) {
  // The highest level needs the config, so until both are loaded an event goes out with the
  // caller's pairs alone.
  if (!ConfigLoader::instance || !GameAssetManager::loadComplete) return;
  AddMissing(pairs, "highest_game_level", TrackingManager::HighestLevelIndexString());
  AddMissing(pairs, "login_index", TrackingManager::CurrentDailyLoginIndex());
  if (RunningLevel()) AddMissing(pairs, "game_level_str", RunningLevel()->FakeLevel());
}

}  // namespace

TrackingManager& TrackingManager::m_api() {
  static Ref<TrackingManager> instance;
  if (!instance) {
    Object* object = NewObject("tracking");
    KeepAcrossScenes(object);
    instance = object->Add<TrackingManager>();
  }
  return *instance;
}

void TrackingManager::Log(const std::string& eventName, const Pairs& data) {
  Pairs pairs = Merged(data);
  AddCommon(pairs);
  Parameters parameters;
  Texts texts;
  for (auto& [name, value] : pairs) {
    // A name with an empty value is missing for analytics yet present as empty text for
    // attribution.
    if (auto parameter = std::visit(AsParameter(), value)) parameters.emplace_back(name, *parameter);
    texts[name] = std::visit(AsText(), value);
  }
  FirebaseLogEvent(eventName, std::move(parameters));
  AppsFlyerLogEvent(eventName, std::move(texts));
}

void TrackingManager::FirebaseLogEvent(const std::string& eventName, Parameters data) {
  m_api().m_firebaseQueue.emplace_back(eventName, std::move(data));
}

void TrackingManager::AppsFlyerLogEvent(const std::string& eventName, Texts data) {
  m_api().m_appsflyerQueue.emplace_back(eventName, std::move(data));
}

void TrackingManager::TrackingEditorLog(const std::string& eventName, const Texts& data) {
  std::string text = "=============================\nTracking: " + eventName;
  if (!data.empty()) text += "\nParameters:";
  for (const auto& [name, value] : data) text += fmt::format("\n{}: {}", name, value);
  LogInfo("{}", text);
}

// Takes effect at once instead of waiting for firebaseReady, so the caller has to do that, as
// AppsflyerManager does.
void TrackingManager::SetUserProperty(const std::string& name, const std::string& value) {
  TheServices().analytics->SetUserProperty(name, value);
}

void TrackingManager::Started() { Run(ISend(), Until::Destroyed); }

Task TrackingManager::ISend() {
  for (;;) {
    co_await EndOfFrame();
    // Holds back both queues, attribution included; events logged before then stay in order.
    if (!SystemVariable::firebaseReady) continue;
    if (!m_firebaseQueue.empty()) {
      // Moves the event out before the pop destroys its slot. One event per queue leaves in a
      // frame, so 10 waiting in each take 10 frames.
      auto [name, parameters] = std::move(m_firebaseQueue.front());
      m_firebaseQueue.pop_front();
      TheServices().analytics->Log(name, parameters);
    }
    if (!m_appsflyerQueue.empty()) {
      auto [name, texts] = std::move(m_appsflyerQueue.front());
      m_appsflyerQueue.pop_front();
      TheServices().attribution->Log(name, texts);
    }
  }
}

std::string TrackingManager::CurrentDailyLoginIndex() {
  return std::to_string(Store::GetInt(DataKey::DAILY_REWARD_PROCESS_COUNT));
}

std::string TrackingManager::CurrentLevelIndexString() { return std::to_string(GetLevel()); }

// Reads the config unchecked; AddCommon tests for it first.
std::string TrackingManager::HighestLevelIndexString() {
  return std::to_string(ConfigLoader::instance->fakeMapLevel());
}

int TrackingManager::SessionIndex() {
  static int s_sessionIndex = -1;
  // Counts up once per run: a stored 6 becomes 7, and later calls return that 7. Flushing right
  // away keeps the number from being used again if the app is killed.
  if (s_sessionIndex < 0) {
    constexpr const char* kKey = "vemoko_session_index";
    s_sessionIndex = Store::GetInt(kKey) + 1;
    Store::SetInt(kKey, s_sessionIndex);
    Store::Flush();
  }
  return s_sessionIndex;
}

bool NetworkUtil::IsOnline() { return NetworkReachable(); }
std::string NetworkUtil::ConnectionState() { return IsOnline() ? "online" : "offline"; }
