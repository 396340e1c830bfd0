#pragma once
#include "engine/engine.h"

// What the liquids share.

void Splash(const Component* liquid, const Sound& sound, const Collider* at);
bool CanSink(const Collider* thing);  // it has a body that moves
void SoakBox(const Collider* thing);  // a crate is heavy for good

// The ball in a liquid: it grows heavier, and gets its mass back when it comes out.
class SinkingBall {
 public:
  void Take(Collider* ball);
  void GrowHeavier();  // once a frame
  void Release();
  Body* Get() const { return m_body; }
  explicit operator bool() const { return Get(); }

 private:
  Ref<Body> m_body;
  float m_growth = 0;  // of its mass, in this liquid
};
