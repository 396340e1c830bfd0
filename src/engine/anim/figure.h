#pragma once
// A figure is a picture of jointed parts with named clips and skins; the same in the world and in the interface.
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/anim/figure_data.h"
#include "engine/render/sprite.h"

struct Affine;
struct Playhead;

// One playing clip. A replaced or cleared one drops its callbacks, but a task still waits just for its length.
//
//   m_figure->Play("open", false).OnComplete([this] { Pay(); });
//   co_await m_figure->Play("open", false);  // the same in a task
class PlayingClip {
 public:
  PlayingClip() = default;
  explicit PlayingClip(std::shared_ptr<Playhead> playhead) : m_playhead(std::move(playhead)) {}

  float Length() const;
  std::string_view Name() const;
  PlayingClip& OnComplete(std::function<void()> call);  // at every loop end
  PlayingClip& OnEvent(std::function<void(std::string_view event)> call);
  bool Running() const;  // until its length has passed once, whatever replaced it

 private:
  std::shared_ptr<Playhead> m_playhead;
};

class FigureView : public Look {
 public:
  // These may be assigned at any time.
  Figure figure;     // running clips go on in the new one's clips of the same names
  std::string skin;  // "": the parts' own pictures; an unknown one gives an empty look and a log line
  float speed = 1;
  bool realTime = false;
  bool flipX = false;

  std::string startClip;  // played from the start on, unless something else is
  bool startLoops = true;

  Event<std::string_view> completeEvent;                // any clip's name
  Event<std::string_view, std::string_view> clipEvent;  // clip name, event name

  // Clips on higher tracks cover what they move on lower ones.
  // A missing clip is logged and completes once in the next frame with length 0. "" stops the track.
  PlayingClip Play(int track, std::string_view clip, bool loop);
  PlayingClip Play(std::string_view clip, bool loop) { return Play(0, clip, loop); }
  // Follows what plays there (a loop: at its next end), `delay` seconds after it.
  PlayingClip Queue(int track, std::string_view clip, bool loop, float delay = 0);
  void Empty(int track, float fade = 0);
  void ClearAll();                           // the pose stands
  std::string_view ClipOn(int track) const;  // also when it has ended and its last pose stands; "": none
  bool HasClip(std::string_view clip) const;
  void Loop(std::string_view clip) { Play(clip, true); }  // these three are for calls from data
  void PlayOnce(std::string_view clip) { Play(clip, false); }
  void SetSkin(std::string_view name) { skin = name; }
  bool HasSkin(std::string_view name) const;

  Vec2 BonePosition(std::string_view part) const;  // world
  void Aim(Vec2 point) { m_aim = point; }          // puts the part "aim" there, in figure space, from the next frame on

  void Advance();  // once a frame, by the animation module
  void Draw(const Painter& painter) override;
  Bounds WorldBounds() const override;

 private:
  struct Track {
    std::shared_ptr<Playhead> now;
    std::vector<std::pair<std::shared_ptr<Playhead>, float>> queue;  // with delays
  };

  const FigureData& Data() const;
  Track& TrackAt(int index);
  std::shared_ptr<Playhead> NewPlayhead(std::string_view clip, bool loop) const;
  void Refresh();
  void ChooseImages();
  void Clear(Track& track);
  void Replace(std::shared_ptr<Playhead> playhead);
  void Blend(float seconds);
  void AdvanceTrack(std::size_t index, float seconds);
  void Tell(Playhead& playhead, std::string_view event, bool end);
  void MakePose(float seconds);
  std::vector<Affine> Places() const;
  Affine ToObject() const;  // from figure space
  const Texture* PictureOf(std::size_t part) const;
  Bounds BoxOf(std::size_t part, const Texture& picture) const;

  std::vector<Track> m_tracks;
  std::vector<std::shared_ptr<Playhead>> m_replaced;  // those that somebody may still wait for
  std::vector<Pose> m_pose, m_blendFrom;
  float m_blendTime = 0, m_blendLength = 0;
  std::vector<Image> m_images;             // of the parts in this skin
  std::vector<const Image*> m_clipImages;  // instead, where a clip says so
  std::optional<Vec2> m_aim;
  Figure m_shownFigure;
  std::string m_shownSkin;
  bool m_started = false;     // something was played
  bool m_poseStands = false;  // after ClearAll
};
