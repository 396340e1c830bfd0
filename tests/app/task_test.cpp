/*
 * Checks when tasks resume, who may end them, and what becomes of their locals, exceptions and
 * answers. Tasks are started on a host component, a slot, a cancel source or nothing at all, and
 * the world is then stepped frame by frame. They report through pointers to variables of the test,
 * so a task must be finished or stopped before those variables go. A counter of living locals
 * shows whether a task's frame was really cleared away.
 */
#include "support/world.h"

namespace {

// Local of a task: tells when the task's locals are gone.
struct Local {
  explicit Local(int* alive) : alive(alive) { ++*alive; }
  // A copy would count down at its end without having counted up.
  Local(const Local&) = delete;
  ~Local() { --*alive; }
  int* alive;
};

using MakeWait = Wait (*)();

// Takes a function and not a finished wait, so that the wait is made when the task begins; the
// "condition" wait reads its starting frame at that moment.
Task Note(MakeWait wait, int* resumedAt, int* alive) {
  Local local(alive);
  co_await wait();
  *resumedAt = Time::FrameCount();
}

constexpr int kNever = -1;

struct WaitKind {
  const char* name;
  MakeWait make;
  int frames, framesHeld;  // until it resumes, with time running and with time held
};
// 0.1 s are five frames of 0.02 s. Zero seconds still cost a frame, and the end of the frame comes
// in the starting frame, yet after the call.
const WaitKind kWaits[] = {
    {"next frame", [] { return NextFrame(); }, 1, 1},
    {"frames", [] { return Frames(3); }, 3, 3},
    {"no seconds", [] { return Seconds(0); }, 1, 1},
    {"seconds", [] { return Seconds(0.1f); }, 5, kNever},
    {"real seconds", [] { return RealSeconds(0.1f); }, 5, 5},
    {"physics step", [] { return NextStep(); }, 1, kNever},
    {"end of frame", [] { return EndOfFrame(); }, 0, 0},
    {"condition", [] { return WaitUntil([n = Time::FrameCount()] { return Time::FrameCount() >= n + 2; }); }, 2, 2},
};

}  // namespace

// Starts a task in its Frame, as most game code does.
class TaskHost : public Component {
 public:
  std::function<void()> inFrame;
  void Frame() override {
    // Emptied before the call, so the function runs in a single frame and may itself set the next
    // one.
    if (auto call = std::exchange(inFrame, nullptr)) call();
  }
};
COMPONENT(TaskHost, Component) {}

class TaskTest : public WorldTest {
 protected:
  TaskTest() : object(NewObject("host")), host(object->Add<TaskHost>()) { Steps(1); }
  // Runs before the base class takes the world down, so each test has to have its counted tasks
  // finished or stopped by now.
  ~TaskTest() override { EXPECT_EQ(alive, 0) << "locals left behind"; }

  // Declared before the host, whose initializer uses it.
  Object* object;
  TaskHost* host;
  int alive = 0;
};

TEST_F(TaskTest, EachWaitEndsInItsFrame) {
  for (bool held : {false, true}) {
    TimeHold hold = held ? TimeHold::Now() : TimeHold();
    for (auto& wait : kWaits) {
      int startedAt = 0, resumedAt = 0;
      host->inFrame = [&] {
        startedAt = Time::FrameCount();
        host->Run(Note(wait.make, &resumedAt, &alive));
        EXPECT_EQ(resumedAt, 0) << wait.name << " ended inside the call";
      };
      Steps(10);
      // 0 stands for "not resumed", which works because frames are counted past 0 by then.
      int frames = resumedAt ? resumedAt - startedAt : kNever;
      EXPECT_EQ(frames, held ? wait.framesHeld : wait.frames) << wait.name << (held ? ", time held" : "");
      // A task still waiting holds pointers to variables of this round, so it has to go before the
      // next.
      host->StopTasks();
    }
  }
}

