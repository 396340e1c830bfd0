#pragma once
// Task is the coroutine for all code that waits:
//
//   Task ObjectMace::IFall() {
//     co_await Seconds(m_delay);
//     m_body->SetType(BodyType::Dynamic);
//     co_await WaitUntil([this] { return m_landed; });
//   }
//   ... Run(IFall());   // in a component
//
// It runs inside the caller up to its first wait. Ending it early is silent: nothing after the wait runs and
// its locals are destroyed. Take arguments by value or as Ref: a reference dangles after the first wait.
//
// co_await takes a wait from the list below, another Task (run as a part of this one), an Answer (gives its result),
// and everything with Running(): a TaskHandle, a Tween, a PlayingClip.
//
// GCC 12 copies some objects made inside a co_await expression byte by byte, and then destroys both: lambdas that
// capture a Ref or text, and structs without a constructor. Name those in a line before. Where we can, the compiler
// says so.
#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/app/time.h"

class Component;
struct TaskRun;

enum class Until {
  Deactivated,  // ends with the activity of the component's object
  Destroyed,    // goes on while the object is hidden
};

// --- Waits, all at least until the next frame (or step) ---
struct Wait {
  enum Kind { ForFrames, ForGameTime, ForRealTime, ForStep, ForEndOfFrame, ForCondition };
  Kind kind;
  double amount = 0;
  std::function<bool()> condition = {};
};
Wait NextFrame();
Wait Frames(int count);
Wait Seconds(float seconds);      // game time
Wait RealSeconds(float seconds);  // also while time is held
Wait NextStep();                  // after the next physics step
Wait EndOfFrame();                // after everything else, drawing included
template <class Condition>
Wait WaitUntil(Condition&& condition) {  // tested at once, then once a frame
  static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_copyable_v<Condition>,
                "name this lambda in a line before the co_await");
  return {Wait::ForCondition, 0, std::forward<Condition>(condition)};
}

// A handle to a running task; it stays "set" after its task ended.
class TaskHandle {
 public:
  TaskHandle() = default;
  explicit TaskHandle(std::shared_ptr<TaskRun> run) : m_run(std::move(run)) {}
  void Stop() const;  // harmless when it has ended. A task that stops itself runs on to its next wait.
  bool Running() const;
  explicit operator bool() const { return m_run != nullptr; }

 private:
  std::shared_ptr<TaskRun> m_run;
};

// Holds one running task. The next one stops the one before, and so does the slot's own end.
//
//   m_flash.Run(this, IFlash());   // in a component
class TaskSlot {
 public:
  TaskSlot() = default;
  TaskSlot(TaskSlot&&) = default;
  ~TaskSlot() { Stop(); }
  TaskSlot& operator=(TaskHandle next) {
    std::exchange(m_task, std::move(next)).Stop();
    return *this;
  }
  TaskSlot& operator=(TaskSlot&& other) { return *this = std::exchange(other.m_task, {}); }
  void Run(Component* owner, class Task next, Until until = Until::Deactivated);  // begins when the old one has ended
  void Stop() const { m_task.Stop(); }
  void Forget() { m_task = {}; }  // the task runs on; a task that clears its own slot wants this
  bool Running() const { return m_task.Running(); }
  explicit operator bool() const { return bool(m_task); }

 private:
  TaskHandle m_task;
};

// Ends all tasks started with it, at the latest with itself. Assign a new one to start afresh.
class CancelSource {
 public:
  CancelSource() = default;
  CancelSource(CancelSource&&) = default;
  CancelSource& operator=(CancelSource&& other) {
    std::swap(m_state, other.m_state);
    other.Cancel();
    return *this;
  }
  ~CancelSource() { Cancel(); }
  TaskHandle Run(class Task task);  // nothing runs once cancelled
  void Cancel();
  bool Cancelled() const { return !m_state || m_state->cancelled; }

 private:
  struct State {
    std::vector<TaskHandle> tasks;
    bool cancelled = false;
  };
  std::shared_ptr<State> m_state = std::make_shared<State>();
};

TaskHandle RunForever(class Task task);  // without owner: lives as long as the program or the test

// Something that comes later: co_await gives its result. It is never ready in the frame that asked.
// Who has to give it keeps a Source, and may drop the work once the answer is no longer wanted:
//
//   Answer<WebReply> SendWeb(WebRequest request) {
//     Answer<WebReply> answer;
//     Enqueue(std::move(request), answer.GetSource());
//     return answer;
//   }
//   ... if (source.Wanted()) source.Give(reply);   // on the main thread
template <class T>
class Answer {
  struct State;

