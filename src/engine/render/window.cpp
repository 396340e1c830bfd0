/*
 * Owns the window, the renderer and, without a usable graphics card, the memory picture that is
 * drawn into instead. Open tries for a card first and falls back to memory. In each frame
 * BeginFrame adapts to the window's size and paints the background, and Show brings the result to
 * the window. All functions share one State, whose picture rectangle also gives the screen size
 * and the place of the pointer.
 */
#include "engine/render/window.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>
#include <SDL2/SDL_opengl.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <string_view>

#include "engine/base/log.h"

namespace {
// Lets a unique_ptr free its object with one of the library's functions, without storing a pointer
// to it.
template <auto Free>
struct With {
  template <class T>
  void operator()(T* thing) const {
    Free(thing);
  }
};

constexpr float kNarrowest = 4.0f / 3;  // the interface needs this width for its height

struct State {
  int generation = 0;
  SDL_Rect picture{};  // where the game is drawn: all of the window, or between equal bars above and below
  std::unique_ptr<SDL_Window, With<SDL_DestroyWindow>> window;
  std::unique_ptr<SDL_Surface, With<SDL_FreeSurface>> memory;
  std::unique_ptr<SDL_Renderer, With<SDL_DestroyRenderer>> renderer;
};
// Never destroyed: when the display dies, its library ends the program, and closing the window then waits for ever.
State& s = *new State;

void PlacePicture(int width, int height) {
  // The height is limited to what the width allows at 4:3. A window of 800 x 1000 uses 600 rows
  // with 200 above and below; 1920 x 1080 would allow 1440 and so uses all 1080. Both sizes stay
  // at least 1.
  int used = std::clamp(static_cast<int>(std::lround(width / kNarrowest)), 1, std::max(height, 1));
  s.picture = {0, (height - used) / 2, std::max(width, 1), used};
}

void DrawIntoMemory() {
  ++s.generation;
  // The renderer draws into the old memory, so it goes first. What was uploaded to it is lost too,
  // which the higher generation tells.
  s.renderer.reset();
  s.memory.reset(SDL_CreateRGBSurfaceWithFormat(0, s.picture.w, s.picture.h, 32, SDL_PIXELFORMAT_ARGB8888));
  SDL_SetSurfaceBlendMode(s.memory.get(), SDL_BLENDMODE_NONE);  // it is shown as it is
  if (s.memory) s.renderer.reset(SDL_CreateSoftwareRenderer(s.memory.get()));
  if (!s.renderer) throw NoDisplay(fmt::format("There is no memory to draw the game into ({}).", SDL_GetError()));
}

// Without a desktop the library may settle for a driver that shows nothing.
bool HasDisplay() {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  std::string_view driver = SDL_GetCurrentVideoDriver();
  // A driver named in the environment is accepted whatever it is, even one that shows nothing.
  return SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

// Where there is no graphics card, the desktop may offer one that is a program; ours is quicker.
bool PretendsToBeACard() {
  auto* read = reinterpret_cast<const GLubyte*(APIENTRY*)(GLenum)>(SDL_GL_GetProcAddress("glGetString"));
  // The name can only be read with a current OpenGL context. A renderer that works without one
  // therefore counts as a card.
  const GLubyte* name = read && SDL_GL_GetCurrentContext() ? read(GL_RENDERER) : nullptr;
  std::string_view text = name ? reinterpret_cast<const char*>(name) : "";
  return text.starts_with("llvmpipe") || text.starts_with("softpipe");
}

void OpenWindow(const AppOptions& options) {
  if (!HasDisplay())
    throw NoDisplay("There is no display to open the game's window on. Start the game from a desktop session.");
  s.window.reset(SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                                  options.height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
  if (!s.window) throw NoDisplay(fmt::format("The game's window could not be opened ({}).", SDL_GetError()));
  s.renderer.reset(SDL_CreateRenderer(s.window.get(), -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC));
  // Without a renderer, Open goes on to draw into memory.
  if (s.renderer && PretendsToBeACard()) s.renderer.reset();
}

void FollowWindow() {
  int width = 0, height = 0;
  // Memory is copied to the window's surface, so it follows the window's size; a card draws in
  // real pixels, of which a dense display has more.
  if (s.memory)
    SDL_GetWindowSize(s.window.get(), &width, &height);
  else
    SDL_GetRendererOutputSize(s.renderer.get(), &width, &height);
  // Keeps the last picture while the window has no area.
  if (width <= 0 || height <= 0) return;
  PlacePicture(width, height);
  if (s.memory && (s.picture.w != s.memory->w || s.picture.h != s.memory->h)) DrawIntoMemory();
}
}  // namespace

namespace Window {
void Open(const AppOptions& options) {
  // Hints only affect what is created after them, so they come before the window and the renderer.
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // memory goes to the window without a detour
  if (options.window) OpenWindow(options);
  // DrawIntoMemory takes its size from the picture, so that is set from the options even before a
  // window's true size is known.
  PlacePicture(options.width, options.height);
  if (!s.renderer) DrawIntoMemory();
  if (s.window) FollowWindow();
  ++s.generation;
}

void Close() {
  ++s.generation;
  // The renderer goes before the memory and the window that it draws into. The video subsystem,
  // started by HasDisplay, is stopped last.
  s.renderer.reset();
  s.memory.reset();
  if (s.window) {
    s.window.reset();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
}

SDL_Renderer* Renderer() { return s.renderer.get(); }
SDL_Surface* Memory() { return s.memory.get(); }
int Generation() { return s.generation; }

void BeginFrame(const Color& background) {
  if (s.window) FollowWindow();
  SDL_Renderer* renderer = s.renderer.get();
  // Clears the whole window to black for the bars, then limits drawing to the picture. Memory
  // holds the picture alone; Show adds its bars.
  if (!s.memory) {
    SDL_RenderSetViewport(renderer, nullptr);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    SDL_RenderSetViewport(renderer, &s.picture);
  }
  auto byte = [](float v) { return static_cast<Uint8>(Clamp01(v) * 255); };
  SDL_RenderSetClipRect(renderer, nullptr);
  SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_NONE);
  SDL_SetRenderDrawColor(renderer, byte(background.r), byte(background.g), byte(background.b), 255);
  SDL_RenderFillRect(renderer, nullptr);
}

void Show() {
  // With memory this completes the drawing into it, so it has to come before the copy to the
  // window.
  SDL_RenderPresent(s.renderer.get());
  if (!s.memory || !s.window) return;
  SDL_Surface* shown = SDL_GetWindowSurface(s.window.get());
  // A copy, because the blit writes the clipped rectangle back into it.
  SDL_Rect place = s.picture;
  if (place.y > 0) SDL_FillRect(shown, nullptr, 0);
  SDL_BlitSurface(s.memory.get(), nullptr, shown, &place);
  SDL_UpdateWindowSurface(s.window.get());
}

void SavePicture(const std::string& file) {
  Vec2 size = Screen::Size();
  std::unique_ptr<SDL_Surface, With<SDL_FreeSurface>> picture(
      SDL_CreateRGBSurfaceWithFormat(0, static_cast<int>(size.x), static_cast<int>(size.y), 24, SDL_PIXELFORMAT_RGB24));
  // Stops at the first step that fails, so the logged error is that step's.
  if (!picture ||
      SDL_RenderReadPixels(s.renderer.get(), nullptr, picture->format->format, picture->pixels, picture->pitch) != 0 ||
      IMG_SavePNG(picture.get(), file.c_str()) != 0)
    LogError("{} - the screenshot could not be saved: {}", file, SDL_GetError());
}

Vec2 InPicture(Vec2 inWindow) {
  float bar = static_cast<float>(s.picture.y), height = static_cast<float>(std::max(s.picture.h, 1));
  // With 600 rows and bars of 200, 0.2 of the window's height becomes (200 - 200) / 600 = 0, the
  // picture's top edge. Places on the bars fall outside 0..1. There are no bars at the sides, so x
  // stays.
  return {inWindow.x, (inWindow.y * (height + 2 * bar) - bar) / height};
}
}  // namespace Window

namespace Screen {
Vec2 Size() { return {static_cast<float>(std::max(s.picture.w, 1)), static_cast<float>(std::max(s.picture.h, 1))}; }

float Density() {
  float dots = 0;
  // Asks for the horizontal dots per inch; without a window the result is 0.
  if (s.window) SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(s.window.get()), nullptr, &dots, nullptr);
  return dots;
}

int RefreshRate() {
  SDL_DisplayMode mode;
  bool known = s.window && SDL_GetWindowDisplayMode(s.window.get(), &mode) == 0 && mode.refresh_rate > 0;
  // Falls back to 60 where there is no window or the display doesn't tell its rate.
  return known ? mode.refresh_rate : 60;
}

void KeepAwake(bool on) { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

std::string Language() {
  std::unique_ptr<SDL_Locale, With<SDL_free>> preferred(SDL_GetPreferredLocales());
  // Takes the first of the user's preferred languages, without the country.
  return preferred && preferred->language ? preferred->language : "en";
}

bool OpenLink(std::string_view url) {
  // Anything but a web address, such as a file path, is refused with false. The comparison is
  // exact, so a scheme in capitals is refused too.
  bool web = url.starts_with("https://") || url.starts_with("http://");
  return web && SDL_OpenURL(std::string(url).c_str()) == 0;
}
}  // namespace Screen
