#pragma once
// One thread that carries all requests at once.
#include <curl/curl.h>

#include <atomic>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/data/web.h"

// One request on its way; the worker fills it, the main thread reads `received` meanwhile and the reply at the end.
struct WebCall {
  WebCall(const WebRequest& request, Answer<WebReply>::Source answer);
  ~WebCall();

  const Answer<WebReply>::Source answer;  // asked only whether it is still wanted
  WebReply reply;
  std::atomic<std::size_t> received = 0;
  std::atomic<bool> over = false;

  CURL* const handle;
  curl_slist* headers = nullptr;
};

class WebWorker {
 public:
  WebWorker();
  ~WebWorker();  // gives up what is still on its way
  void Send(std::shared_ptr<WebCall> call);

 private:
  void Work();
  void TakeUpNewCalls();
  void FinishCalls();
  void DropUnwantedCalls();

  CURLM* m_transfers;
  std::mutex m_mutex;
  std::vector<std::shared_ptr<WebCall>> m_newCalls;  // guarded by the mutex
  std::vector<std::shared_ptr<WebCall>> m_calls;     // the thread's own
  std::atomic<bool> m_stop = false;
  std::thread m_thread;
};

namespace Web {
void Advance();       // gives the answers that have come
void AnswerInStep();  // from now on frames wait for answers, which so come at the same moment in every run
void Stop();
}  // namespace Web
