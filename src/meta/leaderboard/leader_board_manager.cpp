/*
 * Logs the player in to the leaderboard server, then fetches lists and sends scores and names for
 * whoever raises the controller's events. Every request goes through Send, and after the login
 * Result turns each reply into a record or nothing. The login comes first, since the other
 * requests need the user id it leaves in m_user. The latest list and the latest ranks around the
 * player are kept for panels to read.
 */
#include "meta/leaderboard/leader_board_manager.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/running_level.h"
#include "core/start/settings.h"

COMPONENT(LeaderBoardManager, Component) { FIELDS(BASE_URL); }

namespace {

constexpr const char* KEY_USER = "leader_board_user";
constexpr const char* KEY_READY = "leader_board_ready";
constexpr double TIME_RESPONE_TOP_USER = 5;
constexpr std::size_t kTopRows = 10, kNearbyRows = 100;
constexpr std::size_t kLongestLog = 2000;

// The user id is all that proves who a player is: only https may carry it, or a server on this machine.
bool MayCarryIds(std::string_view url) {
  if (url.starts_with("https://")) return true;
  constexpr std::string_view kPlain = "http://";
  if (!url.starts_with(kPlain)) return false;
  const auto parts = Split(url.substr(kPlain.size()), ':');
  const bool onlyPort = parts.size() == 1 || (parts.size() == 2 && ParseInt(parts[1]));
  return onlyPort && (parts[0] == "localhost" || parts[0] == "127.0.0.1");
}

std::string Encoded(std::string_view text) {
  std::string encoded;
  for (char c : text) {
    const bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
                       std::string_view("-._~").find(c) != std::string_view::npos;
    // This works byte by byte, so "é" in UTF-8 becomes "%C3%A9". The cast keeps bytes above 7F
    // from counting as negative numbers.
    plain ? encoded += c : encoded += fmt::format("%{:02X}", static_cast<unsigned char>(c));
  }
  return encoded;
}

// Like ParseRecord, but silent: its log line would quote what may be a user id.
template <class T>
std::optional<T> ReadQuietly(const Json& json) try {
  if (json.is_null()) return std::nullopt;
  T record;
  ReadJson(json, record);
  return record;
} catch (const BadData&) {
  return std::nullopt;
}

// Goes down through nested objects and arrays, and replaces a "user_id" whole, whatever type its
// value has.
void Mask(Json& json) {
  if (json.is_object())
    for (auto& [name, value] : json.items()) name == "user_id" ? void(value = "***") : Mask(value);
  else if (json.is_array())
    for (std::size_t i = 0; i < json.size(); ++i) Mask(json[i]);
}

// What the log may show of a reply.
std::string Masked(Json json, const std::string& userId) {
  if (json.is_null()) return "(unreadable)";
  Mask(json);
  std::string text = json.dump(-1, ' ', true);
  // The id may also stand under another name or within a longer text, where Mask does not look.
  if (!userId.empty()) text = Replaced(text, userId, "***");
  return text.size() <= kLongestLog ? text : text.substr(0, kLongestLog) + "...";
}

void KeepFirst(std::size_t most, Json& data, std::string_view list) {
  // A reply without the list, or with something other than an array there, stays as it is and is
  // left for ReadQuietly to judge.
  if (!data.is_object() || !data.contains(list) || !data[list].is_array() || data[list].size() <= most) return;
  Json first = Json::array();
  for (std::size_t i = 0; i < most; ++i) first.push_back(data[list][i]);
  data[list] = std::move(first);
}

// Long lists are cut before anything else sees them, so both the log and the records get at most
// 10 top rows and 100 nearby ones. An unreadable body gives null, which ReadQuietly turns into
// nothing.
Json ReadReply(const std::string& body) {
  Json reply = Json::parse_or_null(body);
  if (reply.is_object() && reply.contains("data")) {
    KeepFirst(kTopRows, reply["data"], "top_users");
    KeepFirst(kNearbyRows, reply["data"], "nearby_ranks");
  }
  return reply;
}

// Looks once a second, without a limit, so the tasks that wait here send nothing until the config
// is there.
Task IConfigReady() {
  while (!ConfigLoader::instance) co_await RealSeconds(1);
}

}  // namespace

