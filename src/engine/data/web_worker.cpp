/*
 * Carries web requests on one background thread through libcurl's multi interface. Send queues a
 * call under the mutex and wakes the thread; each round of Work takes queued calls over, lets
 * libcurl move bytes, marks ended transfers and drops those that are over or no longer wanted. The
 * body, status and error are plain data without a lock, so other threads may read them only once
 * `over` is true; `received` may be read earlier.
 */
#include "engine/data/web_worker.h"

#include <algorithm>

namespace {
constexpr std::size_t kLargestReply = 64 << 20;
constexpr int kLookAround = 200;  // milliseconds between looks for cancelled calls

// libcurl calls this from curl_multi_perform, on the worker's thread. The unnamed size is 1 by
// libcurl's rule, so `count` is in bytes, and returning anything else than `count` aborts the
// transfer.
std::size_t TakeBytes(const char* bytes, std::size_t, std::size_t count, void* target) {
  auto& call = *static_cast<WebCall*>(target);
  if (call.reply.body.size() + count > kLargestReply) return 0;  // ends the transfer with an error
  call.reply.body.append(bytes, count);
  call.received = call.reply.body.size();
  return count;
}

void Finish(WebCall& call, CURLcode result) {
  long status = 0;
  curl_easy_getinfo(call.handle, CURLINFO_RESPONSE_CODE, &status);
  // A transfer that breaks off after its headers came still leaves the status at 0 and sets only
  // the error.
  if (result == CURLE_OK)
    call.reply.status = status ? static_cast<int>(status) : 200;  // a file has none
  else
    call.reply.error = curl_easy_strerror(result);
  // Last, so that a thread that sees it true also sees the finished reply.
  call.over = true;
}
}  // namespace

WebCall::WebCall(const WebRequest& request, Answer<WebReply>::Source source)
    : answer(std::move(source)), handle(curl_easy_init()) {
  for (const auto& [name, value] : request.headers) headers = curl_slist_append(headers, (name + ": " + value).c_str());
  curl_easy_setopt(handle, CURLOPT_URL, request.url.c_str());
  curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
  // A body makes it a POST even if the method says GET. PUT with a body is prepared as a POST too,
  // and then only its verb is replaced.
  if (request.method == "POST" || !request.body.empty()) {
    // The size goes first because the next option copies that many bytes at once; without it the
    // copy would end at the first zero byte.
    curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
    curl_easy_setopt(handle, CURLOPT_COPYPOSTFIELDS, request.body.c_str());
  }
  if (request.method != "GET" && request.method != "POST")
    curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, request.method.c_str());
  curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, request.localFiles ? "http,https,file" : "http,https");
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "https");  // never back to plain http
  curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // don't wait for a name server when the game ends
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, TakeBytes);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
  // Lets FinishCalls get from libcurl's handle back to this call.
  curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
}

WebCall::~WebCall() {
  // The handle goes before the list, since libcurl doesn't copy the headers.
  curl_easy_cleanup(handle);
  curl_slist_free_all(headers);
}

WebWorker::WebWorker() : m_transfers(curl_multi_init()), m_thread([this] { Work(); }) {}

WebWorker::~WebWorker() {
  m_stop = true;
  // Without this the join could wait a minute for the poll to end.
  curl_multi_wakeup(m_transfers);
  m_thread.join();
  for (auto& call : m_calls) curl_multi_remove_handle(m_transfers, call->handle);
  curl_multi_cleanup(m_transfers);
}

void WebWorker::Send(std::shared_ptr<WebCall> call) {
  const std::lock_guard lock(m_mutex);
  m_newCalls.push_back(std::move(call));
  curl_multi_wakeup(m_transfers);
}

void WebWorker::Work() {
  while (!m_stop) {
    TakeUpNewCalls();
    int running = 0;
    curl_multi_perform(m_transfers, &running);
    FinishCalls();
    DropUnwantedCalls();
    // Send wakes the poll, but nothing does when an answer stops being wanted, hence the short
    // wait while calls are running.
    curl_multi_poll(m_transfers, nullptr, 0, m_calls.empty() ? 60'000 : kLookAround, nullptr);
  }
}

void WebWorker::TakeUpNewCalls() {
  const std::lock_guard lock(m_mutex);
  for (auto& call : m_newCalls) {
    curl_multi_add_handle(m_transfers, call->handle);
    m_calls.push_back(std::move(call));
  }
  m_newCalls.clear();
}

void WebWorker::FinishCalls() {
  int left = 0;
  while (const CURLMsg* message = curl_multi_info_read(m_transfers, &left)) {
    if (message->msg != CURLMSG_DONE) continue;
    const CURLcode result = message->data.result;
    void* target = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &target);
    Finish(*static_cast<WebCall*>(target), result);
  }
}

void WebWorker::DropUnwantedCalls() {
  std::erase_if(m_calls, [this](const std::shared_ptr<WebCall>& call) {
    if (!call->over && call->answer.Wanted()) return false;
    // The handle leaves the transfers before the pointer is let go, which may destroy the call.
    curl_multi_remove_handle(m_transfers, call->handle);
    return true;
  });
}
