/*
 * Runs the boss's fight as one endless coroutine in m_fight: aimed shots from its start place, a
 * run down to the ground, a ring of bullets, a run between walls, and the way home. A touch of the
 * head stops that coroutine and starts IHit in the same slot, which brings the boss home and
 * enters the loop afresh. m_hitting and the switched-off head and body keep touches out meanwhile.
 * m_direction has the opposite sign of the way it runs.
 */
#include "enemies/bosses/object_boss_underground.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossUnderground, ObjectBoss) {
  FIELDS(m_moveSpeed, m_bulletSpeed, m_circularBulletRadius, m_firstSkillDuration, m_ballForce, m_wallCheckDistance,
         m_bullet, m_bulletIgnoreGround, m_head, m_body, m_shotPoint, m_objectRotate, m_audioShot, m_audioDead,
         m_audioEnergyCharge);
  METHODS(HeadOnHit, BodyOnHit);
}

namespace {
constexpr float kDeepest = 100;  // that far below its start the ground is looked for
constexpr float kArrived = 0.3f;
constexpr int kRoundShots = 2, kRoundWalls = 2;  // of each round
constexpr int kBulletRing = 3;
constexpr float kBulletRingTime = 1.5f;  // until the bullets have their full distance
}  // namespace

BossAppearance ObjectBossUnderground::Appearance() const {
  return {.portalWait = 1, .body = BossAppearance::Shows, .entrance = "idle"};
}

void ObjectBossUnderground::Init() {
  m_direction = object->LocalScale().x > 0 ? 1 : -1;
  m_startPos = object->Position();
  // The ray starts at the hovering place, so the point lies straight below it; when no ground is
  // met, m_groundPos keeps its initial value.
  if (auto ground = Raycast(m_startPos, {0, -1}, kDeepest, {m_wallLayer, false})) m_groundPos = ground->point;
}

// --- The fight ---

void ObjectBossUnderground::StartBoss() { m_fight.Run(this, IFight()); }

Task ObjectBossUnderground::IFight() {
  while (true) {
    for (int i = 0; i < kRoundShots; ++i) co_await IFirstSkill();
    co_await IRunTo(m_groundPos, m_moveSpeed);
    co_await ISecondSkill();
    co_await IRunToWalls();
    DestroyAllBullet();
    co_await IHome();
  }
}

Task ObjectBossUnderground::IFirstSkill() {
  spine->Play("idle", true);
  co_await Seconds(m_firstSkillDuration);
  // The shot hangs on the clip's events, not on its end, so each event in "attack1" fires one
  // bullet.
  co_await spine->Play("attack1", false).OnEvent([this](std::string_view) { Shoot(); });
}

void ObjectBossUnderground::Shoot() {
  Vec2 from = m_shotPoint->Position(), ball = m_playerMovement->object->Position();
  ObjectEnemyBullet::Fire(m_bullet, from, (ball - from).Normalized(), m_bulletSpeed, object->Parent(), this);
  SoundManager::PlaySound(object->id, m_audioShot);
}

Task ObjectBossUnderground::ISecondSkill() {
  SoundManager::PlaySound(object->id, m_audioEnergyCharge);
  ShootCircular();
  co_await spine->Play("attack2", false);
}

void ObjectBossUnderground::ShootCircular() {
  for (int i = 1; i <= kBulletRing; ++i) {
    // The three places lie at 120, 240 and 360 degrees; with a radius of 3 the last is (-3, 0)
    // itself.
    Vec2 place = Rotated({-m_circularBulletRadius, 0}, static_cast<float>(i) * 360 / kBulletRing);
    Object* bullet = Instantiate(m_bulletIgnoreGround.Shared(), m_objectRotate->Position(), m_objectRotate);
    // Each bullet starts in the middle as a child of the carrier and slides outwards in local
    // space, so the ring keeps its shape while the boss runs.
    LocalMoveTo(bullet, place, kBulletRingTime);
    m_bullets.emplace_back(bullet->Get<ObjectEnemyBullet>())->Init({}, 0, this);
  }
  SoundManager::PlaySound(object->id, m_audioShot);
}

