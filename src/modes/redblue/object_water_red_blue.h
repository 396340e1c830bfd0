#pragma once
#include "core/types.h"
#include "objects/hazards/object_water.h"

// A coloured liquid: the hero of its colour rolls through it, the other one drowns at once. The collider on its own
// object hears who is in it; the one below, which lifts things, lets its own hero sink.
class ObjectWaterRedBlue : public Water {
 public:
  PlayerType m_type = PlayerType::Red;

  void AdjustComponentSizes() override;
  void Started() override;

 private:
  Manner Kind() const override { return {.breath = 0.1f, .hearts = 10}; }
  float SurfaceLevel() const override { return m_size.y / 2; }
  Effect On(const Collider* thing) const override;
};
