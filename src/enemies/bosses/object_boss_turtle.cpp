/*
 * Fights in rounds of shots, a charge, a stun and a waking, all in the one task held by m_fight.
 * The growl of its entrance uses the same slot, so the fight takes its place. m_isStun divides the
 * touches: while it is set only the head reacts and the boss is hurt, otherwise only the body
 * reacts and the ball is hurt. A blow to the head replaces the round by IRecover, which wakes it
 * and starts the next round at the shots.
 */
#include "enemies/bosses/object_boss_turtle.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossTurtle, ObjectBoss) {
  FIELDS(m_moveSpeed, m_maxShotAngle, m_bulletSpeed, m_stunTime, m_firstSkillDelay, m_ballForce, m_skill3PrepareTime,
         m_shotPoint, m_collider, m_bullet, m_skeletonGhost, m_audioShot, m_audioDead, m_audioSkill3Loop, m_audioStun,
         m_audioHitWall, m_audioAppear);
  METHODS(HeadOnHit, BodyOnHit);
}

namespace {
constexpr float kBeforeRoar = 1,
                kRoarSwell = 1;  // seconds: from its call to the roar, and to the shaking of the ground
constexpr float kRoarForce = 1.5f;
constexpr int kShots = 2;       // before a charge
constexpr int kVolley = 3;      // the same, when half beaten
constexpr float kLowest = -10;  // degrees of a volley's shots
constexpr int kWalls = 2;       // in a charge
constexpr float WALL_CHECK_DISTANCE = 0.3f;
}  // namespace

// --- It comes ---

BossAppearance ObjectBossTurtle::Appearance() const {
  return {.wait = kBeforeRoar, .body = BossAppearance::Shows, .entrance = "attack_1"};
}

void ObjectBossTurtle::Init() {
  m_direction = object->LocalScale().x > 0 ? 1 : -1;
  m_skeletonGhost->SwitchOn(false);
}

void ObjectBossTurtle::OnAppear() {
  ObjectBoss::OnAppear();
  if (!IsDead()) m_fight.Run(this, IGrowl());
}

Task ObjectBossTurtle::IGrowl() {
  co_await Seconds(kBeforeRoar);
  SoundManager::PlaySound(object->id, m_audioAppear);
  co_await Seconds(kRoarSwell);
  // Runs beside the entrance, not as part of it, so it watches the clip on track 0 and stops
  // shaking when another one takes over.
  for (; spine->ClipOn(0) == "attack_1"; co_await NextFrame()) GameController::VibrateCamera(kRoarForce);
}

// --- The fight ---

void ObjectBossTurtle::StartBoss() { m_fight.Run(this, IFight()); }

Task ObjectBossTurtle::IFight() {
  while (true) {
    // With 10 health the single shots last down to 6, and the volleys begin at 5.
    if (currentHp() > health / 2)
      co_await IShots();
    else
      co_await IVolley();
    co_await ICharge();
    co_await IStun();
    co_await IWake();
  }
}

Task ObjectBossTurtle::IShots() {
  for (int i = 0; i < kShots; ++i) {
    co_await Seconds(m_firstSkillDelay);
    // Takes any event of the clip as a shot, unlike the volley, which asks for one by name.
    auto shoot = [this](std::string_view) { Shoot({static_cast<float>(m_direction), 0}); };
    co_await spine->Play("attack_1", false).OnEvent(shoot);
    spine->Play("idle", true);
  }
}

Task ObjectBossTurtle::IVolley() {
  auto shoot = [this](std::string_view event) {
    if (event == "attack") Shoot(RandomAim());
  };
  co_await spine->Play("attack_2_view", false).OnEvent(shoot);
  spine->Play("idle", true);
}

Vec2 ObjectBossTurtle::RandomAim() const {
  // With the default of 60 the range is -10 to 50 degrees, so the setting is the width of the
  // spread, not its upper end.
  float angle = Random::Between(kLowest, kLowest + m_maxShotAngle);
  Vec2 aim = Rotated({static_cast<float>(m_direction), 0}, angle);
  // An angle above 0 aims upwards whichever way it faces: 30 degrees when facing left turns (-1,
  // 0) by that much, and the height becomes 0.5 whatever its sign was.
  return {aim.x, angle > 0 ? std::abs(aim.y) : -aim.y};
}

