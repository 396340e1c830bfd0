/*
 * Paints shapes and reads single pixels back, then opens whole windows and checks what they show
 * and how they treat time. PainterTest draws through a Painter on its own ScreenTarget and looks
 * at the result with PixelAt. WindowTest sets SDL's drivers in the environment, which must happen
 * before an App is made, as SDL reads them when it starts. TestLeaver takes a running game out of
 * focus and back and notes down what it saw.
 */
#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <set>

#include "engine/render/draw.h"
#include "engine/render/target.h"
#include "engine/render/window.h"
#include "support/world.h"

class PainterTest : public WorldTest {
 protected:
  static std::uint32_t PixelAt(int x, int y) {
    // SDL gathers draw calls and carries them out later; without the flush the memory could still
    // show an older picture.
    SDL_RenderFlush(Window::Renderer());
    const SDL_Surface& memory = *Window::Memory();
    // The pitch counts bytes, so a quarter of it leads to the next row. The mask drops the highest
    // byte, and colours compare as 0xRRGGBB.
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
    // Corner 0 is the centre and 1 to 13 the rim; the remainder closes the fan, as i = 12 gives 0,
    // 13, 1.
    indices.insert(indices.end(), {0, i + 1, (i + 1) % 13 + 1});
  }
  Painter(*target).Mesh(nullptr, corners, indices);
  std::set<std::uint32_t> shades;
  // The square stays inside the fan: its corners are about 86 from the centre, and the rim comes
  // no nearer than 90 * cos(180 / 13), about 87.
  for (int y = 140; y < 260; ++y)
    for (int x = 140; x < 260; ++x) shades.insert(PixelAt(x, y));
  EXPECT_EQ(shades.size(), 1u);
}

TEST_F(PainterTest, ClipsLieWithinOneAnotherAndColoursMultiply) {
  Clear();
  Painter painter(*target, {{2, 0}, {0, 2}, {100, 100}});
  // Rectangles are a centre and half a size. The clips reach from -10 to 10 and from 0 to 20,
  // which leaves 0 to 10, or 100 to 120 on the screen. Yellow times the tint is (1, 0.5, 0), or
  // 0xff8000.
  Painter inner = painter.Clipped({{0, 0}, {10, 10}}).Tinted({1, 0.5f, 1, 1}).Clipped({{10, 0}, {10, 10}});
  inner.Fill({{0, 0}, {50, 50}}, {1, 1, 0, 1});
  EXPECT_EQ(PixelAt(110, 100), 0xff8000u);
  for (auto [x, y] : {std::pair(98, 100), {122, 100}, {110, 78}, {110, 122}}) EXPECT_EQ(PixelAt(x, y), 0u) << x;
}

