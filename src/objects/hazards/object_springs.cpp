/*
 * Launches a ball that enters a spring, in a direction that each kind chooses. AreaEntered first
 * drops out if the spring is busy, the thing is no hero or the ball may pass; only then does it
 * mark the launch and add the force.
 */
#include "objects/hazards/object_springs.h"

#include "core/is_hero.h"

COMPONENT(BallSpring, SpringBody) {}
COMPONENT(ObjectSprings, BallSpring) { FIELDS(m_animator); }
COMPONENT(ObjectSpringsCircle, BallSpring) { FIELDS(m_radius, m_spine, m_spriteTest); }
COMPONENT(ObjectSpringsCloud, BallSpring) { FIELDS(m_animator); }

namespace {
constexpr float kUpwards = 0.9f;  // of the ball's direction along the cloud's up

void PlayThenIdle(FigureView* figure, const char* clip) {
  figure->Play(clip, false).OnComplete([figure] { figure->Play("idle", true); });
}
}  // namespace

void BallSpring::AreaEntered(Collider* other) {
  if (Busy() || !IsHero(other)) return;
  auto* ball = other->Get<BallMovement>();
  if (!ball || Passes(*ball)) return;
  Launched();
  ball->AddSpringForce(Direction(*ball) * m_force);
}

void BallSpring::AreaLeft(Collider* other) {
  if (IsHero(other)) Left();
}

void ObjectSpringsCircle::Created() {
  BallSpring::Created();
  Get<CircleCollider>()->SetRadius(m_radius);
  if (m_spriteTest) m_spriteTest->size = {m_radius, m_radius};
}

Vec2 ObjectSpringsCircle::Direction(const BallMovement& ball) const {
  // A ball 3 right of the centre and 4 above it flies off along (0.6, 0.8).
  return Vec2(ball.object->Position() - object->Position()).Normalized();
}

void ObjectSpringsCircle::ShowLaunch() { PlayThenIdle(m_spine, "attack"); }

bool ObjectSpringsCloud::Passes(const BallMovement& ball) const {
  // 0.9 is the cosine of about 26 degrees. A ball going straight up gives 1 and passes; one rising
  // at 45 degrees gives 0.71 and is launched.
  return Dot(ball.playerRigidbody->Velocity().Normalized(), object->Up()) > kUpwards;
}

void ObjectSpringsCloud::ShowLaunch() { PlayThenIdle(m_animator, "hit"); }