void ObjectBossTurtle::Shoot(Vec2 direction) {
  Object* bullet = Instantiate(m_bullet.Shared(), m_shotPoint->Position(), object->Parent());
  bullet->Get<ObjectEnemyBullet>()->Init(direction, m_bulletSpeed, this);
  SoundManager::PlaySound(object->id, m_audioShot);
}

// --- The charge ---

Task ObjectBossTurtle::ICharge() {
  co_await spine->Play("attack_3_1", false);
  spine->Play("attack_3_2_loop", true);
  m_skeletonGhost->SwitchOn(true);
  m_soundSkill3Loop = SoundManager::PlaySound(object->id, m_audioSkill3Loop, true);
  // The images and the sound start before this wait, as a warning while it isn't driven yet.
  co_await Seconds(m_skill3PrepareTime);
  for (int walls = 0; walls < kWalls;) {
    co_await NextStep();
    // The probe looks along m_direction, which is turned at a wall, so the next step looks away
    // from that wall and doesn't count it twice. The new velocity is set by that next step.
    if (!AtWall()) {
      m_rigidbody->SetVelocity({m_moveSpeed * static_cast<float>(m_direction), 0});
      continue;
    }
    ++walls;
    Face(object, m_direction = -m_direction);
    GameController::ShakeCamera();
    SoundManager::PlaySound(object->id, m_audioHitWall);
  }
  EndCharge();
}

bool ObjectBossTurtle::AtWall() const {
  Bounds shell = m_collider->WorldBounds();
  // The ray starts at the centre, so it has to cross half the shell first: a half width of 1 gives
  // 1.3, and whatever PushedBallWidth adds makes it turn that much earlier.
  float reach = shell.half.x + WALL_CHECK_DISTANCE + PushedBallWidth(m_rigidbody, m_playerMovement);
  return Raycast(shell.center, {static_cast<float>(m_direction), 0}, reach, {m_wallLayer, false}).has_value();
}

void ObjectBossTurtle::EndCharge() {
  m_soundSkill3Loop.Release();
  m_skeletonGhost->SwitchOn(false);
}

// --- Stunned ---

Task ObjectBossTurtle::IStun() {
  m_isStun = true;
  m_soundStun = SoundManager::PlaySound(object->id, m_audioStun, true);
  // Taken before the first clip, so that the clip is part of the stun: if it lasts 1 second of 5,
  // the loop gets the other 4.
  float end = Time::Now() + m_stunTime;
  co_await spine->Play("attack_3_3_stun", false);
  spine->Play("attack_3_4_stun_loop", true);
  co_await Seconds(end - Time::Now());
}

Task ObjectBossTurtle::IWake() {
  // Cleared before the clip, so a touch during the waking already costs the ball health.
  m_isStun = false;
  m_soundStun.Release();
  co_await spine->Play("attack_3_5_stun_end_idle", false);
  spine->Play("idle", true);
}

Task ObjectBossTurtle::IRecover() {
  // Played on track 1, over the waking on track 0, and emptied at its end so that it doesn't keep
  // covering the later clips.
  spine->Play(1, "hit_stune_mix", false).OnComplete([this] { spine->Empty(1); });
  co_await IWake();
  // IFight loops without end, so this await doesn't return; the task goes on until the slot is run
  // again or stopped.
  co_await IFight();
}

// --- Touches ---

void ObjectBossTurtle::Push(const Collider* ball) const {
  PushAway(ball->AttachedBody(), object->Position(), m_ballForce);
}

void ObjectBossTurtle::HeadOnHit(Collider* other) {
  if (!IsHero(other) || !m_isStun) return;
  Push(other);
  // Cleared before Hurt, so one stun yields one blow, even if the head is touched again at once.
  m_isStun = false;
  m_soundStun.Release();
  SoundManager::PlaySound(object->id, m_audioHit);
  Hurt(1);
  if (!IsDead()) m_fight.Run(this, IRecover());
}

void ObjectBossTurtle::BodyOnHit(Collider* other) {
  if (!IsHero(other) || m_isStun) return;
  Push(other);
  GameController::UpdateHealth(-1);
}

void ObjectBossTurtle::Dead() {
  m_isStun = false;
  m_soundStun.Release();
  // Death can cut the task off at any await, past which its own clean-up would not run, so the
  // loops and the images are ended here whether they were on or not.
  EndCharge();
  m_fight.Stop();
  SoundManager::PlaySound(object->id, m_audioDead);
  EndWith("dead");
}
