/*
 * Turns the clips of a file into curves and works out their values at a given time. ReadSection
 * hands over the members of a section, and ReadClip makes a PoseCurve of each target's keys, split
 * into one line per channel, with pictures kept apart as steps. Players find a clip by name, then
 * call Apply and ImageAt with the playhead's time.
 */
#include "engine/anim/keys.h"

#include "engine/base/log.h"

namespace {
struct ClipForm {  // a clip as it stands in a file
  float length = 0;
  bool loop = false;
  std::string next;
  std::map<std::string, std::map<float, PoseKey>> keys;
  std::map<float, std::string> events;
  RECORD(length, loop, next, keys, events)
};

}  // namespace

void Pose::BlendTo(const Pose& other, float t) {
  for (int i = 0; i < kChannels; i++) values[i] = Lerp(values[i], other.values[i], t);
}

PoseCurve::PoseCurve(const std::map<float, PoseKey>& keys) {
  // The map is sorted by time, so lines and images are filled in rising order and the last time
  // becomes the end.
  for (const auto& [time, key] : keys) {
    auto add = [&, time = time, ease = key.ease](Pose::Channel channel, std::optional<float> value) {
      if (value) Add(channel, {time, *value, ease});
    };
    add(Pose::X, key.x);
    add(Pose::Y, key.y);
    add(Pose::Rotation, key.rotation);
    // A key for one axis goes before the common one: scale 2 with scaleX 3 gives 3 and 2.
    add(Pose::ScaleX, key.scaleX ? key.scaleX : key.scale);
    add(Pose::ScaleY, key.scaleY ? key.scaleY : key.scale);
    add(Pose::Alpha, key.alpha);
    if (key.color) {
      add(Pose::Red, key.color->r);
      add(Pose::Green, key.color->g);
      add(Pose::Blue, key.color->b);
    }
    if (key.image) m_images.emplace_back(time, *key.image);
    m_end = time;
  }
}

void PoseCurve::Add(Pose::Channel channel, Key key) {
  auto line = std::find_if(m_lines.begin(), m_lines.end(), [&](const Line& l) { return l.channel == channel; });
  // A line is made together with its first key, so At can count on having one.
  if (line == m_lines.end()) line = m_lines.insert(line, Line{channel, {}});
  line->keys.push_back(key);
}

// Holds the first value before the first key and the last value after the last. Between them the
// later key's ease counts: from 0 at time 0 to 10 at time 2, time 0.5 gives t = 0.25, smoothed to
// 0.156, so about 1.56.
float PoseCurve::Line::At(float time) const {
  auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
  if (next == keys.begin()) return next->value;
  if (next == keys.end()) return keys.back().value;
  const Key& last = next[-1];
  // Times in the map are unique, so the divisor isn't 0.
  float t = (time - last.time) / (next->time - last.time);
  return Lerp(last.value, next->value, next->ease ? Eased(*next->ease, t) : t * t * (3 - 2 * t));
}

void PoseCurve::Apply(float time, Pose& pose) const {
  for (const Line& line : m_lines) pose.values[line.channel] = line.At(time);
}

bool PoseCurve::Changes(Pose::Channel channel) const {
  return std::any_of(m_lines.begin(), m_lines.end(), [&](const Line& line) { return line.channel == channel; });
}

const Image* PoseCurve::ImageAt(float time) const {
  const Image* image = nullptr;
  for (const auto& [start, shown] : m_images)
    if (start <= time) image = &shown;
  return image;
}

Clip ReadClip(const std::string& name, const Json& json, std::vector<std::string>& targets, NewTargets unknown) {
  ClipForm form;
  ReadJson(json, form);
  Clip clip{name, std::max(form.length, 0.0f), form.loop, form.next, {}, {form.events.begin(), form.events.end()}};
  for (const auto& [target, keys] : form.keys) {
    auto place = std::find(targets.begin(), targets.end(), target);
    if (place == targets.end()) {
      if (unknown == NewTargets::Refuse) throw BadData(" - there is no part of this name").In(target).In("keys");
      // New targets go to the end, so indexes already given to curves stay right.
      place = targets.insert(place, target);
    }
    clip.curves.emplace_back(static_cast<int>(place - targets.begin()), PoseCurve(keys));
    // The length grows to hold everything: with length 1, a last key at 1.5 and an event at 2 it
    // becomes 2.
    clip.length = std::max(clip.length, clip.curves.back().second.End());
  }
  if (!clip.events.empty()) clip.length = std::max(clip.length, clip.events.back().first);
  return clip;
}

const Clip* FindClip(const std::vector<Clip>& clips, std::string_view name) {
  auto clip = std::find_if(clips.begin(), clips.end(), [&](const Clip& c) { return c.name == name; });
  // Points into `clips`, so it holds until that vector changes or goes.
  return clip == clips.end() ? nullptr : &*clip;
}

void ReadSection(const std::string& file, const Json& json, const char* section,
                 const std::function<void(const std::string& name, const Json& member)>& read) {
  // A file that is no object throws to the caller, a missing section is fine, and a section of the
  // wrong kind is just logged.
  if (!json.is_object()) throw BadData("an object is needed", json);
  auto found = json.find(section);
  if (found == json.end()) return;
  if (!found->is_object()) return LogWarning("{}: {} - an object is needed", file, section);
  for (const auto& [name, member] : found->items()) {
    // Caught member by member, so a damaged one doesn't stop those after it.
    try {
      read(name, member);
    } catch (const BadData& bad) {
      LogWarning("{}: {}", file, bad.In(name).In(section).what());
    }
  }
}
