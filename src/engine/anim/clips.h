#pragma once
// Clips for plain objects, cutscene timelines and state machines.
#include <string>

#include "engine/data/asset.h"
#include "engine/scene/registry.h"

// Plays named clips (position, scale, rotation, alpha of an object and its children by path).
class ClipPlayer : public Component {
 public:
  std::string clips;      // address of the clip file
  std::string startClip;  // played when enabled; "": none
  bool realTime = false;

  void Play(std::string_view clip);  // from its start; its end may call a named method
  void Trigger(std::string_view name);
  void SetBool(std::string_view name, bool value);
  bool Playing() const;
};

// A cutscene's timeline: root tracks with markers that call methods, muted one by one.
class Timeline : public Component {
 public:
  std::string timeline;  // address
  bool playOnStart = false;
  Event<> stoppedEvent;

  void Play();  // nothing while playing
  void Pause();
  void Resume();
  void Stop();
  bool Playing() const;
  float Speed() const;
  void SetSpeed(float speed);
  float Time() const;
  void SetTime(float time);  // jumps over signals without firing them
  float Length() const;
  void Mute(std::string_view rootTrack, std::string_view child, bool muted);
  void Rebuild();  // keeps the time

  struct Marker {
    std::string kind, signal;
    float time;
  };
  std::vector<Marker> Markers() const;  // in order of tracks and time
};

// One JSON graph: parameters, states, transitions with conditions and exit time. Runs on game time.
class StateMachine : public Component {
 public:
  std::string graph;                              // address
  Event<std::string_view> exitEvent, enterEvent;  // exit comes first

  std::string_view State() const;
  void SetFloat(std::string_view name, float value);
  void SetInt(std::string_view name, int value);
  void SetBool(std::string_view name, bool value);
  void SetTrigger(std::string_view name);
  void ResetTrigger(std::string_view name);
  float GetFloat(std::string_view name) const;
  int GetInt(std::string_view name) const;
  bool GetBool(std::string_view name) const;
  std::vector<std::string> Parameters() const;
};
