/*
 * Runs two kinds of fight on one way of walking, chosen by whether there are summon positions. The
 * task in m_fight sets m_state, m_speed and the clips, while PhysicsStep moves the body as long as
 * the state is Move. A charge therefore has no end of its own: PhysicsStep finds the wall and puts
 * IStun in place of the task, which leads back to ICharge, either directly or through HeadGetHit
 * and IRecover. In the other fight, ISummon sends a wave and ITrackMonsters turns its losses into
 * damage until the next one.
 */
#include "enemies/bosses/object_boss_snail.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "enemies/monster_parts.h"
#include "enemies/portal_entrance.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossSnail, ObjectBoss) {
  FIELDS(m_isRight, m_moveSpeed, m_runSpeedRatio, summonPositions, m_monsters, m_box, m_groundLayer, m_monsterDamgeable,
         m_headCollider, m_dustEff, m_keyCutscene, m_audioSummon, m_audioHitWall, m_audioRun, m_audioStun,
         m_audioHitBall);
  METHODS(HeadGetHit);
}

namespace {
constexpr float kReach = 0.1f;     // beyond its sides and feet
constexpr float kChargeReach = 2;  // where it knows that a charge ends at the wall
constexpr float kBeforeRun = 1.5f;
constexpr int kStunLoops = 3;
constexpr float kRoar = 0.5f, kWaveComes = 1;  // seconds from the beginning of its growl
constexpr float kHearingFar = 20;
constexpr float kEntrance = 1, kPortalCloses = 0.5f;
}  // namespace

BossAppearance ObjectBossSnail::Appearance() const {
  return {.portalWait = 1, .body = BossAppearance::Grows, .entrance = "begin"};
}

void ObjectBossSnail::Init() {
  m_direction = m_isRight ? 1 : -1;
  Face(object, m_direction);
  m_headCollider->SetActive(false);
}

void ObjectBossSnail::StartBoss() { m_fight.Run(this, Summons() ? ISummon() : ICharge()); }

// --- Its way ---

void ObjectBossSnail::PhysicsStep() {
  ObjectBoss::PhysicsStep();
  // Outside Move the velocity is merely no longer renewed, not set to zero; ISummon and CustomHurt
  // do that themselves where it has to stand.
  if (m_state != State::Move || Hurting()) return;
  if (AtWall() || HeldUp()) {
    m_direction = -m_direction;
    // The walk before the run ends in a stun too, since only the state is asked. The new direction
    // is already stored, and Walk shows it later.
    if (!Summons()) return m_fight.Run(this, IStun());  // it faces the wall until it walks again
    Face(object, m_direction);
  } else if (AtEdge()) {
    m_direction = -m_direction;
    Face(object, m_direction);
  }
  m_rigidbody->SetVelocity({m_speed * static_cast<float>(m_direction), m_rigidbody->Velocity().y});
}

bool ObjectBossSnail::AtWall() const {
  Bounds body = m_box->WorldBounds();
  // For a body 3 wide the ray is 1.6 long when it summons and 3.5 when it charges.
  float reach = Summons() ? kReach : kChargeReach;
  Vec2 ahead{static_cast<float>(m_direction), 0};
  return Raycast(body.center, ahead, body.half.x + reach, {m_groundLayer, false}).has_value();
}

// It has pushed the ball against a wall, or against a friend that stands there.
bool ObjectBossSnail::HeldUp() const {
  // Measured along its own direction, so being pushed backwards gives a negative number and counts
  // as held up too. At a speed of 2 the limit is 0.2.
  float speed = m_rigidbody->Velocity().x * static_cast<float>(m_direction);
  return Summons() && speed < m_speed / 10 && m_rigidbody->Touches(m_playerMovement->Get<Collider>());
}

bool ObjectBossSnail::AtEdge() const {
  return WalkProbe{m_box->WorldBounds(), kReach, m_groundLayer}.Edge(m_direction);
}

void ObjectBossSnail::Walk() {
  m_speed = m_moveSpeed;
  m_state = State::Move;
  spine->Play("walk", true);
  Face(object, m_direction);
}

// --- It charges ---

Task ObjectBossSnail::ICharge() {
  // This and the next line take back what IStun set, so the weak spot is closed again before it
  // walks.
  m_headCollider->SetActive(false);
  m_monsterDamgeable->m_damageable = true;
  Walk();
  co_await Seconds(kBeforeRun);
  m_sound = SoundManager::PlaySound(object->id, m_audioRun, true);
  m_dustEff->Play();
  // Keeps PhysicsStep from driving it on while it gets ready to run.
  m_state = State::None;
  co_await spine->Play("ready_to_run", false);
  m_speed = m_moveSpeed * m_runSpeedRatio;
  // The task ends just after this with the state still at Move, and PhysicsStep carries the run
  // on.
  m_state = State::Move;
  spine->Play("run", true);
}

