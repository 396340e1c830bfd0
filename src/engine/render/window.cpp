#include "engine/render/window.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include <memory>
#include <string_view>

#include "engine/base/log.h"

namespace {
template <auto Free>
struct With {
  template <class T>
  void operator()(T* thing) const {
    Free(thing);
  }
};

struct State {
  int generation = 0;
  std::unique_ptr<SDL_Window, With<SDL_DestroyWindow>> window;
  std::unique_ptr<SDL_Surface, With<SDL_FreeSurface>> memory;
  std::unique_ptr<SDL_Renderer, With<SDL_DestroyRenderer>> renderer;
} s;

void DrawIntoMemory(int width, int height) {
  ++s.generation;
  s.renderer.reset();
  s.memory.reset(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
  if (s.memory) s.renderer.reset(SDL_CreateSoftwareRenderer(s.memory.get()));
  if (!s.renderer) throw NoDisplay(fmt::format("There is no memory to draw the game into ({}).", SDL_GetError()));
}

// Without a desktop the library may settle for a driver that shows nothing.
bool HasDisplay() {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  std::string_view driver = SDL_GetCurrentVideoDriver();
  return SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

void OpenWindow(const AppOptions& options) {
  if (!HasDisplay())
    throw NoDisplay("There is no display to open the game's window on. Start the game from a desktop session.");
  s.window.reset(SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                                  options.height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
  if (!s.window) throw NoDisplay(fmt::format("The game's window could not be opened ({}).", SDL_GetError()));
  s.renderer.reset(SDL_CreateRenderer(s.window.get(), -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC));
  if (!s.renderer) s.renderer.reset(SDL_CreateRenderer(s.window.get(), -1, SDL_RENDERER_SOFTWARE));
}
}  // namespace

namespace Window {
void Open(const AppOptions& options) {
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  if (options.window) OpenWindow(options);
  if (!s.renderer) DrawIntoMemory(options.width, options.height);
  ++s.generation;
}

void Close() {
  ++s.generation;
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

void BeginFrame() {
  if (!s.memory || !s.window) return;
  int width = 0, height = 0;
  SDL_GetWindowSize(s.window.get(), &width, &height);
  if (width > 0 && height > 0 && (width != s.memory->w || height != s.memory->h)) DrawIntoMemory(width, height);
}

void Show() {
  SDL_RenderPresent(s.renderer.get());
  if (!s.memory || !s.window) return;
  SDL_BlitSurface(s.memory.get(), nullptr, SDL_GetWindowSurface(s.window.get()), nullptr);
  SDL_UpdateWindowSurface(s.window.get());
}

void SavePicture(const std::string& file) {
  Vec2 size = Screen::Size();
  std::unique_ptr<SDL_Surface, With<SDL_FreeSurface>> picture(
      SDL_CreateRGBSurfaceWithFormat(0, static_cast<int>(size.x), static_cast<int>(size.y), 24, SDL_PIXELFORMAT_RGB24));
  if (!picture ||
      SDL_RenderReadPixels(s.renderer.get(), nullptr, picture->format->format, picture->pixels, picture->pitch) != 0 ||
      IMG_SavePNG(picture.get(), file.c_str()) != 0)
    LogError("{} - the screenshot could not be saved: {}", file, SDL_GetError());
}
}  // namespace Window

namespace Screen {
Vec2 Size() {
  int width = 0, height = 0;
  if (s.renderer) SDL_GetRendererOutputSize(s.renderer.get(), &width, &height);
  return {static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))};
}

float Density() {
  float dots = 0;
  if (s.window) SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(s.window.get()), nullptr, &dots, nullptr);
  return dots;
}

int RefreshRate() {
  SDL_DisplayMode mode;
  bool known = s.window && SDL_GetWindowDisplayMode(s.window.get(), &mode) == 0 && mode.refresh_rate > 0;
  return known ? mode.refresh_rate : 60;
}

void KeepAwake(bool on) { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

std::string Language() {
  std::unique_ptr<SDL_Locale, With<SDL_free>> preferred(SDL_GetPreferredLocales());
  return preferred && preferred->language ? preferred->language : "en";
}

bool OpenLink(std::string_view url) {
  bool web = url.starts_with("https://") || url.starts_with("http://");
  return web && SDL_OpenURL(std::string(url).c_str()) == 0;
}
}  // namespace Screen
