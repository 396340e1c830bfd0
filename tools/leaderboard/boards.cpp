/*
 * Answers the game's requests for logins, names and scores from a list of players, kept in memory
 * and, if a path is given, in a JSON file. Answer picks a handler by the request's path, and the
 * handler's JSON goes back as the reply. Boards are not stored but worked out by Ranks from the
 * players' points at each request. Whatever changes the list calls Save afterwards, which writes
 * all of it.
 */
#include "leaderboard/boards.h"

#include <random>

#include "engine/data/files.h"

namespace {

constexpr int kAround = 10;  // ranks shown above and below a new one
constexpr const char* kFirst[] = {"Mila", "Bruno", "Suki", "Otto", "Nia", "Felix", "Ayla", "Hugo", "Zoe", "Ravi"};
constexpr const char* kLast[] = {"Bounce", "Pebble", "Marble", "Comet", "Dash", "Acorn", "Maple", "Breeze"};

std::string NewId() {
  std::random_device chance;
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
}

Json Success(Json data) { return {{"status", 1}, {"code", 0}, {"message", ""}, {"data", std::move(data)}}; }
// Refusals made by a handler still travel with HTTP status 200; the game has to look at the status
// and code inside.
Json Refusal(int code, const char* message) { return {{"status", 0}, {"code", code}, {"message", message}}; }

template <class T>
T Read(const std::string& body) {
  T record;
  ReadJson(Json::parse(body), record);
  return record;
}

}  // namespace

Boards::Boards(std::string file) : m_file(std::move(file)) {
  // Without a path, or if the file can't be read, the list starts empty.
  if (auto text = m_file.empty() ? std::nullopt : ReadFile(m_file)) ReadJson(Json::parse(*text), m_players);
}

void Boards::Invite(int count) {
  for (int i = 0; i < count; ++i) {
    // The last name changes after every ten players: number 13 is "Otto Pebble". After 10 * 8 = 80
    // the names repeat.
    Player& player = Add(fmt::format("{} {}", kFirst[i % std::size(kFirst)], kLast[i / 10 % std::size(kLast)]));
    player.madeUp = true;
    player.info.avatar = std::to_string(1 + i * 7 % 40);
  }
  Save();
}

std::string Boards::Answer(const LocalRequest& request) try {
  auto answer = [&]() -> Json {
    if (request.path == "/user/login") return Login(Read<LoginRequest>(request.body));
    if (request.path == "/user/update") return Rename(Read<LoginInfo>(request.body));
    if (request.path == "/leaderboard/update") return Update(Read<UpdateDataRequest>(request.body));
    if (request.path == "/leaderboard/list") return List(request);
    // Null stands for an unknown path and becomes a 404, so no handler may return it.
    return nullptr;
  }();
  return answer.is_null() ? LocalServer::Reply(404, "") : LocalServer::Reply(200, answer.dump());
} catch (const std::runtime_error& problem) {
  return LocalServer::Reply(400, Refusal(400, problem.what()).dump());
}

// --- What the game asks for ---

Json Boards::Login(const LoginRequest& request) {
  if (const Player* known = Find(request.user_id)) return Success(WriteJson(known->info));
  // An unknown id is not taken over: the player gets a new one, which the game must keep from the
  // reply. With 50 players in the list this one is called Player1050.
  const Player& player = Add(fmt::format("Player{}", 1000 + m_players.size()));
  Save();
  return Success(WriteJson(player.info));
}

Json Boards::Rename(const LoginInfo& request) {
  Player* player = Find(request.user_id);
  if (!player) return Refusal(404, "no such player");
  // Counts characters, not bytes, so 30 accented letters are allowed.
  if (Trim(request.name).empty() || FromUtf8(request.name).size() > 30) return Refusal(400, "no such name");
  player->info = request;
  Save();
  return Success(WriteJson(player->info));
}

Json Boards::Update(const UpdateDataRequest& request) {
  Player* player = Find(request.user_id);
  if (!player) return Refusal(404, "no such player");
  int& best = player->best[request.level];
  best = std::max(best, request.level_criteria.point);
  Save();

  const auto ranks = Ranks(request.level, request.user_id);
  // Ranks leaves the id empty in every row but the asking player's.
  auto isPlayer = [](const RankInfo& row) { return !row.user_id.empty(); };
  const auto own = std::ranges::find_if(ranks, isPlayer);
  // Happens when the best is 0 or less, as Ranks leaves such rows out.
  if (own == ranks.end()) return Refusal(400, "no score");
  const auto first = own - std::min<std::ptrdiff_t>(own - ranks.begin(), kAround);
  // One more than kAround because the end is exclusive. For index 3 of 50 rows, first is 0 and end
  // is 14.
  const auto end = own + std::min<std::ptrdiff_t>(ranks.end() - own, kAround + 1);
  return Success(WriteJson(NearbyRankInfo{request.level, {first, end}, *own}));
}

Json Boards::List(const LocalRequest& request) const {
  auto word = [&](const char* name) {
    auto found = request.query.find(name);
    return found == request.query.end() ? "" : found->second;
  };
  const int level = ParseInt(word("level")).value_or(0), limit = ParseInt(word("limit")).value_or(10);
  TopRankInfo top{level, Ranks(level, word("user_id")), {}};
  // Looked up before the list is cut, so that a player below the limit still gets a row.
  for (const RankInfo& row : top.top_users)
    if (!row.user_id.empty()) top.current_user = row;
  for (const Player& player : m_players)  // without a score yet
    if (!top.current_user && player.info.user_id == word("user_id"))
      top.current_user = {player.info.name,
                          player.info.avatar,
                          player.info.user_id,
                          static_cast<int>(top.top_users.size()) + 1,
                          {level}};
  // A negative limit gives an empty list. Cutting comes last because the rank above counts all
  // rows.
  top.top_users.resize(std::min(top.top_users.size(), static_cast<std::size_t>(std::max(limit, 0))));
  return Success(WriteJson(top));
}

// --- The players ---

int Boards::Player::Point(int level) const {
  if (auto found = best.find(level); found != best.end()) return found->second;
  if (!madeUp) return 0;
  // From 200 to 2399, and the same at each request, so the board holds still. std::hash promises
  // that only within one run of the program.
  return 200 + static_cast<int>(std::hash<std::string>()(info.user_id + std::to_string(level)) % 2200);
}

Boards::Player& Boards::Add(std::string name) {
  Player player;
  player.info = {NewId(), std::move(name), "1"};
  return m_players.emplace_back(std::move(player));
}

Boards::Player* Boards::Find(const std::string& userId) {
  auto found = std::ranges::find(m_players, userId, [](const Player& player) { return player.info.user_id; });
  return found == m_players.end() ? nullptr : &*found;
}

std::vector<RankInfo> Boards::Ranks(int level, const std::string& userId) const {
  std::vector<RankInfo> rows;
  for (const Player& player : m_players) {
    const auto& [id, name, avatar] = player.info;
    if (const int point = player.Point(level); point > 0)
      rows.push_back({name, avatar, id == userId ? id : "", 0, {level, point}});
  }
  // Stable, so with equal points whoever joined the list first stays ahead; they still get
  // different ranks.
  std::ranges::stable_sort(rows, std::greater(), [](const RankInfo& row) { return row.criteria.point; });
  for (int rank = 1; RankInfo & row : rows) row.rank = rank++;
  return rows;
}

void Boards::Save() const {
  // A failed write is only logged; the change stays in memory.
  if (!m_file.empty() && !WriteFile(m_file, WriteJson(m_players).dump(1))) LogWarning("{} can't be written", m_file);
}
