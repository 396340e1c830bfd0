#include "engine/app/task.h"

#include <algorithm>

#include "engine/app/modules.h"
#include "engine/base/log.h"
#include "engine/scene/internal.h"

// One started task together with the tasks that it awaits as its parts.
struct TaskRun {
  Task::Code current;  // the innermost part; its callers stand behind it
  Component* owner = nullptr;
  Until until = Until::Destroyed;
  Wait wait{};
  int waitingSince = 0;  // frame or physics step
  double wakeTime = 0;
  bool waiting = false;
  bool executing = false;
  bool stopped = false;
  std::exception_ptr error;  // on its way from a part to its caller
};

namespace {

// In order of their start. Ended ones leave after the pass.
std::vector<std::shared_ptr<TaskRun>> s_runs;

void Free(TaskRun& run) {
  run.stopped = true;
  auto code = std::exchange(run.current, {});
  while (code) {  // innermost first, as when leaving a scope
    auto caller = code.promise().caller;
    code.destroy();
    code = caller;
  }
  run.wait.condition = {};
}

void Stop(TaskRun& run) {
  run.stopped = true;
  if (!run.executing) Free(run);
}

// Takes the result of a part that is done back to its caller; false when the whole task is done.
bool ReturnToCaller(TaskRun& run) {
  auto done = run.current;
  run.error = done.promise().error;
  run.current = done.promise().caller;
  done.destroy();
  return bool(run.current);
}

// Runs to the next wait, through starting and ending parts.
void Resume(TaskRun& run) {
  run.waiting = false;
  run.executing = true;
  while (!run.waiting) {
    run.current.resume();
    if (run.current.done() && !ReturnToCaller(run)) break;
  }
  run.executing = false;
  if (!run.current || run.stopped) Free(run);
  if (run.error) std::rethrow_exception(std::exchange(run.error, {}));
}

bool IsOver(const TaskRun& run) {
  switch (run.wait.kind) {
    case Wait::ForFrames:
      return Time::FrameCount() - run.waitingSince >= run.wait.amount;
    case Wait::ForGameTime:
      return ClockModule::GameSeconds() >= run.wakeTime;
    case Wait::ForRealTime:
      return Time::RealNow() >= run.wakeTime;
    case Wait::ForCondition:
      return run.wait.condition();
    case Wait::ForStep:
    case Wait::ForEndOfFrame:
      return true;
  }
  return true;
}

// A condition may stop its own task, so that must not be freed meanwhile.
bool WaitIsOver(TaskRun& run) {
  run.executing = true;
  bool over = IsOver(run);
  run.executing = false;
  if (run.stopped) Free(run);
  return over && !run.stopped;
}

// From the destroy call on; the task itself is freed with its owner at the end of the frame.
bool OwnerIsGoing(const TaskRun& run) { return run.owner && run.owner->Doomed(); }

void Advance(TaskRun& run) {
  try {
    if (!run.waiting || WaitIsOver(run)) Resume(run);
  } catch (const std::exception& failure) {
    if (run.owner)
      LogFailure(*run.owner, "task", failure);
    else
      LogError("A task failed: {}", failure.what());
    run.executing = false;
    Free(run);
  }
}

// Resumes those whose wait is of the given kinds and over. A task started meanwhile has its turn in the next pass.
template <class Test>
void RunPass(int now, Test isMine) {
  for (std::size_t i = 0, count = s_runs.size(); i < count; ++i) {
    TaskRun& run = *s_runs[i];
    if (run.waiting && !run.stopped && isMine(run.wait.kind) && run.waitingSince != now && !OwnerIsGoing(run))
      Advance(run);
  }
  std::erase_if(s_runs, [](const auto& run) { return run->stopped && !run->executing; });
}

TaskHandle Start(Task task, Component* owner, Until until) {
  auto run = std::make_shared<TaskRun>();
  run->current = task.Release();
  run->current.promise().run = run.get();
  run->owner = owner;
  run->until = until;
  s_runs.push_back(run);
  Advance(*run);
  return TaskHandle(run);
}

}  // namespace

Wait NextFrame() { return {Wait::ForFrames, 1}; }
Wait Frames(int count) { return {Wait::ForFrames, double(std::max(count, 1))}; }
Wait Seconds(float seconds) { return {Wait::ForGameTime, seconds}; }
Wait RealSeconds(float seconds) { return {Wait::ForRealTime, seconds}; }
Wait NextStep() { return {Wait::ForStep}; }
Wait EndOfFrame() { return {Wait::ForEndOfFrame}; }

Task::Pause Task::promise_type::await_transform(Wait wait) {
  if (wait.condition && wait.condition()) return {run, true};
  run->wait = std::move(wait);
  run->waitingSince = run->wait.kind == Wait::ForStep ? ClockModule::StepCount() : Time::FrameCount();
  double now = run->wait.kind == Wait::ForRealTime ? Time::RealNow() : ClockModule::GameSeconds();
  run->wakeTime = now + run->wait.amount - kTimeRounding;
  run->waiting = true;
  return {run, false};
}

Task::Pause Task::promise_type::await_transform(Task part) {
  auto code = part.Release();
  code.promise().run = run;
  code.promise().caller = Code::from_promise(*this);
  run->current = code;
  return {run, false};
}

void Task::Pause::await_resume() const {
  if (run->error) std::rethrow_exception(std::exchange(run->error, {}));
}

void TaskHandle::Stop() const {
  if (m_run) ::Stop(*m_run);
}
bool TaskHandle::Running() const { return m_run && !m_run->stopped; }

TaskHandle Component::Run(Task task, Until until) {
  if (until == Until::Deactivated && !object->ActiveInHierarchy()) {
    LogWarning("A task was not started: {} is not active", object->name);
    return {};
  }
  m_ranTasks = true;
  return Start(std::move(task), this, until);
}

void Component::StopTasks() { TaskModule::EndTasks(this, Until::Destroyed); }

TaskHandle RunForever(Task task) { return Start(std::move(task), nullptr, Until::Destroyed); }

void TaskSlot::Run(Component* owner, Task next, Until until) {
  Stop();
  *this = owner->Run(std::move(next), until);
}

TaskHandle CancelSource::Run(Task task) {
  if (Cancelled()) return {};
  auto state = m_state;  // the task may cancel or replace this source before its first wait
  auto handle = RunForever(std::move(task));
  if (state->cancelled) handle.Stop();
  std::erase_if(state->tasks, [](const TaskHandle& t) { return !t.Running(); });
  state->tasks.push_back(handle);
  return handle;
}

void CancelSource::Cancel() {
  if (!m_state) return;
  m_state->cancelled = true;
  for (auto& task : std::exchange(m_state->tasks, {})) task.Stop();
}

namespace TaskModule {
void Reset() {
  for (auto& run : std::exchange(s_runs, {})) Stop(*run);
}

void EndTasks(const Component* owner, Until until) {
  for (std::size_t i = 0; i < s_runs.size(); ++i)
    if (s_runs[i]->owner == owner && (until == Until::Destroyed || s_runs[i]->until == until)) Stop(*s_runs[i]);
}

void RunAfterStep() {
  RunPass(ClockModule::StepCount(), [](Wait::Kind kind) { return kind == Wait::ForStep; });
}

void RunFrame() {
  RunPass(Time::FrameCount(), [](Wait::Kind kind) { return kind != Wait::ForStep && kind != Wait::ForEndOfFrame; });
}

void RunEndOfFrame() {
  RunPass(-1, [](Wait::Kind kind) { return kind == Wait::ForEndOfFrame; });
}
}  // namespace TaskModule
