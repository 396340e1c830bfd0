/*
 * Keeps flying and fighting apart: PhysicsStep glides towards the place that m_flight names, and
 * the task in m_fight changes m_flight and plays the attacks. A round is single shots over the
 * ball, one fan of shots, a long hover at the centre with bombs, and the flight home. The hover is
 * when a touch hurts the boss instead of the ball. A blow breaks off the round, and IHit brings
 * the boss home before a new one starts.
 */
#include "enemies/bosses/object_boss_ufo.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "enemies/enemy_moves.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "objects/hazards/shooters/object_ufo_bomb.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossUFO, ObjectBoss) {
  FIELDS(centerMap, m_keyExecute, m_maxShotAngle, m_maxShotFirstState, m_firstStateDuration, m_bulletSpeed,
         m_thirdStateTime, m_ballForce, m_smoothTime, m_shotPoints, m_collider, m_bottomCollider, m_bullet, m_bomb,
         m_bombYStartPos, m_bombMoveTime, m_audioShot, m_audioSummon, m_audioDead, spawnPositions);
  METHODS(BottomOnHit);
}

namespace {
constexpr float kAtPlace = 0.3f;
constexpr float kToCenterSlowness = 5, kHomeSlowness = 3;  // beside its flight over the ball
constexpr float kBombLead = 0.5f;                          // each bomb lands so much sooner than the one before
constexpr Vec2 kDown{0, -1};
}  // namespace

BossAppearance ObjectBossUFO::Appearance() const {
  return {.portalWait = 1, .body = BossAppearance::Shows, .entrance = ANIM_APPEARANCE, .idle = ANIM_IDLE};
}

void ObjectBossUFO::Init() { m_distanceToCenterMap = std::abs(object->Position().y - centerMap.y); }

// --- Its flight ---

Vec2 ObjectBossUFO::Target() const {
  switch (m_flight) {
    case Flight::OverBall:  // not out of its arena, back to the checkpoint; the other side has a gate
      // With the centre at x = 50 and a range of 8, a ball at 38 draws it no further than 42. Its
      // own height is kept.
      return {std::max(m_playerMovement->object->Position().x, centerMap.x - visibleRange), m_rigidbody->Position().y};
    case Flight::ToCenter:
      return centerMap;
    case Flight::Home:
      return HomePoint();
    case Flight::Hangs:
      break;
  }
  return m_rigidbody->Position();
}

void ObjectBossUFO::PhysicsStep() {
  if (m_flight == Flight::Hangs || IsDead()) return;
  float slowness = m_flight == Flight::ToCenter ? kToCenterSlowness : m_flight == Flight::Home ? kHomeSlowness : 1;
  float step = Time::Delta();
  // Multiplying by the step makes m_smoothTime a number of steps: 10 at 0.02 seconds gives 0.2
  // over the ball and 1 second on the way to the centre. m_velocity is carried from one step to
  // the next, which keeps the glide smooth.
  m_rigidbody->MoveTo(SmoothDamp(m_rigidbody->Position(), Target(), m_velocity, m_smoothTime * slowness * step, step));
}

Task ObjectBossUFO::IFlyTo(Flight flight) {
  // The target is worked out anew at each check and depends on m_flight, so nothing else may
  // change that during the wait. The glide slows down near its end, hence the tolerance.
  auto arrived = [this] { return Distance(m_rigidbody->Position(), Target()) < kAtPlace; };
  m_flight = flight;
  co_await WaitUntil(arrived);
  m_flight = Flight::Hangs;
}

// --- Its fight ---

void ObjectBossUFO::StartBoss() { m_fight.Run(this, IFight()); }

Task ObjectBossUFO::IFight() {
  for (;;) {
    co_await IFirstState();
    co_await ISecondState();
    co_await IThirdState();
    co_await IFlyTo(Flight::Home);
  }
}

Task ObjectBossUFO::IFirstState() {
  m_flight = Flight::OverBall;
  for (m_firstStateShotCounter = 0; m_firstStateShotCounter < m_maxShotFirstState;) {
    spine->Play(ANIM_IDLE, true);
    co_await Seconds(m_firstStateDuration);
    co_await spine->Play(ANIM_ATTACK, false).OnEvent([this](std::string_view) {
      // Counted by the clip's events, not by its rounds, and compared after the clip has ended: a
      // clip with two events counts two shots and may go past the maximum by one.
      ++m_firstStateShotCounter;
      Shoot(kDown);
    });
  }
}

Task ObjectBossUFO::ISecondState() {
  m_flight = Flight::Hangs;
  // Otherwise the next flight would begin with the speed left from following the ball.
  m_velocity = {};
  m_triangleShot = false;
  co_await spine->Play(ANIM_ATTACK2, false).OnEvent([this](std::string_view) {
    // The flag lets the first event of the clip fire the fan and ignores the others.
    if (!std::exchange(m_triangleShot, true)) ShootTriangle();
  });
}

