/*
 * Launches a ball that enters a spring, and keeps the springs of that kind from launching until a
 * ball leaves one of them. SpringBody does the common steps, while each kind supplies the
 * direction, the picture and, for the cloud, a test that lets some balls through. The shared event
 * carries the busy state to each spring that listens.
 */
#include "objects/movers/object_springs.h"

#include "core/is_hero.h"
#include "core/sound_manager.h"

COMPONENT(SpringBody, Component) { FIELDS(m_force, m_audio); }
COMPONENT(ObjectSprings, SpringBody) { FIELDS(m_animator); }
COMPONENT(ObjectSpringsCircle, SpringBody) { FIELDS(m_radius, m_spine, m_spriteTest); }
COMPONENT(ObjectSpringsCloud, SpringBody) { FIELDS(m_animator); }

namespace {
constexpr float kHearing = 5;
constexpr float kUpwards = 0.9f;  // of the ball's direction along the cloud's up

void PlayThenIdle(FigureView* figure, const char* clip) {
  figure->Play(clip, false).OnComplete([figure] { figure->Play("idle", true); });
}
}  // namespace

void SpringBody::AreaEntered(Collider* other) {
  if (m_collid || !IsHero(other)) return;
  auto* ball = other->Get<BallMovement>();
  if (!ball || Passes(*ball)) return;
  m_launched = true;
  m_busy(true);
  ball->AddSpringForce(Direction(*ball) * m_force);
  SoundManager::PlaySound3D(object->id, m_audio, kHearing, false, object->Position());
  ShowLaunch();
}

void SpringBody::AreaLeft(Collider* other) {
  if (!IsHero(other)) return;
  m_launched = false;
  m_busy(false);
}

// What it launched can no longer leave it.
void SpringBody::Leaving() {
  // Only the spring that launched frees its kind, so removing an idle one doesn't end a wait that
  // another began.
  if (std::exchange(m_launched, false)) m_busy(false);
}

void ObjectSpringsCircle::Created() {
  // The base call starts listening to the busy event; without it this bumper would ignore launches
  // by its kind.
  SpringBody::Created();
  Get<CircleCollider>()->SetRadius(m_radius);
  if (m_spriteTest) m_spriteTest->size = {m_radius, m_radius};
}

Vec2 ObjectSpringsCircle::Direction(const BallMovement& ball) const {
  return Vec2(ball.object->Position() - object->Position()).Normalized();
}

void ObjectSpringsCircle::ShowLaunch() { PlayThenIdle(m_spine, "attack"); }

bool ObjectSpringsCloud::Passes(const BallMovement& ball) const {
  // A ball flying straight up gives 1 and passes, one flying sideways gives 0 and is launched. The
  // limit lies about 26 degrees off the cloud's up.
  return Dot(ball.playerRigidbody->Velocity().Normalized(), object->Up()) > kUpwards;
}

void ObjectSpringsCloud::ShowLaunch() { PlayThenIdle(m_animator, "hit"); }
