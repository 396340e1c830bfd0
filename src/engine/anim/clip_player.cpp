/*
 * Plays one named clip at a time on an object and its children. Play looks up the clip, resolves
 * the file's target paths to m_objects and makes a new playhead; Advance then moves that playhead,
 * poses the objects, sends the passed events and goes on to the clip's next one. Curves refer to
 * objects by index, so m_objects has to match the file that m_playhead came from.
 */
#include "engine/anim/clip_player.h"

#include "engine/anim/playhead.h"
#include "engine/app/time.h"
#include "engine/base/log.h"
#include "engine/data/catalogue.h"
#include "engine/scene/registry.h"

COMPONENT(ClipPlayer, Component) {
  FIELDS(clips, startClip, speed, realTime);
  METHODS(Play, Stop);
}

namespace {
std::shared_ptr<const ClipFile> LoadClips(const std::string& file) {
  auto loaded = std::make_shared<ClipFile>();
  ReadSection(file, ReadJsonFile(file), "clips", [&](const std::string& name, const Json& json) {
    // The clips of a file share one target list, so an index means the same object whichever of
    // them plays.
    loaded->clips.push_back(ReadClip(name, json, loaded->targets, NewTargets::Add));
  });
  return loaded;
}
const bool kLoadsClips = AddLoader(LoadClips);
}  // namespace

void ClipPlayer::Enabled() {
  Component::Enabled();
  if (!startClip.empty()) Play(startClip);
}

void ClipPlayer::Play(const std::string& clip) {
  const Clip* found = clips ? FindClip(clips->clips, clip) : nullptr;
  if (!found) return LogWarning("Clips {} ({}) have no \"{}\"", clips.Address(), object->name, clip);
  if (m_playhead && m_playhead->file != clips.Shared()) {  // another file was assigned
    // The old curves index the old file's targets, so they must not be rested on the new list.
    m_playhead = nullptr;
    m_objects.clear();
  }
  if (m_objects.empty())
    for (const std::string& path : clips->targets) m_objects.emplace_back(path.empty() ? object : object->Find(path));

  if (m_playhead) {  // what the new clip doesn't move goes back to its place
    for (const auto& [target, curve] : m_playhead->clip->curves) m_objects[target].Rest(curve);
    m_playhead->Replace();
  }
  m_playhead = std::make_shared<Playhead>(found->name, clips.Shared(), found, found->loop);
  Show();
}

void ClipPlayer::Stop() {
  // The playhead is kept: Current still names it, and the next Play can rest what it moved.
  if (m_playhead) m_playhead->Replace();
}

bool ClipPlayer::Playing() const { return m_playhead && !m_playhead->replaced && !m_playhead->Ended(); }

const std::string& ClipPlayer::Current() const {
  static const std::string kNone;
  return m_playhead ? m_playhead->name : kNone;
}

void ClipPlayer::Show() {
  for (const auto& [target, curve] : m_playhead->clip->curves) m_objects[target].Show(curve, m_playhead->time);
}

void ClipPlayer::Advance() {
  if (!Playing()) return;
  auto playhead = m_playhead;  // its calls may play another
  playhead->Advance((realTime ? Time::RealDelta() : Time::Delta()) * speed);
  Show();
  while (auto passed = playhead->Next())
    if (!passed->end) Send(object, passed->event);
  // An event's method may have called Play or Stop; the playhead is replaced then and its follower
  // must not start.
  if (!playhead->replaced && playhead->Ended() && !playhead->clip->next.empty()) Play(playhead->clip->next);
}
