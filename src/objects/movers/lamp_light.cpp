/*
 * Sets how far a light reaches and plays a flare as two chained tweens: half a second to the peak,
 * then one second to the intensity given for afterwards.
 */
#include "objects/movers/lamp_light.h"

namespace {
constexpr float kFlareTime = 0.5f, kCalmTime = 1;
}

void SetLightRadius(PointLight* light, float radius) {
  light->outerRadius = radius;
  light->innerRadius = radius / 2;
}

void Flare(PointLight* light, float peak, float after) {
  auto shine = [light](float intensity) { light->intensity = intensity; };
  TweenValue(light, light->intensity, peak, kFlareTime, shine).OnComplete([light, after, shine] {
    TweenValue(light, light->intensity, after, kCalmTime, shine);
  });
}
