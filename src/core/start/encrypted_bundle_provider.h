#pragma once
// Fetches scrambled asset bundles: retries failed downloads, drops stalled ones, and unpacks in memory after checking.
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/data/bundle.h"
#include "engine/engine.h"

struct BundleRequestOptions {
  std::uint32_t crc = 0;  // 0: unchecked
  float timeout = 0;      // seconds without a new byte; 0: for ever
  int retryCount = 0;
};

class EncryptedBundleProvider {
 public:
  using LoadedBundle = std::shared_ptr<const Bundle>;  // none when it can't be had

  // Runs `done` on the main thread. A bundle that is still loaded is given again.
  static Task Provide(std::string url, BundleRequestOptions options, std::function<void(LoadedBundle)> done);
  // The same for who can't wait for a later frame: the game stands still, and a failure isn't tried again.
  static LoadedBundle WaitForCompletionHandler(const std::string& url, const BundleRequestOptions& options);
  static void ClearLevelBundle(const std::string& levelName);

 private:
  static LoadedBundle Unpack(const std::string& url, WebReply reply, std::uint32_t crc);
  static inline std::map<std::string, LoadedBundle> m_bundlesCache;  // by URL
};
