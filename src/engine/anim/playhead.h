#pragma once
// Where a playing clip stands, and what it passes on its way.
#include <functional>

#include "engine/anim/keys.h"

constexpr float kClipRounding = 1e-4f;  // a clip ends a little early rather than a frame late, like the waits of tasks

struct Playhead {
  Playhead(std::string name, std::shared_ptr<const void> file, const Clip* clip, bool loops);

  std::string name;
  std::shared_ptr<const void> file;  // keeps `clip` alive
  const Clip* clip;                  // none: missing, completes at once
  bool loops;                        // a still pose doesn't, see Ended
  bool replaced = false;
  float time = 0;
  int completions = 0;

  float Length() const { return clip ? clip->length : 0; }
  bool Ended() const { return completions > 0 && !Repeats(); }
  void Replace();  // it tells no more, but still completes after its length: a task may wait for that
  void Rebind(const Figure& figure);  // goes on in that one's clip of the same name

  // Moves on, but not in the frame of its start. Then Next gives what was passed, one by one; a replaced one, nothing.
  void Advance(float seconds);
  struct Passed {
    std::string_view event;
    bool end = false;
  };
  std::optional<Passed> Next();

  std::function<void()> onComplete;
  std::function<void(std::string_view)> onEvent;

 private:
  bool Repeats() const;
  bool AtEnd() const;
  int m_startFrame;
  std::size_t m_nextEvent = 0;
};