void LeaderBoardManager::Created() {
  KeepAcrossScenes(object);
  // A second instance stops here and does not listen, or each event would be handled twice.
  if (api) return;
  api = this;
  if (BASE_URL.empty()) BASE_URL = Setting("leaderboard-host");
  MainModel::hasLeaderBoardServer = !BASE_URL.empty();
  MainController::initLeaderBoardEvent.Listen(this, &LeaderBoardManager::Init);
  MainController::getTopUserEvent.Listen(this, &LeaderBoardManager::GetTopUser);
  MainController::fetchTopUserEvent.Listen(this, &LeaderBoardManager::FetchTopUser);
  MainController::updateLeaderBoardEvent.Listen(this, &LeaderBoardManager::UpdateData);
}

// --- Who the player is ---

void LeaderBoardManager::Init() {
  // The saved user is read even when no server is set, as NameUser can still give the saved name.
  LoadData();
  if (m_login || BASE_URL.empty()) return;
  if (!MayCarryIds(BASE_URL)) return LogWarning("The leaderboard server needs an https address");
  m_loggingIn.Run(this, ILogin(), Until::Destroyed);
}

void LeaderBoardManager::LoadData() {
  if (Store::Has(KEY_USER)) m_user = ReadQuietly<LoginInfo>(Json::parse_or_null(Store::GetText(KEY_USER, "{}")));
  m_firsTime = Store::Has(KEY_READY);
}

void LeaderBoardManager::SaveData() const {
  Store::SetText(KEY_USER, RecordText(*m_user));
  if (m_firsTime) Store::SetInt(KEY_READY, 1);
  Store::Flush();
}

std::string LeaderBoardManager::NameUser() const {
  if (ready()) return "You";
  return m_user ? m_user->name : "";
}

// Asks again a second after a failed request, a refusal or an empty id, for as long as the
// component lives. Only a success or a reply of the wrong shape ends it. Without a saved user it
// sends an empty id, and the one in the answer is kept for the next start.
Task LeaderBoardManager::ILogin() {
  while (true) {
    const LoginRequest request{m_user ? m_user->user_id : ""};
    const WebReply reply = co_await Post("/user/login", request);
    if (reply.Ok()) {
      const auto answer = ReadQuietly<ResponseInfo<LoginInfo>>(ReadReply(reply.body));
      if (!answer) co_return;  // whatever answers there, it is no leaderboard
      if (answer->Ok() && !answer->data->user_id.empty()) {
        m_login = true;
        m_user = answer->data;
        SaveData();
        // This comes last because GetTopUser tests m_login and the request reads m_user. Called
        // any earlier, it would only note the level again.
        FetchAfterLogin();
        co_return;
      }
    }
    co_await RealSeconds(1);
  }
}

void LeaderBoardManager::FetchAfterLogin() {
  // Only the last level asked for is kept, so of several early calls just one list is fetched, and
  // it takes precedence over the podium's.
  if (m_levelWanted) return GetTopUser(*m_levelWanted);
  // The game may have begun inside a level, whose podium waits for its list.
  if (RemoteConfig::forcePlayBegin && RunningLevel() && RunningLevel()->HasLeaderBoard())
    FetchTopUser(ConfigLoader::instance->fakeMapLevel());
}

void LeaderBoardManager::UpdateUser(const std::string& newName) {
  if (m_login) Run(IUpdateUser(newName), Until::Destroyed);
}

// The name is taken by value, since the task goes on after UpdateUser has returned and the
// caller's string may be gone by then.
Task LeaderBoardManager::IUpdateUser(std::string newName) {
  const double began = Time::RealNow();
  co_await IConfigReady();
  LogInfo("[DEBUG] - Name User = {} - New Name = {}", m_user->name, newName);
  const LoginInfo request{m_user->user_id, newName, m_user->avatar};
  const WebReply reply = co_await Post("/user/update", request);
  const auto user = Result<LoginInfo>(reply, "Update User", "Update data", began);
  if (!user || user->user_id.empty()) {
    LogInfo("[DEBUG] - Time: {:.2f} - Server null data", Time::RealNow() - began);
    co_return;
  }
  // What the server answered is kept, not what was sent, and it is saved before the listeners hear
  // of it.
  m_user = user;
  SaveData();
  onUpdateUserResultEvent();
}

// --- Lists ---

