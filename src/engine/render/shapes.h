#pragma once
// Everything drawn that is neither a single picture nor a figure.
#include <string>

#include "engine/physics/collider.h"
#include "engine/render/sprite.h"

struct MeshPiece;
class Recording;

class LineView : public Look {  // through points, in local space
 public:
  std::vector<Vec2> points;
  float width = 0.1f;
  bool closed = false;
  Image image;       // repeated along the line; none: flat colour
  float scroll = 0;  // in pictures
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
};

class TrailView : public Look {  // a tail behind a moving object, fading out; SwitchOn(false) hides it
 public:
  float seconds = 0.3f, startWidth = 0.4f, endWidth = 0;
  void Clear() { m_steps.clear(); }
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
  void Disabled() override { Clear(); }
  void LateFrame() override;

 private:
  struct Step {
    Vec2 place;
    float time;
  };
  std::vector<Step> m_steps;  // the oldest first
};

// Fading copies of how the object and its children looked a moment ago. Put it before the
// other looks, and switch it on while it is wanted.
class AfterImages : public Look {
 public:
  float every = 0.05f, seconds = 0.3f;
  AfterImages();
  ~AfterImages() override;
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
  void Disabled() override;
  void LateFrame() override;

 private:
  struct Copy;
  std::vector<Copy> m_copies;
};

class TileLayer : public Look {  // a grid of pictures with one colour and alpha; its top left is the object's place
 public:
  struct Tile {
    std::string sign;  // the character that stands for it
    Image image;
    RECORD(sign, image)
  };
  float tileSize = 1;
  std::vector<std::string> rows;  // top to bottom; a character per tile, a space is empty
  std::vector<Tile> tiles;
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
};

class WorldText : public Look {  // centred on its object
 public:
  std::string text;
  float height = 0.5f;  // of the font
  Color outline{0, 0, 0, 0};
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
};

// A closed or open-ended curve of points with tangents; mesh and collider are built together.
struct SplinePoint {
  Vec3 position;
  Vec2 leftTangent, rightTangent;  // from the point, towards the one before and the one after
  enum Mode { Linear, Continuous, Broken } mode = Linear;
  RECORD(position, leftTangent, rightTangent, mode)
};

class ShapeView : public Look {
 public:
  std::vector<SplinePoint> spline;
  bool openEnded = false;
  Image fill;  // the repeated inside; none: flat colour
  Image edge;  // a band along the outline, its top outwards
  Image top;   // the band where the ground faces up; none: the edge
  float edgeWidth = 0.6f;
  bool withCollider = true;

  ShapeView();
  ~ShapeView() override;
  void Build();                       // now, after the spline changed
  std::vector<Vec2> Outline() const;  // local, curves cut into short lines
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
  void Created() override { Build(); }

 private:
  void BuildFill(std::span<const Vec2> outline);
  void BuildEdges(std::span<const Vec2> outline);
  void BuildCollider(const std::vector<Vec2>& outline);

  Bounds m_box;
  std::vector<MeshPiece> m_fill, m_edge, m_top;
};

class Particles : public Look {
 public:
  Image image;
  bool playOnStart = true, loop = true;
  float duration = 1, rate = 10;  // seconds of a round that doesn't loop; particles a second
  int burst = 0;                  // at once with Play
  Vec2 boxSize;                   // where they appear; zero with radius 0: the centre
  float radius = 0;
  float life = 1, speed = 1, size = 0.3f, gravity = 0, spin = 0;
  float spread = 360, direction = 90;
  bool shrink = true;    // size over life
  bool fade = true;      // alpha over life
  bool local = false;    // they move along with the object
  Event<> stoppedEvent;  // the last one is gone

  void Play();
  void Stop();  // those that fly live on
  void Clear();
  bool Playing() const { return m_emitting; }
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
  void Enabled() override;
  void Disabled() override { Clear(); }
  void Frame() override;

 private:
  struct Particle {
    Vec2 place, velocity;
    float angle, spin, size, life, age = 0;
  };
  void Emit(int count);

  std::vector<Particle> m_flying;
  bool m_emitting = false;
  float m_time = 0, m_due = 0;  // of this round; particles not yet made
};

// A dark layer over the level, under the interface. Lights are cut out of it.
class LevelDarkness : public Look {
 public:
  LevelDarkness();
  Bounds WorldBounds() const override;
  void Draw(const Painter& painter) override;
};

class PointLight : public Component {
 public:
  float innerRadius = 0, outerRadius = 3;    // full light, and its end
  float innerAngle = 360, outerAngle = 360;  // a cone around the object's up
  float intensity = 1;
};
