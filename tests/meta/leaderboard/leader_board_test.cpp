/*
 * Tests LeaderBoardManager from the login to the ranking: what it sends, what it takes from an
 * answer and when it asks again. LeaderBoardTest works with replies from a lambda in the process,
 * while LeaderBoardServerTest speaks HTTP to a local server that answers from Boards. Start sets
 * the address and then calls Init, which begins the login. The manager's events end up as text in
 * one log, which a test takes and compares after stepping the game.
 */
#include <unistd.h>

#include <filesystem>
#include <mutex>

#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/save/player_pref_controller.h"
#include "leaderboard/boards.h"
#include "meta/leaderboard/leader_board_manager.h"
#include "support/game.h"

namespace {
constexpr int kLevel = 13;

struct LeaderBoardTest : GameTest {
  LeaderBoardTest() {
    Reach(1, 3);
    MainModel::InitGameInfo(3, 1, PlayMode::Normal);
    log.Watch(LeaderBoardManager::onUpdateUserResultEvent, "renamed");
    // Both events carry a list and are logged as one line, such as "top 13: 1A=900 2B=800 ", so
    // one comparison covers order, ranks and points.
    for (auto [event, name] : {std::pair(&LeaderBoardManager::onUpdateTopUserEvent, "top"),
                               std::pair(&LeaderBoardManager::fetchLoginUserEvent, "fetched")})
      event->Listen(progress, [this, name = name](const TopRankInfo& list) {
        log.text += fmt::format("{} {}: {}\n", name, list.level, Rows(list.top_users));
      });
  }
  ~LeaderBoardTest() override { SetFakeServer({}); }

  // Each call makes a further manager and puts it in api; the former one stays unless the test
  // destroys it. The address has to be set before Init, which already uses it.
  LeaderBoardManager* Start(const std::string& host) {
    client = NewObject("leaderboard")->Add<LeaderBoardManager>();
    LeaderBoardManager::api = client;
    client->BASE_URL = host;
    client->Init();
    return client;
  }
  static std::string Rows(const std::vector<RankInfo>& rows) {
    std::string text;
    for (const RankInfo& row : rows) text += fmt::format("{}{}={} ", row.rank, row.name, row.criteria.point);
    return text;
  }

  Ref<LeaderBoardManager> client;
  RaiseLog log;
};

// The development server, some of whose answers a test replaces.
struct LeaderBoardServerTest : LeaderBoardTest {
  LeaderBoardServerTest() { RemoteConfig::forcePlayBegin = false; }  // else the login asks for a list, too
  // Each round steps the game and sleeps 2 ms, since the client needs steps and the server real
  // time. The limit counts steps of kPhysicsStep, not the wall clock. The condition is tested once
  // more at the end, so a success in the last step counts.
  bool WaitFor(const std::function<bool()>& done, float seconds = 20) {
    for (float left = seconds; left > 0 && !done(); left -= kPhysicsStep) {
      Steps(1);
      usleep(2000);
    }
    return done();
  }
  std::string Wait() {
    WaitFor([this] { return !log.text.empty(); }, 3);
    return log.Take();
  }
  // A name that is not empty tells that the login was answered. Events that came with it are
  // dropped, so the next Wait sees the test's own. A failed ASSERT leaves this helper, but not the
  // test.
  void LogIn() {
    Start(server.url);
    ASSERT_TRUE(WaitFor([this] { return !client->NameUser().empty(); }));
    log.Take();
  }
  // The mutex guards asked and fault, which the test uses while the server answers. It is held
  // while fault runs, so a fault must not call Answer, Asked or Break, which would lock it a
  // second time; it may ask boards directly.
  std::string Answer(const LocalRequest& request) {
    const std::lock_guard lock(mutex);
    ++asked[request.path];
    return fault ? fault(request) : boards.Answer(request);
  }
  void Break(std::function<std::string(const LocalRequest&)> with) {
    const std::lock_guard lock(mutex);
    fault = std::move(with);
  }
  int Asked(const std::string& path) {
    const std::lock_guard lock(mutex);
    return asked[path];
  }

  const std::string file = testing::TempDir() + "leaderboards-" + std::to_string(getpid()) + ".json";
  ~LeaderBoardServerTest() override {
    RemoteConfig::forcePlayBegin = true;
    std::filesystem::remove(file);
  }
  std::mutex mutex;
  std::function<std::string(const LocalRequest&)> fault;
  std::map<std::string, int> asked;
  Boards boards{file};
  // Declared last, so the server is built after the mutex, fault, counts and boards that its
  // answers use, and is destroyed before them.
  LocalServer server{[this](const LocalRequest& request) { return Answer(request); }};
};
}  // namespace

