#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/app/modules.h"
#include "engine/data/web_worker.h"

namespace {
// Answers one request on a port of its own; a slow one answers only when it is let go.
class TinyServer {
 public:
  explicit TinyServer(std::string reply, bool slow = false) : m_reply(std::move(reply)), m_slow(slow) {
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof address;
    bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
    listen(m_socket, 1);
    getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
    url = fmt::format("http://127.0.0.1:{}/board", ntohs(address.sin_port));
    m_thread = std::thread([this] { Serve(); });
  }
  ~TinyServer() {
    shutdown(m_socket, SHUT_RDWR);
    m_thread.join();
    close(m_socket);
  }
  std::string url, request;
  std::atomic<bool> asked = false, hungUp = false;

 private:
  void Serve() {
    const int peer = accept(m_socket, nullptr, nullptr);
    if (peer < 0) return;
    char bytes[4096];
    do {
      request.append(bytes, static_cast<std::size_t>(std::max<ssize_t>(recv(peer, bytes, sizeof bytes, 0), 0)));
    } while (!request.ends_with("\r\n\r\n") && !request.ends_with("}"));
    asked = true;
    if (m_slow)
      hungUp = recv(peer, bytes, sizeof bytes, 0) == 0;
    else
      send(peer, m_reply.data(), m_reply.size(), MSG_NOSIGNAL);
    close(peer);
  }
  const int m_socket = socket(AF_INET, SOCK_STREAM, 0);
  const std::string m_reply;
  const bool m_slow;
  std::thread m_thread;
};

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
    TinyServer server("HTTP/1.1 404 Gone\r\nContent-Length: 5\r\n\r\nhello");
    WebRequest request(server.url, "POST", "{\"a\":1}");
    request.headers = {{"Content-Type", "application/json"}};
    request.onBytes = [&](std::size_t count) { bytes = count; };
    auto answer = SendWeb(request);
    EXPECT_FALSE(answer.Ready());
    ASSERT_TRUE(WaitFor([&] { return answer.Ready(); }));
    reply = answer.Take();
    sent = server.request;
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
  TinyServer server("", true);
  {
    auto answer = SendWeb(server.url);
    ASSERT_TRUE(WaitFor([&] { return server.asked.load(); }));
    EXPECT_FALSE(answer.Ready());
  }
  EXPECT_TRUE(WaitFor([&] { return server.hungUp.load(); }));
}

TEST_F(WebTest, OnlyHttpIsSpoken) {
  for (std::string url : {"file:///etc/hostname", "http://127.0.0.1:1/", "nonsense://x", ""}) {
    auto answer = SendWeb(url);
    ASSERT_TRUE(WaitFor([&] { return answer.Ready(); })) << url;
    EXPECT_EQ(answer.Take().status, 0) << url;
    EXPECT_NE(answer.Take().error, "") << url;
  }
}

TEST_F(WebTest, FilesAreReadOnlyWhereAllowedAndNeverAfterARedirect) {
  TinyServer server("HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n");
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
  Frame();
  ASSERT_TRUE(answer.Ready());
  EXPECT_EQ(answer.Take().body, "you asked https://board/1");
}
