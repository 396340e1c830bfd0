/*
 * Sends web requests through a worker and hands out their replies from Advance. SendWeb queues a
 * request with the source of its answer; each Advance passes on byte counts and gives the replies
 * of finished calls. WaitForWeb skips the queue and blocks its caller until the reply is there. A
 * fake server, when set, takes the worker's place for new requests.
 */
#include "engine/data/web.h"

#include <ifaddrs.h>
#include <net/if.h>

#include <chrono>
#include <memory>
#include <thread>

#include "engine/data/web_worker.h"

namespace {
struct Sent {
  WebRequest request;
  Answer<WebReply>::Source answer;
  std::shared_ptr<WebCall> call;  // none with a fake server
  std::size_t told = 0;           // bytes, to onBytes
};

struct {
  std::unique_ptr<WebWorker> worker;  // started by the first request
  std::vector<Sent> sent;
  FakeServer fake;
  std::optional<bool> reachable;
  bool inStep = false;
} s_web;

void Await(const WebCall& call) {
  while (!call.over) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

// True when there is nothing more to wait for.
bool Deliver(Sent& sent) {
  // An answer that nobody wants any more takes its request off the list, with no further callback.
  if (!sent.answer.Wanted()) return true;
  if (!sent.call) {
    sent.answer.Give(s_web.fake ? s_web.fake(sent.request) : WebReply{.error = "the fake server has gone"});
    return true;
  }
  if (s_web.inStep) Await(*sent.call);
  // Read once, before the count: a call that ends after this line stays listed, and its last count
  // and reply are delivered next time.
  const bool over = sent.call->over;
  const std::size_t received = sent.call->received;
  // onBytes runs only when the count has changed since it was last told.
  if (std::exchange(sent.told, received) != received && sent.request.onBytes) sent.request.onBytes(received);
  if (over) sent.answer.Give(std::move(sent.call->reply));
  return over;
}

std::shared_ptr<WebCall> Begin(const WebRequest& request, const Answer<WebReply>& answer) {
  if (!s_web.worker) s_web.worker = std::make_unique<WebWorker>();
  auto call = std::make_shared<WebCall>(request, answer.GetSource());
  s_web.worker->Send(call);
  return call;
}
}  // namespace

Answer<WebReply> SendWeb(WebRequest request) {
  Answer<WebReply> answer;
  std::shared_ptr<WebCall> call;
  if (!s_web.fake) call = Begin(request, answer);
  s_web.sent.push_back({std::move(request), answer.GetSource(), std::move(call)});
  return answer;
}

WebReply WaitForWeb(WebRequest request) {
  if (s_web.fake) return s_web.fake(request);
  const Answer<WebReply> wanted;  // else the worker would drop the call
  const auto call = Begin(request, wanted);
  Await(*call);
  return std::move(call->reply);
}

namespace Web {
void Advance() {
  // The list is taken out first, because a callback run by Deliver may send another request, and
  // adding to the list during the walk would invalidate its iterators. Unfinished requests then go
  // back in front of the new ones.
  auto sent = std::exchange(s_web.sent, {});
  std::erase_if(sent, Deliver);
  s_web.sent.insert(s_web.sent.begin(), std::make_move_iterator(sent.begin()), std::make_move_iterator(sent.end()));
}

void AnswerInStep() { s_web.inStep = true; }

void Stop() {
  s_web.sent.clear();
  s_web.worker = nullptr;
}
}  // namespace Web

void SetFakeServer(FakeServer server) { s_web.fake = std::move(server); }

bool NetworkReachable() {
  if (s_web.reachable) return *s_web.reachable;
  ifaddrs* all = nullptr;
  // When the system can't list its interfaces, the network counts as reachable.
  if (getifaddrs(&all) != 0) return true;
  bool found = false;
  for (const ifaddrs* one = all; one; one = one->ifa_next) {
    const bool internet =
        one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
    // One running interface with an IPv4 or IPv6 address is enough; loopback doesn't count. This
    // shows a local connection, not that a server answers.
    found |= internet && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
  }
  freeifaddrs(all);
  return found;
}

// An empty value brings back the real check.
void PretendNetwork(std::optional<bool> reachable) { s_web.reachable = reachable; }