TEST_F(TaskTest, EachOwnerEndsItsTasksAtOnce) {
  // The order matches the letters "alsn": index 0 is "a", a task bound to the host being active,
  // then life, source and nobody. An event's string lists the owners whose tasks it ends.
  enum Owner { Activity, Life, Source, Nobody };
  struct {
    const char* name;
    std::function<void(CancelSource&)> happen;
    std::string ended;  // of the four owners
  } events[] = {
      {"switched off alone", [&](auto&) { host->SwitchOn(false); }, ""},
      {"deactivated and back", [&](auto&) { object->SetActive(false), object->SetActive(true); }, "a"},
      {"tasks stopped", [&](auto&) { host->StopTasks(); }, "al"},
      {"cancelled", [&](CancelSource& source) { source.Cancel(); }, "s"},
      {"source replaced", [&](CancelSource& source) { source = {}; }, "s"},
      {"destroyed", [&](auto&) { Destroy(object), Steps(1); }, "al"},
  };
  for (auto& event : events)
    for (auto& wait : kWaits) {
      // The events reach object and host through the fixture, so replacing both here gives each
      // round a fresh pair, even after one that destroyed them.
      object = NewObject("host");
      host = object->Add<TaskHost>();
      CancelSource source;
      // The destroyed case takes a frame itself, so start behind a wait that lasts longer.
      static Wait (*s_make)();
      // A static can be read by the task without a capture.
      s_make = wait.make;
      auto task = [](int* resumed, int* alive) -> Task {
        Local local(alive);
        co_await Frames(2);
        co_await s_make();
        ++*resumed;
      };
      int resumed[4] = {}, held[4] = {};
      host->Run(task(&resumed[Activity], &held[Activity]));
      host->Run(task(&resumed[Life], &held[Life]), Until::Destroyed);
      source.Run(task(&resumed[Source], &held[Source]));
      auto forever = RunForever(task(&resumed[Nobody], &held[Nobody]));

      event.happen(source);
      for (int owner : {Activity, Life, Source, Nobody}) {
        bool ends = event.ended.find("alsn"[owner]) != std::string::npos;
        // Checked without waiting for a further frame: ending a task clears its locals at once,
        // not when it would next have resumed.
        EXPECT_EQ(held[owner], ends ? 0 : 1) << event.name << ", owner " << owner << ": locals";
      }
      // Enough for the two frames in front and the longest wait of five.
      Steps(10);
      for (int owner : {Activity, Life, Source, Nobody}) {
        bool ends = event.ended.find("alsn"[owner]) != std::string::npos;
        EXPECT_EQ(resumed[owner], ends ? 0 : 1) << event.name << ", " << wait.name << ", owner " << owner;
      }
    }
}

TEST_F(TaskTest, AnInactiveObjectRunsOnlyLifeBoundTasks) {
  object->SetActive(false);
  int resumedAt = 0;
  // The refused start gives a false handle and a log entry with the object's name. Bound to the
  // object's life instead, the same task runs.
  EXPECT_FALSE(host->Run(Note(kWaits[0].make, &resumedAt, &alive)));
  EXPECT_NE(TakeLog().find("host"), std::string::npos);
  EXPECT_TRUE(host->Run(Note(kWaits[0].make, &resumedAt, &alive), Until::Destroyed));
  Steps(2);
  EXPECT_GT(resumedAt, 0);
}

TEST_F(TaskTest, NothingResumesInTheFrameThatDestroysItsOwner) {
  Object* host = NewObject("host");
  auto destroy = [](Object* object) -> Task {
    co_await NextFrame();
    Destroy(object);
  };
  int resumedAt = 0, alive = 0;
  // Started first, so that it destroys the object before the other task, due in the same frame,
  // has its turn.
  RunForever(destroy(host));
  host->Add<TaskHost>()->Run(Note(NextFrame, &resumedAt, &alive), Until::Destroyed);
  Steps(2);
  EXPECT_EQ(resumedAt, 0);
  EXPECT_EQ(alive, 0);
}

namespace {
Task NoteEnds(std::string* log, std::string name) {
  struct Ends {
    Ends(std::string* log, std::string name) : log(log), name(std::move(name)) { *log += "+" + this->name; }
    ~Ends() { *log += "-" + name; }
    std::string* log;
    std::string name;
  } ends(log, name);
  co_await Seconds(1);
}
}  // namespace

