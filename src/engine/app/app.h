#pragma once
// The program's frame: one fixed order for play, tests and scripted runs.
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/math.h"

struct AppOptions {
  bool window = true;  // without: software renderer into memory, silent sound
  int width = 1280, height = 720;
  std::string title;
  std::string assets;    // folder of the built assets
  std::string saveFile;  // empty: the save stays in memory
};

// One at a time; makes and ends everything that runs.
class App {
 public:
  explicit App(const AppOptions& options);  // throws NoDisplay
  ~App();
  void Step(float seconds, bool draw = true);  // one whole frame of that length
  int Play();                                  // until the window closes; the exit code
  bool Ended() const;                          // Quit was called
  void Screenshot(const std::string& file);    // draws now; a PNG
  static void Quit(int exitCode = 0);
  static void SetPaused(bool paused);  // tells AppPaused once per change

 private:
  void RunPhysics();
  float m_unsolved = 0;  // game seconds that physics has still to go through
};

struct NoDisplay : std::runtime_error {
  using std::runtime_error::runtime_error;
};

namespace Screen {
Vec2 Size();      // pixels
float Density();  // dots per inch; 0 when unknown
int RefreshRate();
void KeepAwake(bool on);
void CapFrames(int perSecond);
std::string Language();               // "en", "vi"
bool OpenLink(std::string_view url);  // http and https only
}  // namespace Screen

std::string ApplicationId();
