/*
 * Checks the asynchronous descrambling and decryption helpers and the lazily made value.
 */
#include "core/game_utils.h"

#include "support/world.h"

struct GameUtilsTest : WorldTest {};

TEST_F(GameUtilsTest, DescramblesOffTheMainThread) {
  std::string back;
  // Each wait keeps the locals alive until the callback that refers to them has run.
  GameUtils::DecryptXOR("hills", "key", [&](std::string scrambled) {
    EXPECT_NE(scrambled, "hills");
    GameUtils::DecryptXOR(scrambled, "key", [&](std::string plain) { back = plain; }).wait();
  }).wait();
  EXPECT_EQ(back, "hills");
}

TEST_F(GameUtilsTest, DecryptionTellsOfWhatDoesNotFit) {
  std::string key(16, 'k');
  EXPECT_EQ(GameUtils::DecryptAsync(std::string(32, 'x'), key).get().size(), 32u);
  // The call itself returns a future, and the error comes out of get().
  EXPECT_ANY_THROW(GameUtils::DecryptAsync(std::string(33, 'x'), key).get()) << "no whole blocks";
  EXPECT_ANY_THROW(GameUtils::DecryptAsync(std::string(32, 'x'), "short").get());
}

TEST_F(GameUtilsTest, ALazyValueIsMadeOnce) {
  int made = 0;
  LazyValue<int> value([&] { return ++made; });
  EXPECT_EQ(made, 0);
  value.ForceInit();
  // A second run of the factory would give 2.
  EXPECT_EQ(value.value(), 1);
  value.SetValue(7);
  EXPECT_EQ(value.value(), 7);
}