void ObjectBossUnderground::DestroyAllBullet() {
  // The exchange empties m_bullets before the first explosion, so a second call finds nothing to
  // do.
  for (auto& bullet : std::exchange(m_bullets, {}))
    if (bullet) bullet->ExplosionEffect();
}

// --- Its ways ---

Task ObjectBossUnderground::IRunToWalls() {
  spine->Play("run", true);
  for (int walls = 0; walls < kRoundWalls;) {
    co_await NextStep();
    // The ray looks the way it runs, so after a turn it points away from the wall just counted,
    // and that wall isn't counted again in the next step.
    if (AtWall()) {
      ++walls;
      UpdateDirection(-m_direction);
    }
    m_rigidbody->SetVelocity({-m_moveSpeed * static_cast<float>(m_direction), 0});
  }
}

bool ObjectBossUnderground::AtWall() const {
  Vec2 ahead{-static_cast<float>(m_direction), 0};
  return Raycast(center->Position(), ahead, m_wallCheckDistance, {m_wallLayer, false}).has_value();
}

Task ObjectBossUnderground::IRunTo(Vec2 destination, float speed) {
  spine->Play("run", true);
  Vec2 velocity = (destination - m_rigidbody->Position()).Normalized() * speed;
  // The velocity is worked out once, for a straight line, so one physics step must stay short
  // against the circle of 0.3 around the goal. If it is already there, the loop is skipped and it
  // only stops.
  while (Distance(m_rigidbody->Position(), destination) >= kArrived) {
    m_rigidbody->SetVelocity(velocity);
    co_await NextStep();
  }
  m_rigidbody->SetVelocity({});
}

Task ObjectBossUnderground::IHome() {
  co_await IRunTo(m_startPos, 2 * m_moveSpeed);
  // Matters after a hit, which switched both parts off; in an ordinary round they are still on.
  SwitchParts(true);
  UpdateDirection(1);
}

void ObjectBossUnderground::UpdateDirection(int value) {
  m_direction = value;
  Face(object, value);
  m_objectRotate->SetLocalScale({static_cast<float>(value), 1});  // the ring isn't mirrored
}

// --- Touches ---

void ObjectBossUnderground::HeadOnHit(Collider* other) {
  if (!IsHero(other) || IsDead() || m_hitting) return;
  PushAway(other->AttachedBody(), object->Position(), m_ballForce);
  // Before the fight the head only pushes the ball away.
  if (!FightBegan()) return;
  m_hitting = true;
  // The running skill must end before the damage is dealt, or it would go on setting velocities
  // and firing during the hit.
  m_fight.Stop();
  SoundManager::PlaySound(object->id, m_audioHit);
  SwitchParts(false);
  DestroyAllBullet();
  m_rigidbody->SetVelocity({});
  Hurt(1);
  if (!IsDead()) m_fight.Run(this, IHit());
}

// It can't be hurt again before it is back.
Task ObjectBossUnderground::IHit() {
  co_await spine->Play("idle2", false);
  // From here on the inactive head and body, no longer this flag, keep touches away until IHome
  // switches them on.
  m_hitting = false;
  // Looks towards home: at x = -4 with its start at 0 the value is -1, which is to the right.
  UpdateDirection(object->Position().x < m_startPos.x ? -1 : 1);
  co_await IHome();
  // Never returns; it stays nested in m_fight, so one Stop ends it like the first run.
  co_await IFight();
}

void ObjectBossUnderground::SwitchParts(bool on) {
  m_head->SetActive(on);
  m_body->SetActive(on);
}

void ObjectBossUnderground::BodyOnHit(Collider* other) {
  if (!IsHero(other) || IsDead() || m_hitting) return;
  PushAway(other->AttachedBody(), object->Position(), m_ballForce);
  GameController::UpdateHealth(-1);
}

void ObjectBossUnderground::Dead() {
  m_fight.Stop();
  SoundManager::PlaySound(object->id, m_audioDead);
  EndWith("dead");
}
