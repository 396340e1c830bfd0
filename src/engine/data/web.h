#pragma once
// Web requests. The answer comes on the main thread, never inside the call.
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/app/task.h"

struct WebRequest {
  std::string url;
  std::string method = "GET";
  std::string body;
  std::vector<std::pair<std::string, std::string>> headers;
  float timeout = 30;                             // seconds for the whole request; 0: none
  bool localFiles = false;                        // http and https only, unless this allows file: addresses too
  std::function<void(std::size_t)> onBytes = {};  // bytes so far, on the main thread whenever more have come

  // With a constructor it may be made inside a co_await expression, see task.h.
  WebRequest(std::string url = {}, std::string method = "GET", std::string body = {})
      : url(std::move(url)), method(std::move(method)), body(std::move(body)) {}
};

struct WebReply {
  int status = 0;  // 0: no answer came
  std::string body;
  std::string error;  // empty when an answer came
  bool Ok() const { return status >= 200 && status < 300; }
};

Answer<WebReply> SendWeb(WebRequest request);  // dropping the last handle cancels it
WebReply WaitForWeb(WebRequest request);       // the game stands still meanwhile

using FakeServer = std::function<WebReply(const WebRequest&)>;
void SetFakeServer(FakeServer server);  // for tests; none: the real network again

bool NetworkReachable();
void PretendNetwork(std::optional<bool> reachable);  // for tests; none: as it is
