/*
 * Plays cutscenes. Play ties the tracks to their objects, Advance goes from marker to marker
 * within the frame, and Show then writes what holds at the time reached. Signals may call Pause,
 * Stop or SetTime in the middle of a frame, so the time, the rest of the frame and the next marker
 * are up to date before each call. Markers find their track by its place in AllTracks, an order
 * that the lines must share.
 */
#include "engine/anim/timeline.h"

#include "engine/anim/figure.h"
#include "engine/app/time.h"
#include "engine/base/log.h"
#include "engine/data/catalogue.h"

COMPONENT(Timeline, Component) {
  FIELDS(timeline, signals, playOnStart);
  METHODS(Play, Pause, Stop);
}

namespace {
// Every track with the name of its root track; children come after their root.
std::vector<std::pair<const TimelineTrack*, std::string>> AllTracks(const TimelineData* data) {
  // The pointers lead into `data`, which must outlive the list. Two levels are walked, roots and
  // their children.
  std::vector<std::pair<const TimelineTrack*, std::string>> all;
  if (!data) return all;
  for (const TimelineTrack& root : data->tracks) {
    all.emplace_back(&root, "");
    for (const TimelineTrack& child : root.tracks) all.emplace_back(&child, root.name);
  }
  return all;
}

std::shared_ptr<const TimelineData> LoadTimeline(const std::string& file) {
  auto data = std::make_shared<TimelineData>();
  ReadJson(ReadJsonFile(file), *data);
  for (const auto& [track, root] : AllTracks(data.get())) {  // as long as what happens in it
    // A file that gives length 2 but has a marker at 3.5 gets length 3.5. The map is sorted, so
    // its last entry is the latest key.
    if (!track->keys.empty()) data->length = std::max(data->length, track->keys.rbegin()->first);
    for (const TimelineMarker& marker : track->markers) data->length = std::max(data->length, marker.time);
  }
  return data;
}
const bool kLoadsTimelines = AddLoader(LoadTimeline);

// What holds at a time: the last entry up to it.
template <class T>
const T* EntryAt(const std::map<float, T>& entries, float time) {
  // With entries at 0.5 and 2, a time of 1.9 gives the first and 2 the second; 0.3 gives null, and
  // the caller changes nothing.
  auto next = entries.upper_bound(time);
  return next == entries.begin() ? nullptr : &std::prev(next)->second;
}
}  // namespace

std::vector<Timeline::Marker> Timeline::Markers() const {
  std::vector<Marker> markers;
  int index = 0;
  for (const auto& [track, root] : AllTracks(timeline.Get())) {
    for (const TimelineMarker& marker : track->markers) markers.push_back({marker, index});
    index++;
  }
  return markers;
}

void Timeline::Started() {
  Component::Started();
  if (playOnStart) Play();
}

void Timeline::Prepare() {
  // Done once, so later plays still move the objects against how they stood at the first Play.
  if (!m_lines.empty()) return;
  for (const auto& [track, root] : AllTracks(timeline.Get())) {
    Object* target = track->target.empty() ? object : object->Find(track->target);
    if (!target) LogWarning("Timeline {} ({}) finds no \"{}\"", timeline.Address(), object->name, track->target);
    // A track without its object gets a line too, or the track numbers of the markers would no
    // longer fit.
    m_lines.push_back({track, PoseCurve(track->keys), MovedObject(target), target, root});
  }
  m_markers = Markers();
  // Stable, so markers of the same time keep the order of the file.
  std::stable_sort(m_markers.begin(), m_markers.end(), [](auto& a, auto& b) { return a.time < b.time; });
  // A time set before the first Play found no markers to search; this looks for the next one
  // again.
  SetTime(m_time);
}

void Timeline::Play() {
  if (m_playing) return;
  if (!timeline) return LogWarning("Timeline of {} has no file", object->name);
  Prepare();
  // At its end the timeline keeps its last time, so only this flag tells a finished one from a
  // paused one.
  if (m_ended) SetTime(0);
  m_playing = true;
}

void Timeline::Stop() {
  bool began = m_playing || m_time > 0;
  m_playing = false;
  SetTime(0);
  if (began) stoppedEvent();
}

void Timeline::SetTime(float time) {
  m_time = std::clamp(time, 0.0f, Length());
  // Nothing is left of the frame after a jump, so a signal that calls this lands exactly on the
  // time it asked for.
  m_left = 0;
  m_ended = false;
  // A marker right at the new time is still to come and will be sent.
  auto next = std::find_if(m_markers.begin(), m_markers.end(), [&](const Marker& m) { return m.time >= m_time; });
  m_nextMarker = next - m_markers.begin();
}

void Timeline::Advance() {
  if (!m_playing) return;
  m_left = Time::Delta() * m_speed;
  // From 1.0 with 0.1 to go, a marker at 1.04 is passed at time 1.04 with 0.06 left, and the frame
  // ends at 1.1.
  while (m_playing && m_nextMarker < m_markers.size() && m_markers[m_nextMarker].time <= m_time + m_left) {
    // The index moves on before the call, so that a jump made by the signal isn't undone
    // afterwards.
    const Marker& marker = m_markers[m_nextMarker++];
    m_left -= marker.time - m_time;
    m_time = marker.time;
    Pass(marker);  // may pause, stop or jump
  }
  if (!m_playing) return;
  m_time = std::min(m_time + m_left, Length());
  Show();
  if (m_time < Length()) return;
  // Both flags are set before the event, so a handler may call Play and begin anew.
  m_playing = false;
  m_ended = true;
  stoppedEvent();
}

void Timeline::Pass(const Marker& marker) {
  // The line of a root track has an empty root, so muting the root's name silences its children
  // but not the track itself.
  if (marker.kind != "signal" || m_muted.contains(m_lines[marker.track].root)) return;
  for (const SignalCalls& row : signals)
    if (row.signal == marker.signal) CallAll(row.calls);
}

void Timeline::MuteChildren(const std::string& rootTrack, bool muted) {
  if (muted)
    m_muted.insert(rootTrack);
  else
    m_muted.erase(rootTrack);
  if (m_time > 0) Show();
}

void Timeline::Show() {
  for (const Line& line : m_lines) {
    if (!line.object || m_muted.contains(line.root)) continue;
    if (const bool* active = EntryAt(line.track->active, m_time)) line.object->SetActive(*active);
    line.moved.Show(line.curve, m_time);
    const std::string* clip = EntryAt(line.track->clips, m_time);
    auto* figure = clip ? line.object->Get<FigureView>() : nullptr;
    // This runs each frame, so Loop is called only when the figure is on another clip.
    if (figure && figure->ClipOn(0) != *clip) figure->Loop(*clip);
  }
}
