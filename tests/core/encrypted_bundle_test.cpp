/*
 * Exercises the way of a bundle from request to loaded content: descrambling, checksum, retries
 * and reuse of what is loaded. A fake server answers the requests for made-up addresses, while the
 * catalogue tests load a real background. Loading needs steps of the world to come to an end, so
 * the tests run steps and then look.
 */
#include <thread>

#include "core/start/encrypted_bundle_provider.h"
#include "core/start/encrypted_bundle_utils.h"
#include "engine/data/digest.h"
#include "support/world.h"

struct EncryptedBundleTest : WorldTest {
  // The fake server's handler may hold references to locals of the test body, which are gone by
  // now.
  ~EncryptedBundleTest() override { SetFakeServer({}); }
  // Gives the text of the bundle's first entry, or "none" if no bundle came. The callback writes
  // to a local, so it has to come within the 20 steps.
  std::string Fetch(const std::string& url, BundleRequestOptions options) {
    std::string text = "none";
    RunForever(EncryptedBundleProvider::Provide(url, options, [&text](auto bundle) {
      if (bundle) text = bundle->begin()->second;
    }));
    Steps(20);
    return text;
  }
};

// XOR with the same key undoes itself, so one function serves both directions.
TEST_F(EncryptedBundleTest, ScramblesAndDescramblesAlike) {
  std::string data(40, 'x');
  EXPECT_NE(EncryptedBundleUtils::DecryptXOR(data), data);
  EXPECT_EQ(EncryptedBundleUtils::DecryptXOR(EncryptedBundleUtils::DecryptXOR(data)), data);
}

TEST_F(EncryptedBundleTest, RetriesFailuresAndRefusesDamage) {
  std::string bytes = WriteBundle({{"level", "hills"}});
  int failures = 2, asked = 0;
  SetFakeServer([&](const WebRequest&) {
    ++asked;
    WebReply reply;
    reply.status = failures-- > 0 ? 503 : 200;
    reply.body = EncryptedBundleUtils::DecryptXOR(bytes);
    return reply;
  });
  // Two replies of 503 and then a 200 make three requests, just what two retries allow. The
  // checksum is that of the bytes before scrambling.
  EXPECT_EQ(Fetch("https://assets.test/a", {.crc = Crc32(bytes), .retryCount = 2}), "hills");
  EXPECT_EQ(Fetch("https://assets.test/a", {}), "hills");
  EXPECT_EQ(asked, 3);  // the second time it was still loaded
  EXPECT_EQ(Fetch("https://assets.test/b", {.crc = 1}), "none");
  failures = 2;
  // One retry means two requests, and both meet a failure. The address is a new one because a
  // loaded bundle would answer without asking the server.
  EXPECT_EQ(Fetch("https://assets.test/c", {.retryCount = 1}), "none");
}

TEST_F(EncryptedBundleTest, TheCatalogueFetchesWhatTheBuildHasPacked) {
  auto first = LoadLater<Template>("background-winter"), second = LoadLater<Template>("background-winter");
  // Waits at most about 2.5 s, so a load that never ends fails the test instead of hanging it.
  for (int i = 0; i < 500 && !(first.Ready() && second.Ready()); ++i) {
    Steps(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  ASSERT_TRUE(first.Ready() && second.Ready());
  ASSERT_TRUE(first.Take() && second.Take());
  Object* background = Instantiate(first.Take().Shared());
  EXPECT_TRUE(background->Find("sky")->Child(0)->Get<Sprite>()->image);
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(EncryptedBundleTest, WhoCannotWaitHasItAtOnce) {
  // Without this the bundle could still be loaded from an earlier test, and the blocking load
  // would have nothing to overtake.
  EncryptedBundleProvider::ClearLevelBundle("winter");
  auto later = LoadLater<Template>("background-winter");
  EXPECT_TRUE(Load<Template>("background-winter"));
  for (int i = 0; i < 500 && !later.Ready(); ++i) {
    Steps(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  ASSERT_TRUE(later.Ready());
  EXPECT_TRUE(later.Take());
  EXPECT_EQ(TakeLog(), "");

  SetFakeServer([](const WebRequest&) { return WebReply{404, "", ""}; });
  EXPECT_FALSE(EncryptedBundleProvider::WaitForCompletionHandler("https://assets.test/gone", {}));
}