void LeaderBoardManager::GetTopUser(int level) {
  if (!m_login) {
    m_levelWanted = level;
    return;
  }
  // Stopped even when the kept list will do, so that an older request cannot deliver its list
  // after this one.
  m_coroutineGetTop.Stop();
  // The time runs from the start of the latest request of either kind, not from its reply: after
  // one at 10 s, the kept list serves until just before 15 s, if it is of the same level.
  const bool recent = Time::RealNow() - m_timeResponeTopUser < TIME_RESPONE_TOP_USER;
  if (recent && level == m_topUserLevel.level) return onUpdateTopUserEvent(m_topUserLevel);
  m_coroutineGetTop.Run(this, IAskForList(level, "get", &onUpdateTopUserEvent), Until::Destroyed);
}

void LeaderBoardManager::FetchTopUser(int level) {
  // This runs outside the slot, so a fetch and a get do not stop each other.
  if (m_login) Run(IAskForList(level, "fetch", &fetchLoginUserEvent), Until::Destroyed);
}

Task LeaderBoardManager::IAskForList(int level, const char* action, Event<TopRankInfo>* arrived) {
  const double began = m_timeResponeTopUser = Time::RealNow();
  LogInfo("[DEBUG] - Leader Board - Start {} list...", action);
  const std::string query =
      fmt::format("&user_id={}&order_by=point&level={}&limit={}", Encoded(m_user->user_id), level, kTopRows);
  const WebReply reply = co_await Send("GET", "/leaderboard/list", query, "");
  auto list = Result<TopRankInfo>(reply, "Leader Board", "Get board", began);
  // On failure no event is raised, and the list kept before stays.
  if (!list) co_return;
  // The list is completed before it is copied, so the listeners and TopUserLevel get the same one.
  if (list->current_user) list->current_user->user_id = m_user->user_id;
  list->FakeRealtime();
  m_topUserLevel = *list;
  (*arrived)(*list);
}

std::optional<TopRankInfo> LeaderBoardManager::TopUserLevel() const {
  return ready() ? std::nullopt : std::optional(m_topUserLevel);
}

// --- Scores ---

void LeaderBoardManager::UpdateData(int level, int point) {
  if (m_login) Run(IUpdateData(level, point), Until::Destroyed);
}

Task LeaderBoardManager::IUpdateData(int level, int point) {
  const double began = Time::RealNow();
  co_await IConfigReady();
  LogInfo("[DEBUG] - Leader Board - Start update data...");
  const UpdateDataRequest request{m_user->user_id, {point}, level};
  // A count rather than a flag, because scores may overlap: with two sent, the first reply brings
  // it to 1, and GetNearbyRank still gives nothing until the second is in.
  ++m_scoresUnderWay;
  const WebReply reply = co_await Post("/leaderboard/update", request);
  --m_scoresUnderWay;
  auto nearby = Result<NearbyRankInfo>(reply, "Leader Board", "Update data", began);
  // A reply without the player's own row does not replace the ranks known so far; GetNearbyRank
  // then tells by the level whether they fit.
  if (nearby && nearby->current_user) m_nearbyRankInfo = std::move(nearby);
}

std::optional<NearbyRankInfo> LeaderBoardManager::GetNearbyRank(int level) const {
  const bool known = m_scoresUnderWay == 0 && m_nearbyRankInfo && m_nearbyRankInfo->level == level;
  return known ? m_nearbyRankInfo : std::nullopt;
}

// --- Requests ---

Answer<WebReply> LeaderBoardManager::Send(const char* method, std::string_view path, std::string_view query,
                                          std::string body) const {
  // The package name is always the first parameter, so a query must be empty or begin with "&".
  WebRequest request(fmt::format("{}{}?package_name={}{}", BASE_URL, path, Encoded(ApplicationId()), query), method,
                     std::move(body));
  request.headers = {{"Content-Type", "application/json"}};
  return SendWeb(std::move(request));
}

// None when the request failed, in whatever way; the log tells how.
template <class T>
std::optional<T> LeaderBoardManager::Result(const WebReply& reply, std::string_view what, std::string_view action,
                                            double began) const {
  if (!reply.Ok()) {
    const std::string error = reply.error.empty() ? fmt::format("status {}", reply.status) : reply.error;
    LogInfo("[DEBUG] - {} - {} error::{}", what, action, error);
    return std::nullopt;
  }
  const Json json = ReadReply(reply.body);
  // The masking reads m_user, so Result may be called only after a login; ILogin reads its reply
  // by itself for that reason.
  LogInfo("[DEBUG] - Time: {:.2f} - {} result:: {}", Time::RealNow() - began, action, Masked(json, m_user->user_id));
  auto answer = ReadQuietly<ResponseInfo<T>>(json);
  return answer && answer->Ok() ? std::move(answer->data) : std::nullopt;
}
