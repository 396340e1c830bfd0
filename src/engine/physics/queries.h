#pragma once
// Questions to the physics world. A cast that starts inside a collider hits it at distance 0.
#include <limits>
#include <optional>

#include "engine/physics/collider.h"
#include "engine/physics/layers.h"

struct ContactFilter {
  LayerMask layers = DefaultQueryMask();
  bool triggers = true;
  ContactFilter() = default;
  ContactFilter(LayerMask layers, bool triggers = true) : layers(layers), triggers(triggers) {}
  RECORD(layers, triggers)
};

struct Hit {
  Object* object;
  Collider* collider;
  Body* body;  // none for bare static ground
  Vec2 point, normal;
  float distance;
};

constexpr float kEndlessRay = std::numeric_limits<float>::infinity();

std::optional<Hit> Raycast(Vec2 from, Vec2 direction, float distance, const ContactFilter& filter = {});
std::optional<Hit> CircleCast(Vec2 from, float radius, Vec2 direction, float distance,
                              const ContactFilter& filter = {});
std::optional<Hit> BoxCast(Vec2 from, Vec2 size, float angle, Vec2 direction, float distance,
                           const ContactFilter& filter = {});
std::vector<Hit> LineHits(Vec2 from, Vec2 to, const ContactFilter& filter = {});  // nearest first
std::vector<Collider*> Overlapping(const Collider& area, const ContactFilter& filter = {});
std::vector<Collider*> OverlappingBox(Vec2 center, Vec2 size, float angle, const ContactFilter& filter = {});
std::vector<Collider*> OverlappingCircle(Vec2 center, float radius, const ContactFilter& filter = {});

bool Touching(const Collider* a, const Collider* b);            // false while either body is out of the simulation
void IgnorePair(Collider* a, Collider* b, bool ignore = true);  // solid and trigger contacts alike

// While one exists, casts do not report colliders that they start inside of.
class CastsSkipStart {
 public:
  CastsSkipStart();
  ~CastsSkipStart();
  CastsSkipStart(const CastsSkipStart&) = delete;
};

// While one exists, the world is solved once a frame with the frame's own time.
class SolvePerFrame {
 public:
  SolvePerFrame();
  ~SolvePerFrame();
  SolvePerFrame(const SolvePerFrame&) = delete;
};
