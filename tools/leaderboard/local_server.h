#pragma once
// A small web server for this machine only: it answers one request after the other on a thread of its own.
#include <atomic>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <thread>

struct LocalRequest {
  std::string head;  // as it came: request line and headers
  std::string method, path, body;
  std::map<std::string, std::string> query;
};

class LocalServer {
 public:
  // Gives the whole answer, status line and all. "": none comes, and the server waits until the other side hangs up.
  using Answerer = std::function<std::string(const LocalRequest&)>;

  explicit LocalServer(Answerer answerer, int port = 0);  // 0: any free one. Throws std::runtime_error.
  ~LocalServer();

  static std::string Reply(int status, std::string_view body, std::string_view headers = "");

  std::string url;              // "http://127.0.0.1:8300"
  std::atomic<int> hungUp = 0;  // others that went without an answer

 private:
  void Work();
  void Serve(int peer);

  const Answerer m_answerer;
  const int m_socket;
  std::atomic<bool> m_stop = false;
  std::thread m_thread;
};