TEST_F(LeaderBoardServerTest, APlayerLogsInScoresAndTakesANewName) {
  boards.Invite(12);
  LogIn();
  // With 12 invited players, 1 point puts the player last at rank 13 and 5000 points put the
  // player first. The second round also shows that a new score hides the former answer until the
  // new one is in.
  for (auto [points, rank] : {std::pair{1, 13}, {5000, 1}}) {
    MainController::UpdateLeaderBoard(kLevel, points);
    EXPECT_FALSE(client->GetNearbyRank(kLevel)) << "the rank before is no answer";
    ASSERT_TRUE(WaitFor([this] { return client->GetNearbyRank(kLevel).has_value(); }));
    EXPECT_EQ(client->GetNearbyRank(kLevel)->current_user->rank, rank);
  }
  EXPECT_EQ(client->GetNearbyRank(kLevel)->nearby_ranks.size(), 11u);
  EXPECT_FALSE(client->GetNearbyRank(kLevel + 1));

  client->UpdateUser("Rolling & co");
  EXPECT_EQ(Wait(), "renamed\n");
  MainController::GetTopUser(kLevel);
  EXPECT_TRUE(Wait().starts_with("top 13: 1Rolling & co=5000 2"));
  EXPECT_EQ(client->TopUserLevel()->top_users.size(), 10u);

  const std::string identity = Store::GetText("leader_board_user");
  LogIn();
  EXPECT_EQ(client->NameUser(), "Rolling & co") << "the next start of the game is the same player";
  EXPECT_EQ(Store::GetText("leader_board_user"), identity);
  // The saved identity serves as the body of a login. A second Boards made from the same file
  // knows the new name, so the first had written it down.
  const LocalRequest login{"", "POST", "/user/login", identity, {}};
  EXPECT_NE(Boards(file).Answer(login).find("Rolling & co"), std::string::npos) << "and of the server";
}

