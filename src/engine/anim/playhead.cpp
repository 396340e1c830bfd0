/*
 * Moves a clip's time on and hands out what it passed. Advance comes first, then Next again and
 * again until it gives nothing: the due events in order, then the end, which counts a completion.
 * A replaced playhead skips Next and counts in Advance instead.
 */
#include "engine/anim/playhead.h"

#include "engine/anim/figure_data.h"
#include "engine/app/time.h"

namespace {
constexpr float kStill = 0.001f;  // a shorter clip is a still pose: it completes once
}  // namespace

Playhead::Playhead(std::string name, std::shared_ptr<const void> file, const Clip* clip, bool loops)
    : name(std::move(name)), file(std::move(file)), clip(clip), loops(loops), m_startFrame(Time::FrameCount()) {}

bool Playhead::Repeats() const { return loops && Length() > kStill; }
bool Playhead::AtEnd() const { return time > Length() - kClipRounding; }

void Playhead::Replace() {
  replaced = true;
  onComplete = nullptr;
  onEvent = nullptr;
}

void Playhead::Rebind(const Figure& figure) {
  clip = figure ? FindClip(figure->clips, name) : nullptr;
  // Set after the clip, so that `clip` never points into a file already let go.
  file = figure.Shared();
}

void Playhead::Advance(float seconds) {
  if (m_startFrame == Time::FrameCount()) return;
  time += seconds;
  if (replaced && AtEnd()) completions++;
}

std::optional<Playhead::Passed> Playhead::Next() {
  if (replaced || Ended() || m_startFrame == Time::FrameCount()) return std::nullopt;
  bool atEnd = AtEnd();
  if (clip && m_nextEvent < clip->events.size()) {
    const auto& [moment, event] = clip->events[m_nextEvent];
    // At the end the remaining events still go out, even one whose moment lies past the time.
    if (atEnd || moment <= time) {
      m_nextEvent++;
      return Passed{event};
    }
  }
  if (!atEnd) return std::nullopt;
  completions++;
  if (Repeats()) {
    // The surplus carries over: a clip of 1 second at 1.05 goes on at 0.05. One that ends early by
    // the rounding, at 0.99995, would fall below zero without the max.
    time = std::max(time - Length(), 0.0f);
    m_nextEvent = 0;
  }
  return Passed{"", true};
}