// After a few frames a picture is copied at its size on the screen; nobody may see the difference.
TEST_F(PainterTest, APictureLooksTheSameEachTimeItIsDrawn) {
  SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormat(0, 40, 40, 32, SDL_PIXELFORMAT_ARGB8888);
  const std::uint32_t quarters[] = {0xffff0000, 0xff00ff00, 0xff0000ff, 0xffffffff};
  for (int i = 0; i < 4; ++i) {
    SDL_Rect quarter{i % 2 * 20, i / 2 * 20, 20, 20};
    SDL_FillRect(pixels, &quarter, quarters[i]);
  }
  Texture picture(pixels);
  // Y grows downwards on the screen, so an upright picture has a negative up. A negative right
  // brings green to the top left, a positive up brings blue there.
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
    for (int time = 0; time < 7; ++time) {
      Steps(1);
      // Without it the half clear look would build up over its own last picture: red 0x80 would
      // become about 0xc0.
      Clear();
      Painter painter(*target, {look.right, look.up, {200, 200}});
      painter.Clipped({{0, 0}, {15, 15}}).Picture(&picture, {{0, 0}, {20, 20}}, Color().WithAlpha(look.alpha));
      auto near = [](std::uint32_t a, std::uint32_t b) {
        for (int shift : {0, 8, 16})
          if (std::abs(int(a >> shift & 255) - int(b >> shift & 255)) > 2) return false;
        return true;
      };
      // The picture spans 160 to 240 and the clip 170 to 230, so both points lie 5 inside the
      // clip.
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

// Opens the game's window on a display that nobody sees.
class WindowTest : public testing::Test {
 protected:
  WindowTest() {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
  }
  ~WindowTest() override {
    // The environment belongs to the whole process, so it is taken back for the tests that follow.
    for (const char* name : {"SDL_VIDEODRIVER", "SDL_AUDIODRIVER", "SDL_RENDER_DRIVER"}) unsetenv(name);
  }
  static AppOptions Options(int width = 640, int height = 360) {
    return {.width = width, .height = height, .assets = ASSETS};
  }
};

// Once by the renderer's own triangles, as with a graphics card, and once by ours.
TEST_F(WindowTest, WhatIsHalfClearLetsTheBackgroundThrough) {
  for (bool card : {true, false}) {
    // With SDL's software renderer Window::Memory() is null, so the pixel is read through SDL
    // below, which serves both rounds.
    card ? setenv("SDL_RENDER_DRIVER", "software", 1) : unsetenv("SDL_RENDER_DRIVER");
    App app(Options());
    ASSERT_EQ(Window::Memory() == nullptr, card);
    NewObject("camera")->Add<Camera>()->background = {0, 0, 1, 1};
    Object* canvas = NewObject("canvas");
    canvas->Add<Canvas>();
    Object* veil = NewObject("veil", canvas);
    veil->Add<Rect>()->SetSize({600, 600});
    veil->Add<ImageView>()->color = {1, 0, 0, 0.5f};
    app.Step(kPhysicsStep);
    app.Step(kPhysicsStep);
    std::uint32_t pixel = 0;
    SDL_Rect middle{320, 180, 1, 1};
    SDL_RenderReadPixels(Window::Renderer(), &middle, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
    EXPECT_NEAR(pixel >> 16 & 255, 128, 2) << card;
    EXPECT_NEAR(pixel & 255, 128, 2) << card;
  }
}

TEST_F(WindowTest, UprightWindowsAreLetterboxedAndPointersFollow) {
  App app(Options(400, 700));
  EXPECT_EQ(Screen::Size(), Vec2(400, 300));
  Uint32 window = 1;
  while (!SDL_GetWindowFromID(window)) ++window;
  // The picture is 300 high in a window of 700, which leaves bars of 200: 350 in the window is 150
  // in the picture.
  for (auto [y, inPicture] : {std::pair(200, 0), {350, 150}, {500, 300}}) {
    SDL_Event move{.motion = {.type = SDL_MOUSEMOTION, .windowID = window, .x = 100, .y = y}};
    SDL_PushEvent(&move);
    app.Step(kPhysicsStep);
    EXPECT_NEAR(Input::Pointer().y, inPicture, 1);
  }
}

namespace {
// Sends the focus away in its third frame, and back a while later.
class TestLeaver : public Component {
 public:
  int frames = 0, framesAway = 0, soundsAway = -1;
  float longestFrame = 0;
  bool away = false;

  void Frame() override {
    ++frames;
    longestFrame = std::max(longestFrame, Time::RealDelta());
    if (frames == 3) Send(SDL_WINDOWEVENT_FOCUS_LOST);
    if (frames == 8) App::Quit();
  }
  void AppPaused(bool paused) override {
    away = paused;
    if (!paused) return;
    // A game that stands still has no frame in which to call itself back, so an SDL timer does it
    // after 600 ms.
    SDL_AddTimer(600, Return, this);
  }

 private:
  static void Send(int change) {
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(change)}};
    SDL_PushEvent(&event);
  }
  static Uint32 Return(Uint32, void* self) {
    auto* leaver = static_cast<TestLeaver*>(self);
    leaver->framesAway = leaver->frames;
    // Mix_Playing counts paused channels too, so the difference is what can really be heard.
    leaver->soundsAway = Mix_Playing(-1) - Mix_Paused(-1);
    Send(SDL_WINDOWEVENT_FOCUS_GAINED);
    return 0;
  }
};
COMPONENT(TestLeaver, Component) {}
}  // namespace

TEST_F(WindowTest, WithoutItsFocusTheGameStandsStillAndTheTimeIsNoFrame) {
  App app(Options());
  auto* source = NewObject("music")->Add<SoundSource>();
  source->clip = Load<SoundData>("click");
  source->loop = true;
  auto* leaver = NewObject("leaver")->Add<TestLeaver>();
  source->Play();
  app.Play();
  EXPECT_EQ(leaver->frames, 8);
  EXPECT_EQ(leaver->framesAway, 4);  // the one in which the news came was the last
  EXPECT_EQ(leaver->soundsAway, 0);
  // The 600 ms away would show up here if they were counted as one long frame.
  EXPECT_LT(leaver->longestFrame, 0.5f);
}

TEST(NoWindowTest, WithoutADisplayThePlayerIsToldSo) {
  // No driver has this name, so SDL can't start its video. The hint holds for the whole process
  // until it is taken back below.
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "nothing");
  try {
    App app(AppOptions{.assets = ASSETS});
    ADD_FAILURE() << "opened a window";
  } catch (const NoDisplay& told) {
    EXPECT_NE(std::string(told.what()).find("no display"), std::string::npos);
  }
  SDL_SetHint(SDL_HINT_VIDEODRIVER, nullptr);
}
