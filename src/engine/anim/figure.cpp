/*
 * Runs the clips of a figure on numbered tracks, where each track has a current playhead and a
 * queue. Play, Queue and Empty change the tracks; Advance takes up a new figure or skin, moves the
 * replaced playheads, then the tracks, and makes the pose last. A PlayingClip shares its playhead
 * with the track, so reference counts tell whether somebody still holds one that was replaced.
 */
#include "engine/anim/figure.h"

#include "engine/anim/playhead.h"
#include "engine/app/time.h"
#include "engine/base/log.h"
#include "engine/scene/registry.h"

COMPONENT(FigureView, Look) {
  FIELDS(figure, skin, speed, realTime, flipX, startClip, startLoops);
  METHODS(Loop, PlayOnce, SetSkin, ClearAll);
}

float PlayingClip::Length() const { return m_playhead ? m_playhead->Length() : 0; }
std::string_view PlayingClip::Name() const { return m_playhead ? m_playhead->name : std::string_view(); }
// An empty handle, as Play returns for "", counts as not running.
bool PlayingClip::Running() const { return m_playhead && m_playhead->completions == 0; }

PlayingClip& PlayingClip::OnComplete(std::function<void()> call) {
  if (m_playhead && !m_playhead->replaced) m_playhead->onComplete = std::move(call);
  return *this;
}
PlayingClip& PlayingClip::OnEvent(std::function<void(std::string_view)> call) {
  if (m_playhead && !m_playhead->replaced) m_playhead->onEvent = std::move(call);
  return *this;
}

// --- What plays ---

const FigureData& FigureView::Data() const {
  // Without a figure the callers get empty data, so they need no check of their own.
  static const FigureData kNone;
  return figure ? *figure.Get() : kNone;
}

bool FigureView::HasClip(std::string_view clip) const { return FindClip(Data().clips, clip); }
bool FigureView::HasSkin(std::string_view name) const { return Data().HasSkin(name); }

std::shared_ptr<Playhead> FigureView::NewPlayhead(std::string_view clip, bool loop) const {
  const Clip* found = FindClip(Data().clips, clip);
  if (!found) LogWarning("Figure {} ({}) has no clip \"{}\"", figure.Address(), object->name, clip);
  // A missing clip gets a playhead too, with a null clip; MakePose passes over it.
  return std::make_shared<Playhead>(std::string(clip), figure.Shared(), found, loop);
}

PlayingClip FigureView::Play(int track, std::string_view clip, bool loop) {
  if (clip.empty()) {
    Empty(track);
    return {};
  }
  auto playhead = NewPlayhead(clip, loop);  // before the old one goes: `clip` may be its name
  Track& place = TrackAt(track);
  Clear(place);
  place.now = playhead;
  Blend(Data().blend);
  return PlayingClip(playhead);
}

PlayingClip FigureView::Queue(int track, std::string_view clip, bool loop, float delay) {
  Track& place = TrackAt(track);
  // With nothing on the track the clip starts at once and `delay` is not used.
  if (!place.now) return Play(track, clip, loop);
  // A loop has to end before the queue can move. With loops A, B and C queued in turn, B's arrival
  // ends A's looping and C's arrival ends B's.
  place.now->loops = false;
  if (!place.queue.empty()) place.queue.back().first->loops = false;
  place.queue.emplace_back(NewPlayhead(clip, loop), delay);
  return PlayingClip(place.queue.back().first);
}

void FigureView::Empty(int track, float fade) {
  Clear(TrackAt(track));
  Blend(fade);
}

void FigureView::ClearAll() {
  for (Track& track : m_tracks) Clear(track);
  m_poseStands = true;
}

std::string_view FigureView::ClipOn(int track) const {
  bool playing = track >= 0 && track < std::ssize(m_tracks) && m_tracks[track].now;
  return playing ? m_tracks[track].now->name : std::string_view();
}

// Negative indexes mean track 0. Growing may move the tracks, so the reference holds just until
// the next call. Any use counts as a start, even Empty, and keeps startClip from playing.
FigureView::Track& FigureView::TrackAt(int index) {
  m_started = true;
  auto place = static_cast<std::size_t>(std::max(index, 0));
  if (place >= m_tracks.size()) m_tracks.resize(place + 1);
  m_poseStands = false;
  return m_tracks[place];
}

void FigureView::Clear(Track& track) {
  // The track is emptied first, then its former playheads are replaced.
  Track cleared = std::exchange(track, {});
  if (cleared.now) Replace(std::move(cleared.now));
  for (auto& [playhead, delay] : cleared.queue) Replace(std::move(playhead));
}

void FigureView::Replace(std::shared_ptr<Playhead> playhead) {
  playhead->Replace();
  // A count above 1 means that someone besides this parameter holds the playhead, such as a
  // PlayingClip. It must go on running then, or the holder's Running would stay true.
  if (playhead->completions == 0 && playhead.use_count() > 1) m_replaced.push_back(std::move(playhead));
}

void FigureView::Advance() {
  Refresh();
  float seconds = (realTime ? Time::RealDelta() : Time::Delta()) * speed;
  // Replaced playheads move on unseen until they complete once or m_replaced is their last owner.
  std::erase_if(m_replaced, [seconds](auto& playhead) {
    playhead->Advance(seconds);
    return playhead->completions > 0 || playhead.use_count() == 1;
  });
  // The size is read anew each time, since a callback may add tracks.
  for (std::size_t i = 0; i < m_tracks.size(); i++) AdvanceTrack(i, seconds);
  if (!m_poseStands) MakePose(seconds);
}

// Callbacks may play, clear and destroy: nothing of the track is kept across them.
void FigureView::AdvanceTrack(std::size_t index, float seconds) {
  // This copy keeps the playhead and its name alive while callbacks clear the track.
  auto playhead = m_tracks[index].now;
  if (!playhead) return;
  playhead->Advance(seconds);
  while (auto passed = playhead->Next()) {
    Tell(*playhead, passed->event, passed->end);
    if (Doomed()) return;
  }
  if (playhead->replaced || !playhead->Ended()) return;
  auto& queue = m_tracks[index].queue;
  if (queue.empty()) {
    // The last pose is held. A clip queued later counts its delay from here, not from the moment
    // of the end.
    playhead->time = playhead->Length();
    return;
  }
  // How far the follower should already be. With length 1, delay 0.25 and time 1.3 it starts at
  // 0.05; at time 1.2 the result is -0.05 and it waits.
  float late = playhead->time - playhead->Length() - queue.front().second;
  if (late < 0) return;
  playhead->Replace();
  m_tracks[index].now = queue.front().first;
  m_tracks[index].now->time = late;
  queue.erase(queue.begin());
  Blend(Data().blend);
}

// The clip's own callback comes before the figure's event, and is skipped for the other kind: an
// end calls onComplete, anything else onEvent.
void FigureView::Tell(Playhead& playhead, std::string_view event, bool end) {
  auto onComplete = playhead.onComplete;  // copies: the callback may replace its own clip
  auto onEvent = playhead.onEvent;
  if (end && onComplete) onComplete();
  if (!end && onEvent) onEvent(event);
  if (Doomed()) return;
  if (end)
    completeEvent(playhead.name);
  else
    clipEvent(playhead.name, event);
}
