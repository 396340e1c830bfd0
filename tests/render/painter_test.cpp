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
