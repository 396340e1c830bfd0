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
#include <coroutine>
#include <functional>
#include <memory>
#include <optional>

class Component;

enum class Until {
  Deactivated,  // ends with the activity of the component's object
  Destroyed,    // goes on while the object is hidden
};

class [[nodiscard]] Task;  // co_await another task to run it as a part of this one
class TaskHandle;          // Stop(), Running(); "set" from assignment on, also after its task ended

// --- Waits, all at least until the next frame (or step) ---
struct Wait;
Wait NextFrame();
Wait Frames(int count);
Wait Seconds(float seconds);                      // game time
Wait RealSeconds(float seconds);                  // also while time is held
Wait NextStep();                                  // after the next physics step
Wait EndOfFrame();                                // after everything else, drawing included
Wait WaitUntil(std::function<bool()> condition);  // tested at once, then once a frame

// Ends all tasks started with it.
class CancelSource;  // Cancel(), Cancelled(), Run(Task)

TaskHandle RunForever(Task task);  // without owner: lives as long as the program or the test

// Holds one running task: assigning the next one stops the one before.
class TaskSlot;

// Something that comes later: co_await gives its result. See loads, services and web requests.
template <class T>
class Answer;
