#pragma once
// Clips for plain objects. docs/figures.md shows their files.
#include "engine/anim/keys.h"
#include "engine/anim/moved_object.h"

struct Playhead;

struct ClipFile {
  std::vector<std::string> targets;  // paths of the moved objects
  std::vector<Clip> clips;
};
constexpr AssetKind KindOf(const ClipFile*) { return AssetKind::Clips; }

// Plays named clips that move, turn, scale and fade its object and the children.
// A clip's events call the method of their name on the object.
class ClipPlayer : public Component {
 public:
  Asset<ClipFile> clips;
  std::string startClip;  // played whenever the object becomes active
  float speed = 1;
  bool realTime = false;

  void Play(const std::string& clip);  // from its start
  void Stop();                         // the objects stay as they are
  bool Playing() const;
  const std::string& Current() const;  // "" before anything played

  void Enabled() override;
  void Advance();  // once a frame, by the animation module

 private:
  void Show();

  std::shared_ptr<Playhead> m_playhead;
  std::vector<MovedObject> m_objects;  // in the order of the file's targets
};
