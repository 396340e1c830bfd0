/*
 * Registers with the catalogue during static initialisation and gives it two ways to get a bundle,
 * one that spreads over frames and one that blocks. Both look in the shared cache by URL, download
 * on a miss and end in Unpack, which descrambles, parses and caches. A failure yields a null
 * bundle and isn't cached, so a later request downloads again.
 */
#include "core/start/encrypted_bundle_provider.h"

#include <filesystem>

#include "core/start/encrypted_bundle_utils.h"
#include "engine/data/catalogue.h"

namespace {

constexpr int kStalledFrames = 5;

// One download, given up when nothing more comes.
Task IDownload(std::string url, float timeout, WebReply* reply) {
  std::size_t received = 0, seen = 0;
  WebRequest request(url);
  // The limit is kept by the loop below instead, which counts silence and not total time: a slow
  // download that keeps moving goes on.
  request.timeout = 0;
  request.localFiles = true;
  request.onBytes = [&received](std::size_t bytes) { received = bytes; };
  auto answer = SendWeb(std::move(request));
  float stalled = 0;
  for (int frames = 0; !answer.Ready(); ++frames) {
    co_await NextFrame();
    stalled += Time::RealDelta();
    if (received != std::exchange(seen, received)) stalled = frames = 0;
    // Seconds alone aren't enough: with a timeout of 10, a single frame that hung for 12 s adds
    // all 12 at once, though the download had no chance to report. The frame count has to pass
    // kStalledFrames too.
    if (timeout > 0 && stalled >= timeout && frames > kStalledFrames) {
      reply->error = "Request timeout";
      co_return;
    }
  }
  *reply = co_await std::move(answer);
}

// The catalogue gets its bundles here.
const bool kFetches = SetBundleFetcher(
    [](const std::string& url, std::uint32_t crc, auto done) {
      RunForever(EncryptedBundleProvider::Provide(url, {.crc = crc, .timeout = 10, .retryCount = 2}, std::move(done)));
    },
    [](const std::string& url, std::uint32_t crc) {
      return EncryptedBundleProvider::WaitForCompletionHandler(url, {.crc = crc, .timeout = 10});
    });

// A 404 is final, while a 503 or a status of 0 is tried again.
bool WorthARetry(const WebReply& reply) { return reply.status == 0 || reply.status >= 500; }

}  // namespace

Task EncryptedBundleProvider::Provide(std::string url, BundleRequestOptions options,
                                      std::function<void(LoadedBundle)> done) {
  if (auto loaded = m_bundlesCache.find(url); loaded != m_bundlesCache.end()) {
    co_await NextFrame();
    co_return done(loaded->second);
  }
  WebReply reply;
  for (int retries = 0;; ++retries) {
    reply = WebReply();
    co_await IDownload(url, options.timeout, &reply);
    // With a retryCount of 2 there are at most three downloads, and the warnings count 0/2 and
    // 1/2.
    if (reply.Ok() || !WorthARetry(reply) || retries >= options.retryCount) break;
    LogWarning("Web request failed, retrying ({}/{})...\n{}", retries, options.retryCount, reply.error);
  }
  done(Unpack(url, std::move(reply), options.crc));
}

EncryptedBundleProvider::LoadedBundle EncryptedBundleProvider::WaitForCompletionHandler(
    const std::string& url, const BundleRequestOptions& options) {
  if (auto loaded = m_bundlesCache.find(url); loaded != m_bundlesCache.end()) return loaded->second;
  WebRequest request(url);
  request.timeout = options.timeout;
  request.localFiles = true;
  return Unpack(url, WaitForWeb(std::move(request)), options.crc);
}

EncryptedBundleProvider::LoadedBundle EncryptedBundleProvider::Unpack(const std::string& url, WebReply reply,
                                                                      std::uint32_t crc) {
  if (auto loaded = m_bundlesCache.find(url); loaded != m_bundlesCache.end())
    return loaded->second;  // somebody couldn't wait, and has it already
  if (!reply.Ok()) {
    LogWarning("Unable to load asset bundle from : {}", url);
    return nullptr;
  }
  // ReadBundle gets the descrambled bytes, so crc has to be that of the plain bundle, not of the
  // file as it is served.
  auto bundle = ReadBundle(EncryptedBundleUtils::DecryptXOR(std::move(reply.body)), crc);
  if (!bundle) {
    LogWarning("The asset bundle from {} is damaged", url);
    return nullptr;
  }
  return m_bundlesCache[url] = std::make_shared<const Bundle>(std::move(*bundle));
}

void EncryptedBundleProvider::ClearLevelBundle(const std::string& levelName) {
  auto named = [&](auto& entry) { return std::filesystem::path(entry.first).stem().string().ends_with(levelName); };
  auto found = std::ranges::find_if(m_bundlesCache, named);
  // This drops the cache's share only: whoever still holds the pointer keeps the bundle alive, and
  // the next request for the URL downloads it again.
  if (found != m_bundlesCache.end()) m_bundlesCache.erase(found);
}
