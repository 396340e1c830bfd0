#pragma once
// Everything drawn that is neither a single picture nor a figure.
#include <string>

#include "engine/physics/collider.h"
#include "engine/render/sprite.h"

class LineView : public Look {  // through points, in local space
 public:
  std::vector<Vec2> points;
  float width = 0.1f;
  bool closed = false;
  Image image;  // repeated along the line; none: flat colour
  float scroll = 0;
  Bounds WorldBounds() const override;
};

class TrailView : public Look {  // a tail behind a moving object
 public:
  float seconds = 0.3f, startWidth = 0.4f, endWidth = 0;
  bool on = true;
  void Clear();
  Bounds WorldBounds() const override;
};

class AfterImages : public Component {  // fading copies of the object's look
 public:
  bool on = false;
  float every = 0.05f, seconds = 0.3f;
  Color color{1, 1, 1, 0.5f};
};

class TileLayer : public Look {  // a grid of pictures with one colour and alpha
 public:
  float tileSize = 1;
  std::vector<std::string> rows;  // top to bottom; a character per tile
  std::vector<std::pair<std::string, Image>> tiles;
  Bounds WorldBounds() const override;
};

class WorldText : public Look {
 public:
  std::string text;
  float height = 0.5f;
  Bounds WorldBounds() const override;
};

// A closed or open-ended curve of points with tangents; mesh and collider are built together.
struct SplinePoint {
  Vec3 position;
  Vec2 leftTangent, rightTangent;
  enum Mode { Linear, Continuous, Broken } mode = Linear;
  RECORD(position, leftTangent, rightTangent, mode)
};

class ShapeView : public Look {
 public:
  std::vector<SplinePoint> spline;
  bool openEnded = false;
  Image fill, edge;  // the repeated inside and the band along the outline
  float edgeWidth = 0.6f;
  bool withCollider = true;
  void Build();                       // now, after the spline changed
  std::vector<Vec2> Outline() const;  // local, curves cut into short lines
  Bounds WorldBounds() const override;
};

class Particles : public Look {
 public:
  Image image;
  bool playOnStart = true, loop = true;
  float duration = 1, rate = 10;
  int burst = 0;  // at once with Play
  Vec2 boxSize;   // where they appear; zero with radius 0: the centre
  float radius = 0;
  float life = 1, speed = 1, size = 0.3f, gravity = 0, spin = 0;
  float spread = 360, direction = 90;
  bool shrink = true;    // size over life
  Event<> stoppedEvent;  // the last one is gone

  void Play();
  void Stop();
  bool Playing() const;
  Bounds WorldBounds() const override;
};

class LevelDarkness : public Component {  // a dark layer over the level; lights are cut out of it
 public:
  Color color{0, 0, 0.1f, 0.85f};
};

class PointLight : public Component {
 public:
  float innerRadius = 0, outerRadius = 3, innerAngle = 360, outerAngle = 360, intensity = 1;
  Color color;
};