TEST_F(LeaderBoardServerTest, BrokenAnswersChangeNothing) {
  boards.Invite(3);
  LogIn();
  client->FetchTopUser(kLevel);
  const std::string good = Wait();
  ASSERT_TRUE(good.starts_with("fetched 13: 1"));
  const std::string identity = Store::GetText("leader_board_user");
  client->UpdateData(kLevel, 100);
  ASSERT_TRUE(WaitFor([this] { return client->GetNearbyRank(kLevel).has_value(); }));
  log.Take();

  const int errors = LogCount(LogLevel::Error);
  auto ok = [](std::string_view body) { return LocalServer::Reply(200, body); };
  // The answers fail in different ways: no JSON, nesting 100,000 deep, missing or wrongly typed
  // data, a rank too large for an int, a status or code that reports failure, bytes that are no
  // UTF-8, an HTTP error with a good body, a redirect, a body that ends before its 900 bytes, and
  // no HTTP at all.
  for (const std::string& answer :
       {ok(""), ok("<html>Welcome</html>"), ok(std::string(100'000, '[')), ok("[]"), ok("{\"status\":1,\"code\":0}"),
        ok("{\"status\":1,\"code\":0,\"data\":null}"), ok("{\"status\":1,\"code\":0,\"data\":7}"),
        ok("{\"status\":1,\"code\":0,\"data\":{\"level\":13,\"top_users\":{},\"nearby_ranks\":5,\"name\":[]}}"),
        ok("{\"status\":1,\"code\":0,\"data\":{\"level\":13,\"top_users\":[{\"rank\":1e99}],\"nearby_ranks\":[]}}"),
        ok("{\"status\":0,\"code\":0,\"data\":{\"level\":13}}"),
        ok("{\"status\":1,\"code\":3,\"data\":{\"level\":13}}"), ok("\xff\xfe{}"),
        LocalServer::Reply(500, "{\"status\":1,\"code\":0,\"data\":{\"level\":13}}"),
        LocalServer::Reply(302, "", "Location: " + server.url + "/elsewhere\r\n"),
        std::string("HTTP/1.1 200 \r\nContent-Length: 900\r\n\r\n{\"status\":1"), std::string("what?")}) {
    Break([answer](const LocalRequest&) { return answer; });
    client->FetchTopUser(kLevel);
    client->UpdateData(kLevel, 900);
    const int before = Asked("/user/update");
    client->UpdateUser("Somebody");
    ASSERT_TRUE(WaitFor([&] { return Asked("/user/update") > before; })) << answer;
    // The condition is never true, so this just lets 0.4 seconds pass in which the answers are
    // handled.
    WaitFor([] { return false; }, 0.4f);
    // Sending 900 points hides the known rank while the request is open; after the failure the
    // former answer, with its 100 points, is there again.
    ASSERT_TRUE(WaitFor([this] { return client->GetNearbyRank(kLevel).has_value(); })) << answer;
    EXPECT_EQ(log.Take(), "") << answer;
    EXPECT_EQ(Store::GetText("leader_board_user"), identity) << answer;
    EXPECT_EQ(client->GetNearbyRank(kLevel)->current_user->criteria.point, 100) << answer;
  }
  EXPECT_EQ(Asked("/elsewhere"), 0) << "never redirected to plain http";
  Break({});
  client->FetchTopUser(kLevel);
  EXPECT_TRUE(Wait().starts_with("fetched 13: 1"));
  EXPECT_EQ(LogCount(LogLevel::Error), errors);
}

TEST_F(LeaderBoardServerTest, ASlowListGivesWayToTheNextOne) {
  boards.Invite(1);
  LogIn();
  Break(
      [this](const LocalRequest& request) { return request.query.at("level") == "12" ? "" : boards.Answer(request); });
  client->GetTopUser(12);
  ASSERT_TRUE(WaitFor([this] { return Asked("/leaderboard/list") == 1; }));
  client->GetTopUser(kLevel);
  EXPECT_TRUE(Wait().starts_with("top 13: 1"));
  EXPECT_EQ(server.hungUp, 1);
  // The same level asked again at once is served from the list at hand, without a step or a
  // request, so the count stays at 2. After 5 seconds that list is too old and a third request
  // goes out.
  client->GetTopUser(kLevel);
  EXPECT_TRUE(log.Take().starts_with("top 13: 1")) << "at once, from the list just received";
  EXPECT_EQ(Asked("/leaderboard/list"), 2);
  RunSeconds(5);
  client->GetTopUser(kLevel);
  EXPECT_TRUE(Wait().starts_with("top 13: 1"));
  EXPECT_EQ(Asked("/leaderboard/list"), 3);
}

// --- What is sent, and to whom ---

TEST_F(LeaderBoardTest, SpeaksOnlyHttpsOrToThisMachine) {
  int sent = 0;
  SetFakeServer([&](const WebRequest&) { return ++sent, WebReply{200, "", ""}; });
  for (auto [host, allowed] : std::map<std::string, bool>{{"", false},
                                                          {"https://boards.example", true},
                                                          {"http://127.0.0.1:8300", true},
                                                          {"http://localhost", true},
                                                          {"http://boards.example", false},
                                                          {"http://localhost.example", false},
                                                          {"http://localhost:1@boards.example", false},
                                                          {"http://127.0.0.1:80:80", false},
                                                          {"file:///etc", false}}) {
    // Managers of earlier hosts are still there, but 9 hosts of 0.1 seconds take 0.9, less than
    // the second after which a login is tried again.
    sent = 0;
    Start(host);
    RunSeconds(0.1f);
    EXPECT_EQ(sent, allowed) << host;
  }
}

TEST_F(LeaderBoardTest, AFailedLoginIsTriedAgainEverySecondUnlessTheAnswerIsNoRecord) {
  struct Case {
    WebReply reply;
    int asked;  // within 3.5 seconds
  };
  // Tries at 0, 1, 2 and 3 seconds make 4 within 3.5. Of these replies, the one with status 200
  // and a body that is no JSON ends the attempts.
  for (const Case& c :
       {Case{{0, "", "no network"}, 4}, Case{{503, "", ""}, 4}, Case{{200, R"({"status":0})", ""}, 4},
        Case{{200, R"({"status":1,"code":0})", ""}, 4},
        Case{{200, R"({"status":1,"code":0,"data":{"name":"nobody"}})", ""}, 4}, Case{{200, "<html>", ""}, 1}}) {
    int asked = 0;
    SetFakeServer([&](const WebRequest&) { return ++asked, c.reply; });
    auto* failing = Start("https://board");
    RunSeconds(3.5f);
    EXPECT_EQ(asked, c.asked) << c.reply.body << c.reply.error;
    EXPECT_EQ(client->NameUser(), "");
    // Otherwise this client would go on asking and add to the count of the next case.
    Destroy(failing->object);
  }
}

TEST_F(LeaderBoardTest, TheUserIdIsEncodedAndNeverLogged) {
  // In a query the & would end the id and begin a second level parameter, so it has to arrive as
  // %26, the space as %20 and the = as %3D. In a JSON body the same text stays as it is.
  const std::string id = "top secret&level=1";
  Store::SetText("leader_board_user", RecordText(LoginInfo{id, "Ann", "3"}));
  std::vector<std::string> sent;
  SetFakeServer([&](const WebRequest& request) {
    sent.push_back(request.url.substr(request.url.find("/", 8)) + ' ' + request.body);
    const std::string user = RecordText(LoginInfo{id, "Ann", "3"});
    // The message repeats the id, so writing it to the log would fail the last check below.
    return WebReply{200, R"({"status":1,"code":0,"message":"for )" + id + R"(","data":)" + user + "}", ""};
  });
  Start("https://board");
  RunSeconds(0.1f);
  client->GetTopUser(kLevel);
  client->UpdateData(kLevel, 7);
  client->UpdateUser("Bob");
  RunSeconds(0.1f);
  const std::string package = "?package_name=" + ApplicationId();
  ASSERT_EQ(sent.size(), 5u) << "a list for the running level comes with the login";
  EXPECT_EQ(sent[0], "/user/login" + package + R"( {"user_id":"top secret&level=1"})");
  EXPECT_EQ(sent[2],
            "/leaderboard/list" + package + "&user_id=top%20secret%26level%3D1&order_by=point&level=13&limit=10 ");
  EXPECT_EQ(sent[3],
            "/leaderboard/update" + package +
                R"( {"user_id":"top secret&level=1","level_criteria":{"point":7},"level":13,"order_by":"point"})");
  EXPECT_EQ(sent[4], "/user/update" + package + R"( {"user_id":"top secret&level=1","name":"Bob","avatar":"3"})");
  const std::string lines = TakeLog();
  EXPECT_NE(lines.find("Get board result::"), std::string::npos);
  EXPECT_EQ(lines.find("secret"), std::string::npos) << lines;
}

TEST_F(LeaderBoardTest, ReadsOnlyTheRowsThatABoardHas) {
  std::string rows = R"({"name":"A"})";
  // One row with just a name, nine full ones and a text in place of a row: ten are left, and the
  // first has 0 points.
  for (int i = 1; i < 10; ++i) rows += R"(,{"name":"A","rank":2,"criteria":{"point":3}})";
  rows += ",\"damaged\"";
  SetFakeServer([&](const WebRequest& request) {
    const bool login = request.url.find("/login") != std::string::npos;
    return WebReply{200,
                    R"({"status":1,"code":0,"data":{)" +
                        (login ? R"("user_id":"a")" : "\"level\":13,\"top_users\":[" + rows + "]") + "}}",
                    ""};
  });
  Store::SetText("leader_board_user", "damaged");
  PlayerPrefController::SetHistoryLevel(kLevel, {900, 0});
  Start("https://board");
  RunSeconds(0.2f);
  const TopRankInfo list = client->TopUserLevel().value();
  EXPECT_EQ(list.top_users.size(), 10u);
  EXPECT_EQ(list.top_users[0].criteria.point, 0);
  EXPECT_EQ(list.top_users[1].criteria.point, 3) << "nothing is merged without the player's row";
  EXPECT_FALSE(list.current_user);
}

TEST_F(LeaderBoardTest, TheBestScoreOnThisDeviceEntersTheList) {
  struct Case {
    int level, best;  // of the list, on this device
    RankInfo player;
    const char* rows;
    int rank;  // the player's
  };
  auto player = [](int point) { return RankInfo{"Me", "1", "me", 40, {0, point}}; };
  // The list keeps its length of two. 850 lies between 900 and 800, so the player takes rank 2 and
  // B drops out; 799 is below the last row and changes nothing. With 100 on the device and 950 on
  // the server the higher one counts. A player already listed, recognized by the id "b", moves up
  // instead of appearing twice. Level 12 is not the running level, so its list stays as it was.
  for (const Case& c : {Case{13, 850, player(0), "1A=900 2Me=850 ", 2}, Case{13, 799, player(0), "1A=900 2B=800 ", 40},
                        Case{13, 0, player(0), "1A=900 2B=800 ", 40}, Case{13, 100, player(950), "1Me=950 2A=900 ", 1},
                        Case{13, 1000, {"Me", "1", "b", 2, {0, 800}}, "1Me=1000 2A=900 ", 1},
                        Case{12, 1000, player(0), "1A=900 2B=800 ", 40}}) {
    PlayerPrefController::SetHistoryLevel(c.level, {c.best, 0});
    TopRankInfo list{c.level, {{"A", "1", "a", 1, {0, 900}}, {"B", "1", "b", 2, {0, 800}}}, c.player};
    list.FakeRealtime();
    EXPECT_EQ(Rows(list.top_users), c.rows);
    EXPECT_EQ(list.current_user->rank, c.rank) << c.rows;
  }
}
