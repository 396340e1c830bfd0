/*
 * Rolls the boss in physics steps and lets animation clips time its attacks. A wall turns it
 * round, and once it is upright Attack plays a kiss clip, whose event shoots the heart and whose
 * end decides what follows. In the shout, clip events gather the energy and spread the ring, and
 * the ring's end calls AfterShout. The twin changes the order of phases through the three After
 * hooks. m_state decides both whether it rolls and whom a touch hurts.
 */
#include "enemies/bosses/object_boss_bff.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "objects/hazards/shooters/object_bullet_hypnosis.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossBFF, ObjectBoss) {
  FIELDS(m_moveSpeed, m_wallCheckDistance, m_groundLayer, m_stunTime, m_bulletSpeed, m_ballForce, m_collider, m_skill2,
         m_detectPlayerArea, m_body, m_heartBullet, m_energyPrepare, m_energyExplosion, m_audioHitWall, m_audioKiss,
         m_audioEnergyIn, m_audioSkill2);
  METHODS(PlayerDetected);
}
COMPONENT(ObjectBossBFFClone, ObjectBossBFF) {}

namespace {
constexpr float M_MOVEMENT_SMOOTHING = 3;  // physics steps
constexpr int kKisses = 2;                 // before it does something else
constexpr float kUpright = 10;             // degrees
constexpr float kHeartAhead = 0.5f;
constexpr float kRolls = 0.5f, kStands = 10000;  // angular damping
constexpr float kRing = 9, kRingTime = 0.6f;
constexpr float kTurnTime = 0.2f;
constexpr float kZoomOutTime = 0.5f;
}  // namespace

BossAppearance ObjectBossBFF::Appearance() const { return {.wait = 2, .entrance = animIdle, .idle = ANIM_IDLE}; }

void ObjectBossBFF::Init() {
  m_skill2->object->SetActive(false);
  spine->clipEvent.Listen(this, &ObjectBossBFF::OnAnimEvent);
}

// --- Rolling ---

void ObjectBossBFF::Move() {
  m_state = State::Move;
  m_rigidbody->SetAngularDamping(kRolls);
  m_body->SetActive(true);
  spine->Play(ANIM_IDLE, true);
  LocalRotateTo(spine->object, 0, kTurnTime);
}

// The way is picked once and not corrected while it rolls. The kiss counter is still full, so a
// wall met on the way makes it stand in the end, without another kiss.
void ObjectBossBFF::MoveToPlayer() {
  m_direction = object->Position().x > m_playerMovement->object->Position().x ? -1 : 1;
  Move();
  m_detectPlayerArea->SetActive(true);
}

void ObjectBossBFF::PhysicsStep() {
  ObjectBoss::PhysicsStep();
  if (m_state != State::Move) return;
  if (m_avoidingWall && WrapAngle(object->LocalRotation()) < kUpright) return Attack();
  if (!m_avoidingWall && AtWall()) return BounceOffWall();
  auto way = static_cast<float>(m_direction);
  Vec2 velocity = m_rigidbody->Velocity();
  float gain = m_moveSpeed * Time::Delta() * (m_avoidingWall ? 2 : 1);
  // Multiplying by the way lets one cap serve both directions. With a top speed of 5, a gain of
  // 0.1 and way -1, a velocity of -4.95 is capped at -5, while one of 2 gives 1.9, so it brakes
  // before it turns.
  float target = way * std::min(way * velocity.x + gain, m_moveSpeed);
  // After a bounce the state is still Move, so this line has to undo the damping that Stand set.
  m_rigidbody->SetAngularDamping(kRolls);
  m_rigidbody->SetVelocity(
      SmoothDamp(velocity, {target, velocity.y}, m_velocity, M_MOVEMENT_SMOOTHING * Time::Delta(), Time::Delta()));
}

bool ObjectBossBFF::AtWall() const {
  Vec2 ahead(static_cast<float>(m_direction), 0);
  float reach = m_collider->Radius() + m_wallCheckDistance + PushedBallWidth(m_rigidbody, m_playerMovement);
  return Raycast(object->Position(), ahead, reach, {m_groundLayer, false}).has_value();
}

// The state stays Move: the next steps roll it back without looking for walls, until its angle
// lets it attack.
void ObjectBossBFF::BounceOffWall() {
  SoundManager::PlaySound(object->id, m_audioHitWall);
  GameController::ShakeCamera();
  Stand();
  m_avoidingWall = true;
  m_direction = -m_direction;
}

void ObjectBossBFF::Stand() {
  m_rigidbody->SetAngularDamping(kStands);
  m_rigidbody->SetVelocity({});
  m_velocity = {};
}

