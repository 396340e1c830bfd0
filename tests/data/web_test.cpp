/*
 * Sends requests to a small local server and checks what the caller gets back: a status and body,
 * a hang-up or an error. The tests send first and then run frames until the answer is ready. One
 * test puts a fake function in the server's place, and the teardown takes it out again before it
 * stops the web worker.
 */
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/app/modules.h"
#include "engine/data/web_worker.h"
#include "leaderboard/local_server.h"

namespace {
class WebTest : public testing::Test {
 protected:
  void TearDown() override {
    SetFakeServer({});
    Web::Stop();
  }
  static void Frame() {
    ClockModule::BeginFrame(0.01f);
    Web::Advance();
  }
  // Gives up after 1000 frames with 5 ms of sleep each, so after at least five seconds of real
  // time. The condition is asked once more at the end and must therefore bear being called again.
  static bool WaitFor(const std::function<bool()>& done) {
    for (int i = 0; i < 1000 && !done(); i++) {
      Frame();
      usleep(5000);
    }
    return done();
  }
};
}  // namespace

TEST_F(WebTest, PostsAndReceives) {
  std::size_t bytes = 0;
  WebReply reply;
  std::string sent;
  {
    // The handler writes into `sent`, which is declared outside this block and so outlives the
    // server.
    LocalServer server([&](const LocalRequest& request) {
      // Putting the blank line back between head and body also ends the last header with a line
      // break, which the search for Content-Type below counts on.
      sent = request.head + "\r\n\r\n" + request.body;
      return LocalServer::Reply(404, "hello");
    });
    WebRequest request(server.url + "/board", "POST", "{\"a\":1}");
    request.headers = {{"Content-Type", "application/json"}};
    request.onBytes = [&](std::size_t count) { bytes = count; };
    auto answer = SendWeb(request);
    EXPECT_FALSE(answer.Ready());
    ASSERT_TRUE(WaitFor([&] { return answer.Ready(); }));
    reply = answer.Take();
  }
  EXPECT_EQ(reply.status, 404);
  EXPECT_EQ(reply.body, "hello");
  EXPECT_FALSE(reply.Ok());
  EXPECT_EQ(bytes, 5u);
  EXPECT_TRUE(sent.starts_with("POST /board HTTP"));
  EXPECT_NE(sent.find("Content-Type: application/json\r\n"), std::string::npos);
  EXPECT_TRUE(sent.ends_with("\r\n\r\n{\"a\":1}"));
}

TEST_F(WebTest, DroppingTheAnswerHangsUp) {
  std::atomic<bool> asked = false;
  LocalServer server([&](const LocalRequest&) { return asked = true, ""; });
  {
    // The answer needs a name and this block: its end at the closing brace is what must make the
    // server count a hang-up.
    auto answer = SendWeb(server.url);
    ASSERT_TRUE(WaitFor([&] { return asked.load(); }));
    EXPECT_FALSE(answer.Ready());
  }
  EXPECT_TRUE(WaitFor([&] { return server.hungUp == 1; }));
}

TEST_F(WebTest, ASilentPeerDoesNotBlockTheOthers) {
  LocalServer server([](const LocalRequest&) { return LocalServer::Reply(200, "hello"); });
  const int port = std::stoi(server.url.substr(server.url.rfind(':') + 1));
  const int silent = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(static_cast<std::uint16_t>(port));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  // This connection is made before the request and never sends a byte.
  ASSERT_EQ(connect(silent, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
  auto answer = SendWeb(server.url);
  EXPECT_TRUE(WaitFor([&] { return answer.Ready(); }));
  close(silent);
}

TEST_F(WebTest, OnlyHttpIsSpoken) {
  for (std::string url : {"file:///etc/hostname", "http://127.0.0.1:1/", "nonsense://x", ""}) {
    auto answer = SendWeb(url);
    ASSERT_TRUE(WaitFor([&] { return answer.Ready(); })) << url;
    // The error is read by a second Take(), so the first one must leave the reply in place.
    EXPECT_EQ(answer.Take().status, 0) << url;
    EXPECT_NE(answer.Take().error, "") << url;
  }
}

TEST_F(WebTest, FilesAreReadOnlyWhereAllowedAndNeverAfterARedirect) {
  LocalServer server(
      [](const LocalRequest&) { return LocalServer::Reply(302, "", "Location: file:///etc/hostname\r\n"); });
  // Both requests allow local files. Only the one that names the file itself may read it; the
  // redirect to the same file must fail with an empty body.
  for (auto [url, ok] : {std::pair(std::string("file:///etc/hostname"), true), std::pair(server.url, false)}) {
    WebRequest request(url);
    request.localFiles = true;
    auto answer = SendWeb(request);
    ASSERT_TRUE(WaitFor([&] { return answer.Ready(); })) << url;
    WebReply reply = answer.Take();
    EXPECT_EQ(reply.Ok(), ok) << url;
    EXPECT_EQ(reply.body.empty(), !ok) << url;
  }
}

TEST_F(WebTest, AFakeServerAnswersInTheNextFrame) {
  SetFakeServer([](const WebRequest& request) { return WebReply{200, "you asked " + request.url, ""}; });
  auto answer = SendWeb(WebRequest("https://board/1"));
  EXPECT_FALSE(answer.Ready());
  // Exactly one frame, where WaitFor() would also accept a later answer.
  Frame();
  ASSERT_TRUE(answer.Ready());
  EXPECT_EQ(answer.Take().body, "you asked https://board/1");
}
