#pragma once
// Clips as they stand in files: keys over time for named targets, which are a figure's parts or an object's children.
#include <array>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/app/tween.h"
#include "engine/data/asset.h"

// What a clip changes against the rest pose: moved and turned by, scaled and tinted times.
struct Pose {
  enum Channel { X, Y, Rotation, ScaleX, ScaleY, Red, Green, Blue, Alpha, kChannels };
  std::array<float, kChannels> values{0, 0, 0, 1, 1, 1, 1, 1, 1};

  Vec2 Offset() const { return {values[X], values[Y]}; }
  float Turn() const { return values[Rotation]; }
  Vec2 Scale() const { return {values[ScaleX], values[ScaleY]}; }
  Color Tint() const { return {values[Red], values[Green], values[Blue], values[Alpha]}; }
  void BlendTo(const Pose& other, float t);
};

// One key of a file. What it leaves out goes on between its neighbours.
struct PoseKey {
  std::optional<float> x, y, rotation, scale, scaleX, scaleY, alpha;
  std::optional<Color> color;
  std::optional<Image> image;  // "": no picture
  std::optional<Ease> ease;    // of the way to this key; without: smooth
  RECORD(x, y, rotation, scale, scaleX, scaleY, alpha, color, image, ease)
};

// The keys of one target, sorted by what they change.
class PoseCurve {
 public:
  PoseCurve() = default;
  explicit PoseCurve(const std::map<float, PoseKey>& keys);
  void Apply(float time, Pose& pose) const;  // leaves alone what has no keys
  bool Changes(Pose::Channel channel) const;
  const Image* ImageAt(float time) const;  // none: unchanged
  float End() const { return m_end; }

 private:
  struct Key {
    float time, value;
    std::optional<Ease> ease;
  };
  struct Line {
    Pose::Channel channel;
    std::vector<Key> keys;
    float At(float time) const;
  };
  void Add(Pose::Channel channel, Key key);

  std::vector<Line> m_lines;
  std::vector<std::pair<float, Image>> m_images;
  float m_end = 0;
};

struct Clip {
  std::string name;
  float length = 0;
  bool loop = false;                                  // objects only: figures are told with each Play
  std::string next;                                   // objects only: the clip that follows
  std::vector<std::pair<int, PoseCurve>> curves;      // by index of the target
  std::vector<std::pair<float, std::string>> events;  // in order of time
};

enum class NewTargets { Add, Refuse };
Clip ReadClip(const std::string& name, const Json& json, std::vector<std::string>& targets, NewTargets unknown);
const Clip* FindClip(const std::vector<Clip>& clips, std::string_view name);

// Calls `read` with each member of a section of a file. A damaged one is logged with its place and left out.
void ReadSection(const std::string& file, const Json& json, const char* section,
                 const std::function<void(const std::string& name, const Json& member)>& read);
