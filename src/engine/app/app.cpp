/*
 * Starts and stops the modules and drives them through the frame. Play measures real time and
 * hands it to Step, which runs physics first and then input, components, animation, tasks and
 * drawing. Quit only stores a code: the frame under way runs to its end before the loop sees it.
 * Exit code, pause and frame cap are statics of the file, as the static calls have no App at hand.
 */
#include "engine/app/app.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <optional>
#include <thread>

#include "engine/app/modules.h"
#include "engine/app/time.h"
#include "engine/data/store.h"
#include "engine/scene/internal.h"
#include "engine/scene/scene.h"

namespace {
std::optional<int> s_exitCode;
bool s_paused = false;
int s_frameCap = 60;

void TellAll(Hook hook, std::string_view name, const std::function<void(Component&)>& call) {
  for (Component* component : FindAll<Component>())
    if (component->Class().Has(hook) && !component->Doomed()) RunGuarded(*component, name, call);
}

void RunOneStep(bool solve) {
  SceneModule::RunStarted();
  // Until EndStep, Time::Delta gives the length of the step instead of the frame, so the same code
  // works in both.
  ClockModule::BeginStep(kPhysicsStep);
  PhysicsModule::WritePoses();
  SceneModule::RunPhysicsStep();
  SceneModule::RunStarted();  // what the hooks made may be touched by this very solve
  if (solve) {
    PhysicsModule::Solve(kPhysicsStep);
    PhysicsModule::DeliverContacts();
  }
  TaskModule::RunAfterStep();
  ClockModule::EndStep();
}

void SolveWholeFrame() {
  SceneModule::RunStarted();
  PhysicsModule::WritePoses();
  // Outside a step Delta is that of the frame. The step begun below has the same length, so
  // contact handlers see the time that was solved.
  PhysicsModule::Solve(Time::Delta());
  ClockModule::BeginStep(Time::Delta());
  PhysicsModule::DeliverContacts();
  ClockModule::EndStep();
}

void EndDestroyed() {
  PhysicsModule::DeliverForcedExits();
  SceneModule::RunDestroys();
}
}  // namespace

App::App(const AppOptions& options) {
  s_exitCode.reset();
  s_paused = false;
  ClockModule::Reset();
  DataModule::Start(options.assets, options.saveFile);
  ServicesModule::Start(std::filesystem::path(options.saveFile).parent_path().string());
  RenderModule::Start(options);
  SoundModule::Start(options.window);
}

App::~App() {
  // Told while the modules still stand, so the handlers can use them. Below, the scene goes first,
  // and the four that the constructor started stop in reverse order.
  TellAll(Hook::AppQuit, "AppQuit", [](Component& c) { c.AppQuit(); });
  SceneModule::Reset();
  TaskModule::Reset();
  TweenModule::Reset();
  AnimationModule::Reset();
  PhysicsModule::Reset();
  CameraModule::Reset();
  InterfaceModule::Reset();
  InputModule::Reset();
  SoundModule::Stop();
  RenderModule::Stop();
  ServicesModule::Stop();
  DataModule::Stop();
}

void App::Step(float seconds, bool draw) {
  ClockModule::BeginFrame(seconds);
  // Comes before this frame's input, so what that changes reaches physics in the next frame.
  RunPhysics();

  InputModule::BeginFrame();
  InputModule::DeliverPointers();
  SceneModule::RunStarted();
  SceneModule::RunFrame();

  TweenModule::Advance();
  AnimationModule::Advance();

  DataModule::DeliverAnswers();
  SceneModule::DeliverObjects();
  TaskModule::RunFrame();

  SceneModule::RunLateFrame();
  CameraModule::MoveRig();
  InterfaceModule::PlaceCanvas();
  RenderModule::TellSeen();
  SoundModule::Advance();

  // Before drawing, so that what was destroyed is out of the picture; the second call takes what
  // the end-of-frame tasks destroyed.
  EndDestroyed();
  if (draw) RenderModule::Draw();
  TaskModule::RunEndOfFrame();
  EndDestroyed();
}

// Steps of fixed length; what is left of the frame waits for the next one. A hold begun in a step stops the others.
void App::RunPhysics() {
  // The cap keeps a slow frame from piling up steps that would make the next one slower still.
  m_unsolved = std::min(m_unsolved + Time::Delta(), kLongestFrame);
  while (m_unsolved >= kPhysicsStep && Time::Scale() > 0) {
    m_unsolved -= kPhysicsStep;
    // When physics is solved per frame, the hooks still run in fixed steps and only the solving
    // waits for the end.
    RunOneStep(!PhysicsModule::SolvedPerFrame());
  }
  if (PhysicsModule::SolvedPerFrame() && Time::Delta() > 0) SolveWholeFrame();
  // With a step of, say, 0.02 and 0.05 to go, two steps run, 0.01 stays and the share passed on is
  // 0.5.
  SceneModule::DrawBetweenSteps(PhysicsModule::SolvedPerFrame() ? 1 : m_unsolved / kPhysicsStep);
}

// Waits for the window's focus. The picture stays up to date, as what covers it may go.
static void StandStill() {
  SoundModule::Silence();
  while (InputModule::Away() && !s_exitCode) {
    Store::Advance();
    RenderModule::Draw();
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    InputModule::TakeUpEvents();
  }
}

int App::Play() {
  using Clock = std::chrono::steady_clock;
  constexpr auto kSlack = std::chrono::milliseconds(2);  // lets a display that waits for its own beat set the pace
  auto last = Clock::now(), next = last;
  while (!s_exitCode) {
    auto now = Clock::now();
    // The exchange gives the start of the last frame and stores this one in its place.
    Step(std::chrono::duration<float>(now - std::exchange(last, now)).count());
    // A display of 144 Hz under a cap of 60 gives 60 frames, 16666666 nanoseconds each. The inner
    // max keeps an unknown rate of 0 from dividing by zero.
    int perSecond = std::min(s_frameCap, std::max(Screen::RefreshRate(), 1));
    // Counted from the planned moment, so small delays in waking don't add up. After a frame that
    // took too long the plan restarts from now instead of hurrying through the missed ones.
    next = std::max(next + std::chrono::nanoseconds(1'000'000'000 / perSecond), now);
    std::this_thread::sleep_until(next - kSlack);
    if (InputModule::Away()) {
      StandStill();
      // Otherwise the first frame after the wait would count the whole absence as its length.
      last = Clock::now();
    }
  }
  return *s_exitCode;
}

bool App::Ended() const { return s_exitCode.has_value(); }

void App::Screenshot(const std::string& file) { RenderModule::SaveScreenshot(file); }

void App::Quit(int exitCode) { s_exitCode = exitCode; }

void App::SetPaused(bool paused) {
  if (std::exchange(s_paused, paused) == paused) return;
  TellAll(Hook::AppPaused, "AppPaused", [paused](Component& c) { c.AppPaused(paused); });
  // After the handlers, so that what they put into the save is flushed too.
  if (paused) Store::Flush();
}

std::string ApplicationId() { return "game.plinto"; }

void Screen::CapFrames(int perSecond) { s_frameCap = std::clamp(perSecond, 1, 60); }
