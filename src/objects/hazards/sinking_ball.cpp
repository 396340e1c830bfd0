/*
 * Makes the ball heavier frame by frame and counts what it added, so that Release takes off just
 * that much and keeps changes made elsewhere.
 */
#include "objects/hazards/sinking_ball.h"

#include "core/sound_manager.h"

namespace {
constexpr float kGrowth = 0.5f;  // per frame
constexpr float kSoakedMass = 40;
}  // namespace

void Splash(const Component* liquid, const Sound& sound, const Collider* at) {
  SoundManager::PlaySound3D(liquid->object->id, sound, kHearing, false, at->object->Position());
}

bool CanSink(const Collider* thing) {
  const Body* body = thing->AttachedBody();
  return body && body->Type() != BodyType::Static;
}

void SoakBox(const Collider* thing) {
  // Needs an attached body, so ask CanSink first.
  if (thing->object->tag == "object-box") thing->AttachedBody()->SetMass(kSoakedMass);
}

void SinkingBall::Take(Collider* ball) {
  // Release a ball before taking another, or the first keeps its added mass.
  m_body = ball->AttachedBody();
  m_growth = 0;
}

void SinkingBall::GrowHeavier() {
  if (!m_body) return;
  m_body->SetMass(m_body->Mass() + kGrowth);
  m_growth += kGrowth;
}

void SinkingBall::Release() {
  if (m_body) m_body->SetMass(m_body->Mass() - m_growth);
  m_body = nullptr;
}
