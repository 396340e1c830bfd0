#pragma once
// Web requests. The answer comes on the main thread, never inside the call.
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/app/task.h"

struct WebRequest {
  std::string url;
  std::string method = "GET";
  std::string body;
  std::vector<std::pair<std::string, std::string>> headers;
  float timeout = 30;
};

struct WebReply {
  int status = 0;  // 0: no answer came
  std::string body;
  std::string error;  // empty when an answer came
  bool Ok() const { return status >= 200 && status < 300; }
};

Answer<WebReply> SendWeb(WebRequest request);  // dropping the last handle cancels it

using FakeServer = std::function<WebReply(const WebRequest&)>;
void SetFakeServer(FakeServer server);  // for tests
bool NetworkReachable();