Task ObjectBossSnail::IStun() {
  m_state = State::Stun;
  m_monsterDamgeable->m_damageable = false;
  m_headCollider->SetActive(true);
  m_dustEff->Stop();
  GameController::ShakeCamera();
  SoundManager::PlaySound(object->id, m_audioHitWall);
  m_sound = SoundManager::PlaySound(object->id, m_audioStun, true);
  co_await spine->Play("impact", false);
  // A loop of 1.2 seconds gives a stun of 3.6, after the impact clip.
  co_await Seconds(kStunLoops * spine->Play("stun", true).Length());
  m_sound.Release();
  co_await ICharge();
}

void ObjectBossSnail::HeadGetHit() {
  // Calls come from its head and from CollisionBegan; the state set below makes a second one in
  // the same stun return here.
  if (m_state != State::Stun || IsDead()) return;
  m_state = State::None;  // one blow to each stun
  m_sound.Release();
  SoundManager::PlaySound(object->id, m_audioHitBall);
  Hurt(1);
  if (!IsDead()) m_fight.Run(this, IRecover());
}

void ObjectBossSnail::CollisionBegan(const Collision& collision) {
  auto* ball = IsHero(collision.object) ? collision.object->Get<PlayerMovement>() : nullptr;
  // A ball that rolls against it on the ground does nothing; it has to be in the air.
  if (ball && !ball->isGrounded()) HeadGetHit();
}

Task ObjectBossSnail::IRecover() {
  co_await spine->Play("hit", false);
  co_await ICharge();
}

// --- It calls others ---

Task ObjectBossSnail::ISummon() {
  while (!m_monsters.empty()) {
    m_state = State::None;
    m_rigidbody->SetVelocity({});
    float growl = spine->Play("growl", false).Length();
    // With a growl of 3 seconds, the sound comes at 0.5, the monsters at 1, the camera shakes for
    // the remaining 2, and it walks at 3.
    co_await Seconds(kRoar);
    SoundManager::PlaySound3D(object->id, m_audioSummon, kHearingFar, false, object->Position());
    co_await Seconds(kWaveComes - kRoar);
    GameController::ShakeCameraLoop(growl - kWaveComes);
    // The wave is kept in a member because its entry is erased next, while ITrackMonsters goes on
    // watching its monsters.
    m_currentWave = m_monsters.front();
    m_monsters.erase(m_monsters.begin());
    // With more monsters than places it begins again at the first: with 3 places, the fourth
    // monster has i = 3 and gets place 0. There is at least one place, as this fight runs only
    // when Summons is true.
    for (std::size_t i = 0; i < m_currentWave.monster.size(); ++i)
      CreateMonster(m_currentWave.monster[i], summonPositions[i % summonPositions.size()]);
    co_await Seconds(growl - kWaveComes);
    Walk();
    co_await ITrackMonsters();
  }
  Walk();
}

void ObjectBossSnail::CreateMonster(Object* monster, Vec2 place) {
  monster->SetPosition(place);
  IgnorePair(m_box, monster->Get<Collider>());  // they never hold each other up
  Object* portal = Copy(m_portal.Get(), object->Parent());
  portal->SetPosition(place);
  // Runs beside m_fight, so the monsters of a wave enter together and the growl isn't held up.
  Run(EnterThroughPortal(Ref(monster->Get<ObjectBase>()), Ref(portal), m_portalScale / 2, kEntrance, kPortalCloses));
}

// Each monster that is gone costs the boss its share, one after another.
Task ObjectBossSnail::ITrackMonsters() {
  auto& monsters = m_currentWave.monster;
  int count = std::max(static_cast<int>(monsters.size()), 1);
  // Rounded up, so that the shares together cover the whole way down to the wave's hp: from 10 to
  // 4 with 4 monsters is (6 + 3) / 4 = 2 each. A boss already below that hp gets 0.
  int share = std::max((currentHp() - m_currentWave.hp + count - 1) / count, 0);
  while (true) {
    co_await NextFrame();
    // Comes before the test for an empty wave, so the hurt from the last monster is over before
    // the next growl.
    if (Hurting()) continue;
    if (monsters.empty()) co_return;
    auto gone = std::ranges::find_if(monsters, [](auto& monster) { return !monster; });
    if (gone == monsters.end()) continue;
    monsters.erase(gone);
    CustomHurt(share);
  }
}

void ObjectBossSnail::CustomHurt(int damage) {
  // Without this a wave that costs nothing would still go through Hurt.
  if (damage == 0) return;
  ignoreHit = false;
  m_rigidbody->SetVelocity({});
  Hurt(damage);
}

// --- Its end ---

void ObjectBossSnail::Dead() {
  m_state = State::None;
  m_fight.Stop();
  m_sound.Release();
  if (m_monsterDamgeable) m_monsterDamgeable->m_damageable = false;
  // A summoner plays its own ending; the charging one is destroyed at once, after its cutscene has
  // been triggered.
  if (Summons()) return EndWith("dead");
  if (!m_keyCutscene.empty()) GameController::DoTrigger(m_keyCutscene, true, nullptr);
  OnDeadFinish(false);
  Destroy(object);
}
