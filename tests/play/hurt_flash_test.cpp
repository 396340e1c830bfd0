/*
 * Measures the white flash of a hurt figure by the pixels that reach the screen, and checks how a
 * dummy ball chooses its skin. The colour is read at the centre of the window's memory surface, so
 * the figure has to cover it.
 */
#include "core/main_model.h"
#include "play/hero/hurt_flash_effect.h"

#include <SDL2/SDL.h>

#include "core/main_controller.h"
#include "engine/render/window.h"
#include "support/game.h"

// An orange figure in the middle of the screen.
class HurtFlashTest : public GameTest {
 protected:
  HurtFlashTest() {
    Make(R"({"components": [{"class": "Camera", "size": 1}]})");
    flash = Make(R"({"scale": [4, 4], "components": [
      {"class": "HurtFlashEffect", "interval": 0.03}, {"class": "Sprite", "image": "fx-bit"}]})")
                ->Get<HurtFlashEffect>();
    Steps(1);
    // Read before a flash has begun, since Filled measures from this value.
    m_own = Blue();
  }

  // From 0, its own colour, to 1, white.
  float Filled() { return static_cast<float>(Blue() - m_own) / static_cast<float>(0xff - m_own); }

  HurtFlashEffect* flash;

 private:
  int Blue() {
    // A step of no length draws without moving the effect on, so looking does not change the
    // timing.
    app.Step(0);  // draws
    const SDL_Surface& screen = *Window::Memory();
    // The pitch counts bytes, so the row is found through a byte pointer before it is read as
    // 32-bit pixels.
    auto* row = static_cast<std::uint8_t*>(screen.pixels) + screen.h / 2 * screen.pitch;
    return static_cast<int>(reinterpret_cast<std::uint32_t*>(row)[screen.w / 2] & 0xff);
  }
  int m_own = 0;
};

TEST_F(HurtFlashTest, FlashesAsOftenAsItsCountSays) {
  // A negative count falls back to three flashes, while 0 means none.
  for (auto [count, flashes] : {std::pair(-1, 3), {0, 0}, {2, 2}}) {
    flash->flashCount = count;
    flash->Flash();
    int seen = 0;
    bool before = false;
    for (int frame = 0; frame < 16; ++frame) {
      bool now = Filled() > 0.9f;
      // Counts the changes to white, so a flash that lasts several frames counts once.
      seen += now && !before;
      before = now;
      Steps(1);
    }
    EXPECT_EQ(seen, flashes) << count;
  }
}

TEST_F(HurtFlashTest, AFadeBeginsAnewAndEndsInItsOwnColour) {
  flash->Fade(5);
  RunSeconds(1);
  // The fade takes two seconds: half is left after one, a quarter after 1.5. The second call
  // starts again from full white.
  EXPECT_NEAR(Filled(), 0.5f, 0.05f);
  flash->Fade(5);
  EXPECT_NEAR(Filled(), 1, 0.05f);
  RunSeconds(1.5f);
  EXPECT_NEAR(Filled(), 0.25f, 0.05f);
  RunSeconds(0.6f);
  EXPECT_EQ(Filled(), 0);
}

TEST_F(HurtFlashTest, ADummyBallWearsThePlayersSkinWhenItShould) {
  MainModel::m_currentSkin = "3";
  MainModel::m_trySkin = "";
  auto* follows = Make(R"({"components": [
    {"class": "PlayerDummy", "m_spine": "", "m_syncSkin": true}, {"class": "FigureView", "figure": "ball"}]})");
  auto* keeps = Make(R"({"components": [
    {"class": "PlayerDummy", "m_spine": ""}, {"class": "FigureView", "figure": "ball", "skin": "1"}]})");
  Steps(3);
  EXPECT_EQ(follows->Get<FigureView>()->skin, "3");
  // The dummy that follows changes with the event itself; the other keeps the skin it was given.
  MainController::changeSkinEvent("3", "4");
  EXPECT_EQ(follows->Get<FigureView>()->skin, "4");
  EXPECT_EQ(keeps->Get<FigureView>()->skin, "1");
}
