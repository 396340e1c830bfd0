#pragma once
// Cutscenes. docs/figures.md shows their files.
#include <set>

#include "engine/anim/keys.h"
#include "engine/anim/moved_object.h"
#include "engine/scene/registry.h"

struct TimelineMarker {
  float time = 0;
  std::string kind = "signal";  // others call nothing
  std::string signal;
  RECORD(time, kind, signal)
};

struct TimelineTrack {
  std::string name;
  std::string target;                  // path of an object
  std::map<float, PoseKey> keys;       // move it
  std::map<float, bool> active;        // shows or hides it
  std::map<float, std::string> clips;  // that its figure loops
  std::vector<TimelineMarker> markers;
  std::vector<TimelineTrack> tracks;  // the children of a root track
  RECORD(name, target, keys, active, clips, markers, tracks)
};

struct TimelineData {
  float length = 0;
  std::vector<TimelineTrack> tracks;
  RECORD(length, tracks)
};
constexpr AssetKind KindOf(const TimelineData*) { return AssetKind::Timeline; }

class Timeline : public Component {
 public:
  struct SignalCalls {
    std::string signal;
    BoundCalls calls;
    RECORD(signal, calls)
  };
  struct Marker : TimelineMarker {
    int track;  // in the file's order, children after their root track
  };

  Asset<TimelineData> timeline;
  std::vector<SignalCalls> signals;  // what the markers' signals call
  bool playOnStart = false;
  Event<> stoppedEvent;

  void Play();  // goes on after a pause; nothing while playing
  void Pause() { m_playing = false; }
  void Stop();  // the next Play begins anew
  bool Playing() const { return m_playing; }
  float Speed() const { return m_speed; }
  void SetSpeed(float speed) { m_speed = speed; }
  float Time() const { return m_time; }
  void SetTime(float time);  // jumps over signals without sending them
  float Length() const { return timeline ? timeline->length : 0; }
  void MuteChildren(const std::string& rootTrack, bool muted);  // takes effect at once and keeps the time
  std::vector<Marker> Markers() const;                          // by track and time

  void Started() override;
  void Advance();  // once a frame, by the animation module

 private:
  struct Line {  // a track at work
    const TimelineTrack* track;
    PoseCurve curve;
    MovedObject moved;
    Ref<Object> object;
    std::string root;  // "" for a root track
  };
  void Prepare();
  void Pass(const Marker& marker);
  void Show();

  std::vector<Line> m_lines;
  std::set<std::string> m_muted;  // root tracks
  std::vector<Marker> m_markers;  // in order of time
  std::size_t m_nextMarker = 0;
  float m_time = 0, m_speed = 1;
  float m_left = 0;  // still to go in this frame
  bool m_playing = false, m_ended = false;
};