Task ObjectBossUFO::IThirdState() {
  co_await IFlyTo(Flight::ToCenter);
  // Set after the flight, so a touch on the way to the centre still costs the ball health.
  m_canHit = true;
  spine->Play(ANIM_ATTACK2_LOOP, true);
  SummonBomb();
  // Has a slot of its own, so a blow that replaces the fight doesn't cut off the release of the
  // looping sound.
  m_music.Run(this, ScheduleMusicSummon());
  co_await Seconds(m_thirdStateTime);
  m_canHit = false;
  spine->Play(ANIM_IDLE, true);
  DestroyAllBomb();
}

void ObjectBossUFO::Shoot(Vec2 direction) {
  Object* bullet = Instantiate(m_bullet.Shared(), m_shotPoints.front()->Position(), object->Parent());
  bullet->Get<ObjectEnemyBullet>()->Init(direction, m_bulletSpeed);
  SoundManager::PlaySound3D(object->id, m_audioShot, kHearing, false, object->Position());
}

void ObjectBossUFO::ShootTriangle() {
  // With an angle of 60 the shots leave at -24, -12, 0, 12 and 24 degrees from straight down, so
  // the whole fan covers four fifths of the setting.
  for (float i : {-2, -1, 0, 1, 2}) Shoot(Rotated(kDown, i * m_maxShotAngle / 5));
}

void ObjectBossUFO::SummonBomb() {
  float moveTime = m_bombMoveTime;
  for (Vec2 place : spawnPositions) {
    // All bombs start at one height, measured from the first place, whatever the height of their
    // own.
    Vec3 start{place.x, spawnPositions.front().y + m_bombYStartPos, 0};
    auto* bomb = Instantiate(m_bomb.Shared(), start, object->Parent())->Get<ObjectUFOBomb>();
    bomb->Init(place, moveTime);
    m_bombs.emplace_back(bomb);
    // With a time of 3 and three places the bombs take 3, 2.5 and 2 seconds, so the last in the
    // list lands first. The time has to be longer than half a second for each place after the
    // first, or the last ones get none.
    moveTime -= kBombLead;
  }
}

void ObjectBossUFO::DestroyAllBomb() {
  // The list is emptied before the loop, so a second call finds nothing to do; bombs that are
  // already gone are skipped.
  for (auto& bomb : std::exchange(m_bombs, {}))
    if (bomb) bomb->Dead();
}

// Its end doesn't wait for the summoning's.
Task ObjectBossUFO::ScheduleMusicSummon() {
  m_soundSummon = SoundManager::PlaySound(object->id, m_audioSummon, true);
  co_await Seconds(m_bombMoveTime);
  m_soundSummon.Release();
}

// --- Touches ---

void ObjectBossUFO::AreaEntered(Collider* other) {
  if (!IsHero(other) || IsDead()) return;
  PushAway(other->AttachedBody(), m_collider->WorldBounds().center, m_ballForce);
  if (m_canHit)
    GetHit();
  else
    GameController::UpdateHealth(-1);
}

// Doesn't ask m_canHit: its underside hurts the ball even while the rest of it can be hit.
void ObjectBossUFO::BottomOnHit(Collider* other) {
  if (!IsHero(other) || IsDead()) return;
  PushAway(other->AttachedBody(), m_bottomCollider->WorldBounds().center, m_ballForce);
  GameController::UpdateHealth(-1);
}

void ObjectBossUFO::GetHit() {
  m_canHit = false;
  // Both stay off until IHit has brought it home, so the ball can neither strike twice nor be hurt
  // on its way.
  SwitchColliders(false);
  SoundManager::PlaySound(object->id, m_audioHit);
  Hurt(1);
  if (!IsDead()) m_fight.Run(this, IHit());
}

void ObjectBossUFO::SwitchColliders(bool on) {
  m_collider->SwitchOn(on);
  m_bottomCollider->SwitchOn(on);
}

Task ObjectBossUFO::IHit() {
  DestroyAllBomb();
  // Set before the clip, so it already flies while it plays; IFlyTo then waits for the rest of the
  // way.
  m_flight = Flight::Home;
  co_await spine->Play(ANIM_HIT, false);
  spine->Play(ANIM_IDLE, true);
  co_await IFlyTo(Flight::Home);
  SwitchColliders(true);
  co_await IFight();
}

void ObjectBossUFO::Dead() {
  m_fight.Stop();
  DestroyAllBomb();
  // Run apart from m_fight, which has just been stopped, and the object is destroyed at the end of
  // that task, after the trigger and the base's finish.
  Run(IDead());
}

Task ObjectBossUFO::IDead() {
  SoundManager::PlaySound(object->id, m_audioDead);
  co_await spine->Play(ANIM_DEAD, false);
  if (!m_keyExecute.empty()) GameController::DoTrigger(m_keyExecute, true, nullptr);
  OnDeadFinish(true);
  Destroy(object);
}