// --- Kisses ---

// After its last kiss it stands until the ball comes near.
void ObjectBossBFF::Attack() {
  m_state = State::Attack;
  m_avoidingWall = false;
  Stand();
  if (m_attackCounter < kKisses) WindKiss();
}

void ObjectBossBFF::WindKiss() {
  // Counted before the clip ends: the first kiss leaves 1 and it rolls on, the second leaves 2 and
  // leads to AfterKisses.
  ++m_attackCounter;
  spine->flipX = m_direction < 0;
  spine->Play(ANIM_SKILL_1, false).OnComplete([this] {
    if (m_attackCounter < kKisses)
      Move();
    else
      AfterKisses();
  });
}

void ObjectBossBFF::OnAnimEvent(std::string_view clip, std::string_view event) {
  if (IsDead()) return;
  if (clip == ANIM_SKILL_1 && event == "attack") ShootHeart();
  if (clip == ANIM_SKILL_2 && event == "ready") GatherEnergy();
  if (clip == ANIM_SKILL_2 && event == "attack") SpreadRing();
}

void ObjectBossBFF::ShootHeart() {
  SoundManager::PlaySound(object->id, m_audioKiss);
  Vec2 way(static_cast<float>(m_direction), 0);
  Object* heart =
      Instantiate(m_heartBullet.Shared(), Vec3(object->Position() + Vec3(way * kHeartAhead)), object->Parent());
  IgnorePair(heart->Get<Collider>(), m_collider);  // it starts inside
  heart->Get<ObjectBulletHypnosis>()->Init(way, m_bulletSpeed, object);
}

// --- The shout ---

void ObjectBossBFF::PlayerDetected() {
  // The twin's answer to a hit comes through here too, while the stun still hides m_body, so it is
  // shown again. A stun left running would call Move in the middle of the shout.
  if (!FightBegan() || IsDead()) return;
  m_stun.Stop();
  m_state = State::Attack;
  m_avoidingWall = false;
  m_attackCounter = 0;
  m_detectPlayerArea->SetActive(false);
  m_body->SetActive(true);
  Stand();
  RotateTo(spine->object, 0, kTurnTime);
  spine->Play(ANIM_SKILL_2, false);
}

void ObjectBossBFF::GatherEnergy() {
  m_energyPrepare->SetActive(true);
  GameController::ZoomCamera(1.3f, 1);
  m_soundEnergyIn = SoundManager::PlaySound(object->id, m_audioEnergyIn, true);
}

void ObjectBossBFF::SpreadRing() {
  m_soundEnergyIn.Release();
  SoundManager::PlaySound(object->id, m_audioSkill2);
  GameController::ZoomCamera(1, kZoomOutTime);
  m_energyPrepare->SetActive(false);
  m_energyExplosion->SetActive(true);
  m_skill2->SetRadius(0);
  m_skill2->object->SetActive(true);
  m_spreadTween.Kill();
  // The ring grows evenly by 15 a second: its radius is 3 after 0.2 seconds and 9 at the end.
  m_spreadTween = TweenValue(this, 0, kRing, kRingTime, [this](float radius) { m_skill2->SetRadius(radius); })
                      .Ease(Ease::Linear)
                      .OnComplete([this] {
                        m_energyExplosion->SetActive(false);
                        m_skill2->object->SetActive(false);
                        AfterShout();
                      });
}

// --- Dizzy ---

void ObjectBossBFF::Stun() { m_stun.Run(this, IStun()); }

Task ObjectBossBFF::IStun() {
  m_state = State::Stun;
  m_attackCounter = 0;
  m_body->SetActive(false);
  spine->Play(ANIM_STUN, true);
  co_await Seconds(m_stunTime);
  Move();
}

void ObjectBossBFF::CollisionBegan(const Collision& collision) {
  if (IsDead() || !IsHero(collision.object)) return;
  if (collision.body) PushAway(collision.body, object->Position(), m_ballForce);
  if (m_state != State::Stun) return GameController::UpdateHealth(-1);
  // The wait is stopped so that it can't call Move later. One stun allows one hit, as AfterHit
  // leaves that state.
  m_stun.Stop();
  Hurt(1);
  if (!IsDead()) AfterHit();
}

void ObjectBossBFF::Dead() {
  m_state = State::Dead;
  // While m_energyPrepare is active the camera is still zoomed by GatherEnergy, and SpreadRing
  // won't come to undo it.
  if (m_energyPrepare->Active()) GameController::ZoomCamera(1, kZoomOutTime);
  DeadEffect();
  OnDeadFinish(true);
  Destroy(object);
}
