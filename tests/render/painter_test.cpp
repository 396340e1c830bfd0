#include <SDL2/SDL.h>

#include <set>

#include "engine/render/draw.h"
#include "engine/render/target.h"
#include "engine/render/window.h"
#include "support/world.h"

class PainterTest : public WorldTest {
 protected:
  static std::uint32_t PixelAt(int x, int y) {
    SDL_RenderFlush(Window::Renderer());
    const SDL_Surface& memory = *Window::Memory();
    return static_cast<std::uint32_t*>(memory.pixels)[y * memory.pitch / 4 + x] & 0xffffff;
  }
  static void Clear() {
    SDL_SetRenderDrawColor(Window::Renderer(), 0, 0, 0, 255);
    SDL_RenderClear(Window::Renderer());
  }
  std::unique_ptr<ScreenTarget> target = ScreenTarget::Make();
};

// Half clear triangles around a point: a pixel drawn twice or left out would have another brightness.
TEST_F(PainterTest, NeighbouringTrianglesLeaveNoGapAndShareNoPixel) {
  Clear();
  std::vector<Corner> corners{{{200.3f, 200.7f}, {}, {1, 1, 1, 0.5f}}};
  std::vector<int> indices;
  for (int i = 0; i < 13; ++i) {
    corners.push_back({Vec2(200.3f, 200.7f) + FromAngle(i * 360 / 13.0f) * 90, {}, {1, 1, 1, 0.5f}});
    indices.insert(indices.end(), {0, i + 1, (i + 1) % 13 + 1});
  }
  Painter(*target).Mesh(nullptr, corners, indices);
  std::set<std::uint32_t> shades;
  for (int y = 140; y < 260; ++y)
    for (int x = 140; x < 260; ++x) shades.insert(PixelAt(x, y));
  EXPECT_EQ(shades.size(), 1u);
}

TEST_F(PainterTest, ClipsLieWithinOneAnotherAndColoursMultiply) {
  Clear();
  Painter painter(*target, {{2, 0}, {0, 2}, {100, 100}});
  Painter inner = painter.Clipped({{0, 0}, {10, 10}}).Tinted({1, 0.5f, 1, 1}).Clipped({{10, 0}, {10, 10}});
  inner.Fill({{0, 0}, {50, 50}}, {1, 1, 0, 1});
  EXPECT_EQ(PixelAt(110, 100), 0xff8000u);
  for (auto [x, y] : {std::pair(98, 100), {122, 100}, {110, 78}, {110, 122}}) EXPECT_EQ(PixelAt(x, y), 0u) << x;
}

// From the second time on a picture is copied at its size on the screen; nobody may see the difference.
TEST_F(PainterTest, APictureLooksTheSameEachTimeItIsDrawn) {
  SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormat(0, 40, 40, 32, SDL_PIXELFORMAT_ARGB8888);
  const std::uint32_t quarters[] = {0xffff0000, 0xff00ff00, 0xff0000ff, 0xffffffff};
  for (int i = 0; i < 4; ++i) {
    SDL_Rect quarter{i % 2 * 20, i / 2 * 20, 20, 20};
    SDL_FillRect(pixels, &quarter, quarters[i]);
  }
  Texture picture(pixels);
  struct {
    Vec2 right, up;
    float alpha;
    std::uint32_t topLeft, bottomRight;
  } const cases[] = {
      {{2, 0}, {0, -2}, 1, 0xff0000, 0xffffff},
      {{-2, 0}, {0, -2}, 1, 0x00ff00, 0x0000ff},
      {{2, 0}, {0, 2}, 1, 0x0000ff, 0x00ff00},
      {{2, 0}, {0, -2}, 0.5f, 0x800000, 0x808080},
  };
  for (const auto& look : cases)
    for (int time = 0; time < 3; ++time) {
      Clear();
      Painter painter(*target, {look.right, look.up, {200, 200}});
      painter.Clipped({{0, 0}, {15, 15}}).Picture(&picture, {{0, 0}, {20, 20}}, Color().WithAlpha(look.alpha));
      auto near = [](std::uint32_t a, std::uint32_t b) {
        for (int shift : {0, 8, 16})
          if (std::abs(int(a >> shift & 255) - int(b >> shift & 255)) > 2) return false;
        return true;
      };
      EXPECT_PRED2(near, PixelAt(175, 175), look.topLeft) << time;
      EXPECT_PRED2(near, PixelAt(225, 225), look.bottomRight) << time;
      EXPECT_EQ(PixelAt(165, 200), 0u);  // behind the clip
    }
}

TEST_F(PainterTest, AStoppedFountainReportsOnceWhenItsLastDropIsGone) {
  auto* drops = NewObject("drops")->Add<Particles>();
  int stopped = 0;
  drops->stoppedEvent.Listen(drops, [&] { ++stopped; });
  drops->life = 0.5f;
  RunSeconds(1);
  drops->Stop();
  Steps(1);
  EXPECT_EQ(stopped, 0);
  RunSeconds(1);
  EXPECT_EQ(stopped, 1);
}

TEST(WindowTest, WithoutADisplayThePlayerIsToldSo) {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "nothing");
  try {
    App app(AppOptions{.assets = ASSETS});
    ADD_FAILURE() << "opened a window";
  } catch (const NoDisplay& told) {
    EXPECT_NE(std::string(told.what()).find("no display"), std::string::npos);
  }
  SDL_SetHint(SDL_HINT_VIDEODRIVER, nullptr);
}
