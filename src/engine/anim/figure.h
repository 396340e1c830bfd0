#pragma once
// A figure is a picture of jointed parts with named clips and skins; the same in the world and in the interface.
#include <functional>
#include <string>
#include <string_view>

#include "engine/render/sprite.h"

// One playing clip. A replaced or cleared entry never completes and drops its callbacks.
class PlayingClip {
 public:
  float Length() const;
  std::string_view Name() const;
  PlayingClip& OnComplete(std::function<void()> call);  // at every loop end
  PlayingClip& OnEvent(std::function<void(std::string_view event)> call);
  bool Running() const;  // co_await it to wait for its end

 private:
  std::shared_ptr<struct PlayingClipState> m_state;
};

class FigureView : public Look {
 public:
  Figure figure;
  std::string skin, startClip;
  bool startLoops = true;
  float speed = 1;
  bool realTime = false;
  bool flipX = false;

  Event<std::string_view> completeEvent;                // any entry's clip name
  Event<std::string_view, std::string_view> clipEvent;  // clip name, event name

  // A missing clip is logged and completes once in the next frame with length 0. "" stops the track.
  PlayingClip Play(int track, std::string_view clip, bool loop);
  PlayingClip Play(std::string_view clip, bool loop) { return Play(0, clip, loop); }
  PlayingClip Queue(int track, std::string_view clip, bool loop, float delay = 0);
  void Empty(int track, float fade);
  void ClearAll();                           // the pose stands
  std::string_view ClipOn(int track) const;  // "" when nothing plays
  bool HasClip(std::string_view clip) const;

  void SetSkin(std::string_view name);  // an unknown one gives an empty look and a log line
  bool HasSkin(std::string_view name) const;
  void SetFigure(Figure figure);

  Vec2 BonePosition(std::string_view bone) const;  // world
  void Aim(Vec2 point);                            // the handle "aim", in figure space
  Bounds WorldBounds() const override;
};