 public:
  class Source {
   public:
    bool Wanted() const { return !m_state.expired(); }
    // `unclaimed` gets the value back if nobody ever takes it.
    void Give(T value, std::function<void(T&)> unclaimed = {}) const;

   private:
    friend class Answer;
    explicit Source(std::weak_ptr<State> state) : m_state(std::move(state)) {}
    std::weak_ptr<State> m_state;
  };

  Source GetSource() const { return Source(m_state); }
  bool Ready() const { return m_state->Ready(); }
  T Take() const { return m_state->Take(); }  // only when ready

 private:
  friend class Task;
  std::shared_ptr<State> m_state = std::make_shared<State>();
};

// --- How it works, for the compiler ---

class [[nodiscard]] Task {
 public:
  struct promise_type;
  using Code = std::coroutine_handle<promise_type>;

  explicit Task(Code code) : m_code(code) {}
  Task(Task&& other) noexcept : m_code(other.Release()) {}
  Task& operator=(Task&&) = delete;
  ~Task() {
    if (m_code) m_code.destroy();
  }
  Code Release() { return std::exchange(m_code, {}); }

 private:
  // What the compiler sees of any wait. It owns nothing: GCC 12 loses owners among co_await's temporaries.
  struct Pause {
    TaskRun* run;
    bool over;
    bool await_ready() const { return over; }
    void await_suspend(std::coroutine_handle<>) const {}
    void await_resume() const;  // throws what a part of the task threw
  };
  template <class T>
  struct AnswerPause : Pause {
    std::shared_ptr<typename Answer<T>::State> state;
    T await_resume() const {
      Pause::await_resume();
      return state->Take();
    }
  };

  Code m_code;
};

struct Task::promise_type {
  TaskRun* run = nullptr;
  Code caller;  // the task that this one is a part of
  std::exception_ptr error;

  Task get_return_object() { return Task(Code::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }

  Pause await_transform(Wait wait);
  Pause await_transform(Task part);
  template <class T>
  AnswerPause<T> await_transform(const Answer<T>& answer) {
    auto ready = [state = answer.m_state] { return state->Ready(); };
    return {await_transform(WaitUntil(ready)), answer.m_state};
  }
  template <std::copy_constructible T>
  requires requires(const T& thing) {
    { thing.Running() } -> std::same_as<bool>;
  }
  Pause await_transform(const T& thing) {
    auto over = [thing] { return !thing.Running(); };
    return await_transform(WaitUntil(over));
  }
};

namespace detail {
template <class T>
constexpr bool kCapturingLambda = requires {
  &T::operator();
}
&&!std::is_empty_v<T>;
template <class R, class... A>
constexpr bool kCapturingLambda<std::function<R(A...)>> = false;
template <class T>
constexpr bool kUnsafeInAwait = std::is_aggregate_v<T> && !std::is_trivially_copyable_v<T>;
}  // namespace detail

// Refuses tasks whose arguments would not live long enough. Tested in a function's body, as a lambda's class is not
// complete before.
template <class... Args>
struct std::coroutine_traits<Task, Args...> {
  struct promise_type : Task::promise_type {
    promise_type() {
      static_assert((!detail::kCapturingLambda<std::remove_cvref_t<Args>> && ...),
                    "a lambda's captures end before its task: hand them over as arguments");
      static_assert((!detail::kUnsafeInAwait<std::remove_cvref_t<Args>> && ...),
                    "give this struct a constructor before it is handed to a task");
    }
  };
};

template <class T>
struct Answer<T>::State {
  std::optional<T> value;
  std::function<void(T&)> unclaimed;
  int askedInFrame = Time::FrameCount();

  bool Ready() const { return value && Time::FrameCount() != askedInFrame; }
  T Take() {
    unclaimed = {};
    return *value;
  }
  ~State() {
    if (value && unclaimed) unclaimed(*value);
  }
};

template <class T>
void Answer<T>::Source::Give(T value, std::function<void(T&)> unclaimed) const {
  if (auto state = m_state.lock()) {
    state->value.emplace(std::move(value));
    state->unclaimed = std::move(unclaimed);
  } else if (unclaimed) {
    unclaimed(value);
  }
}