TEST_F(TaskTest, ASlotEndsItsOldTaskBeforeTheNewOneBegins) {
  std::string log;
  TaskSlot slot;
  // Calling a task function doesn't run its body yet; otherwise "+b" would stand before "-a".
  slot.Run(host, NoteEnds(&log, "a"));
  slot.Run(host, NoteEnds(&log, "b"));
  EXPECT_EQ(log, "+a-a+b");
}

namespace {
Task Restart(TaskHost* host, TaskSlot* slot, std::string* log, int* alive) {
  Local local(alive);
  *log += "begin ";
  co_await NextFrame();
  // "begin " has 6 characters, so the first task starts a second one, and that finds at least 12
  // and doesn't. The assignment stops the first, which still writes "on " and ends at its next
  // wait.
  if (log->size() < 12) *slot = host->Run(Restart(host, slot, log, alive));  // stops the task that runs this line
  *log += "on ";
  co_await NextFrame();
  *log += "end ";
}
}  // namespace

TEST_F(TaskTest, ATaskStoppedFromInsideRunsOnToItsNextWait) {
  TaskSlot slot;
  std::string log;
  slot = host->Run(Restart(host, &slot, &log, &alive));
  Steps(1);
  EXPECT_EQ(log, "begin begin on ");
  EXPECT_EQ(alive, 1);
  Steps(5);
  EXPECT_EQ(log, "begin begin on on end ");
  EXPECT_FALSE(slot.Running());
  EXPECT_TRUE(slot);  // still set
}

namespace {
// Throws after a wait, so the exception has to cross from a resumed task to the one awaiting it.
Task Fall(std::string* log, int* alive) {
  Local local(alive);
  co_await NextFrame();
  throw std::runtime_error("fell");
}
Task Climb(std::string* log, int* alive) {
  Local local(alive);
  try {
    co_await Fall(log, alive);
  } catch (const std::exception& failure) {
    *log += failure.what();
  }
  // Not caught here, so this failure ends the task and the words after it are never written.
  co_await Fall(log, alive);
  *log += " and went on";
}
}  // namespace

TEST_F(TaskTest, WhatAPartThrowsReachesItsCallerAndThenTheLog) {
  std::string log;
  int resumedAt = 0;
  host->Run(Climb(&log, &alive));
  // Started after the failing task and due later, to show that the failure doesn't stop the
  // others.
  host->Run(Note(kWaits[1].make, &resumedAt, &alive));
  Steps(4);
  EXPECT_EQ(log, "fell");
  EXPECT_NE(TakeLog().find("TaskHost of host, task: fell"), std::string::npos);
  EXPECT_GT(resumedAt, 0) << "the tasks after the failed one had no turn";
}

namespace {
// Waits a frame first, which leaves the test time to give the answer before it is awaited.
Task Ask(Answer<std::string> answer, std::string* got) {
  co_await NextFrame();
  *got = co_await answer;
}
}  // namespace

TEST_F(TaskTest, AnAnswerNeverComesInsideTheCall) {
  Answer<std::string> answer;
  answer.GetSource().Give("early");
  // Even an answer given beforehand isn't ready in the same call.
  EXPECT_FALSE(answer.Ready());

  std::string got;
  host->Run(Ask(answer, &got));
  Steps(1);
  EXPECT_EQ(got, "early");
}

TEST_F(TaskTest, AnUnwantedAnswerIsTakenBack) {
  int takenBack = 0;
  auto takeBack = [&](std::string&) { ++takenBack; };
  std::string got;
  // Once this returns, the task alone holds the answer and the caller has just the source, so
  // stopping the task makes the answer unwanted.
  auto ask = [&] {
    Answer<std::string> answer;
    host->Run(Ask(answer, &got));
    return answer.GetSource();
  };

  auto answered = ask();
  // Given but not yet received: stopping the task hands it back. The late one below is handed back
  // as soon as it is given.
  answered.Give("in time", takeBack);
  host->StopTasks();
  EXPECT_EQ(takenBack, 1);

  auto late = ask();
  host->StopTasks();
  EXPECT_FALSE(late.Wanted());
  late.Give("too late", takeBack);
  EXPECT_EQ(takenBack, 2);

  ask().Give("wanted", takeBack);
  Steps(2);
  EXPECT_EQ(got, "wanted");
  EXPECT_EQ(takenBack, 2);
}
