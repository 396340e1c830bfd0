/*
 * Runs the fight as a loop: StartFirstSkill fades the boss out, IAppear places it beyond a side
 * wall, PhysicsStep flies it across, and after the second crossing IShoot raises and throws
 * bullets, then starts over. The steps share m_state: it flies only in Moving, and only in Idle or
 * Moving can it hurt a hero or be stunned. Fades, routines and the stun tween hand control on when
 * they finish. OnHit cuts these short and, like the end of a stun, leads back to StartFirstSkill.
 */
#include "modes/redblue/object_boss_red_blue.h"

#include "core/game_controller.h"
#include "enemies/enemy_moves.h"
#include "modes/redblue/red_blue_hero.h"
#include "objects/hazards/object_laser.h"
#include "objects/hazards/shooters/object_bullet_circular.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "objects/movers/object_lamp.h"
#include "objects/pickups/object_energy_bean.h"

COMPONENT(ObjectBossRedBlue, ObjectBoss) {
  FIELDS(m_moveSpeed, m_stunTime, m_circularBulletRadius, m_bulletSpeed, m_spawnGhostTime, m_audioLaugh, m_auidoShy,
         m_audioShot, m_collider, m_body, m_bullet, m_energyBullet, m_lamp, m_lampHolder, m_energyHolder, m_spawnEff,
         m_smoke, m_objectRotate, m_lasers, m_stunProcessBar, m_stunProcess);
  METHODS(OnHit, HitPlayer, Move);
}

namespace {
constexpr auto ANIM_IDLE = "idle", ANIM_APPEARANCE = "appreance", ANIM_DIE = "die", ANIM_HIT = "hit",
               ANIM_IDLE_CRY = "shy";
constexpr float kArenaReach = 20;   // from its first place to each side
constexpr float kBesideWall = 2;    // where it shows up, outside or inside
constexpr float kWallReach = 0.5f;  // beyond its side
constexpr float kHidden = 2;        // between two places
constexpr float kFadeTime = 2;      // also of the way back
constexpr float kCrossTime = 2.5f;  // from its place on, before it looks for the other wall
constexpr float kWallFadeTime = 0.5f;
constexpr int kCrossings = 2;  // before it throws
constexpr float kThrowFadeTime = 3;
constexpr int kBullets = 3;
constexpr float kRaiseTime = 1.5f;  // of a bullet to its orbit
constexpr float kBeforeThrow = 1, kBetweenThrows = 0.5f;
constexpr float kBetweenLasers = 0.2f;
constexpr float kOrbBend = 3;
constexpr float kLastShowTime = 0.3f;  // its death is seen, wherever it hid
}  // namespace

BossAppearance ObjectBossRedBlue::Appearance() const {
  return {.waiting = ANIM_APPEARANCE, .wait = 2, .entrance = animIdle, .idle = ANIM_IDLE};
}

void ObjectBossRedBlue::Init() {
  if (object->LocalScale().x < 0) m_direction = -1;
  m_stunProcessSize = m_stunProcess->size;
  MeasureArena();
  MakeOrb();
  GameController::ActivateSwapRedBlue(true);
  ObjectBulletCircular::cicularActivedEvent.Listen(this, &ObjectBossRedBlue::OnEnergyBulletActived);
}

void ObjectBossRedBlue::Started() {
  ObjectBoss::Started();
  m_playerRed = RedBlueHero::Find(PlayerType::Red);
  m_playerBlue = RedBlueHero::Find(PlayerType::Blue);
  LetBluePass(m_body->Get<Collider>());
  LetBluePass(visibleCollider);
  visibleCollider->object->SetActive(true);
}

void ObjectBossRedBlue::LetBluePass(Collider* part) {
  if (m_playerBlue) IgnorePair(part, m_playerBlue->Get<Collider>());
}

void ObjectBossRedBlue::MeasureArena() {
  // A side that no ray meets within reach keeps its former value. This has to run before the boss
  // leaves its first place, since later places lie beyond the walls.
  auto measure = [this](Vec2 way, Vec2& side) {
    if (auto hit = Raycast(object->Position(), way, kArenaReach, {m_wallLayer, false})) side = hit->point;
  };
  measure({0, 1}, m_ceiling);
  measure({0, -1}, m_floor);
  measure({1, 0}, m_rightWall);
  measure({-1, 0}, m_leftWall);
}

void ObjectBossRedBlue::OnAppear() {
  if (!IsDead()) m_soundLaugh = SoundManager::PlaySound(object->id, m_audioLaugh);
  ObjectBoss::OnAppear();
}

void ObjectBossRedBlue::Become(BodyState state) {
  m_state = state;
  // Moving is set directly, without this stop, as PhysicsStep sets the velocity anew in each step
  // of that state.
  m_rigidbody->SetVelocity({});
}

void ObjectBossRedBlue::Fade(float alpha, float seconds, std::function<void()> then) {
  m_fadeTween.Kill();
  m_fadeTween = FadeTo(spine, alpha, seconds).OnComplete(std::move(then));
}

// --- First skill: it crosses the arena ---

void ObjectBossRedBlue::StartFirstSkill() {
  Become(BodyState::Invisible);
  SoundManager::PlaySound(object->id, m_audioLaugh);
  spine->Play(ANIM_IDLE, true);
  Fade(0, kFadeTime, [this] { Appear(); });
  if (m_lamp && m_lamp->object->Active()) m_lamp->SpreadOutComplete();
}

Task ObjectBossRedBlue::IAppear() {
  Become(BodyState::Invisible);
  m_canCheckWall = false;
  co_await Seconds(kHidden);
  // With the ceiling at 10 and the floor at 0 the middle is 5. A red hero at 6 brings the boss
  // from beyond the right wall at height 7.5, flying left; one at 3 brings it from beyond the left
  // wall at 2.5, flying right.
  bool high = m_playerRed->object->Position().y >= Middle();
  m_direction = high ? -1 : 1;
  object->SetPosition(high ? Vec2{m_rightWall.x + kBesideWall, (Middle() + m_ceiling.y) / 2}
                           : Vec2{m_leftWall.x - kBesideWall, (Middle() + m_floor.y) / 2});
  Face(spine->object, m_direction);
  Fade(1, kFadeTime, [this] { m_state = BodyState::Moving; });
  SoundManager::PlaySound(object->id, m_audioLaugh);
  // The fade takes 2 of these 2.5 seconds, so it has flown for half a second when wall checks
  // begin. At speed 3 that is 1.5 of the 2 it started outside, which is why AtWall skips what the
  // cast starts in.
  co_await Seconds(kCrossTime);
  m_canCheckWall = true;
}

void ObjectBossRedBlue::PhysicsStep() {  // without the base's: it flies through walls, they never crush it
  if (!FightBegan() || IsDead() || m_state != BodyState::Moving) return;
  // The flag drops at the first contact, so a crossing starts this fade once. The boss flies on
  // while it fades and stops in EndCrossing.
  if (m_canCheckWall && AtWall()) {
    m_canCheckWall = false;
    Fade(0, kWallFadeTime, [this] { EndCrossing(); });
  }
  m_rigidbody->SetVelocity({m_moveSpeed * static_cast<float>(m_direction), 0});
}

bool ObjectBossRedBlue::AtWall() const {
  CastsSkipStart notTheOneItComesFrom;
  Vec2 ahead{static_cast<float>(m_direction), 0};
  return Raycast(object->Position(), ahead, m_collider->Radius() + kWallReach, {m_wallLayer, false}).has_value();
}

void ObjectBossRedBlue::EndCrossing() {
  Become(BodyState::Idle);
  if (++m_firstSkillCounter < kCrossings) return Appear();
  m_firstSkillCounter = 0;
  StartSecondSkill();
}

// --- Second skill: it throws bullets at the red hero ---

void ObjectBossRedBlue::StartSecondSkill() {
  Become(BodyState::Invisible);
  object->SetPosition(Vec2{m_rightWall.x - kBesideWall, (Middle() + m_ceiling.y) / 2});
  m_direction = -1;
  Face(spine->object, m_direction);
  Fade(1, kThrowFadeTime, [this] {
    m_state = BodyState::Idle;
    m_shootRoutine.Run(this, IShoot());
    ActiveLamp();
  });
}

Task ObjectBossRedBlue::IShoot() {
  BurstBullets();
  for (int i = 1; i <= kBullets; ++i) {
    RaiseBullet(360.0f / kBullets * static_cast<float>(i));
    co_await Seconds(m_spawnGhostTime / kBullets);
  }
  co_await Seconds(kBeforeThrow);
  // A copy, so the loop holds no iterators into m_bullets during its waits. Each bullet leaves the
  // turning parent before it is aimed at where the red hero stands at that moment.
  for (auto& bullet : std::vector(m_bullets)) {
    if (!bullet) continue;  // it burst in its orbit
    bullet->object->SetParent(object->Parent());
    bullet->Init(m_playerRed->object->Position() - bullet->object->Position(), m_bulletSpeed, this);
    co_await Seconds(kBetweenThrows);
  }
  co_await NextFrame();
  StartFirstSkill();
}

void ObjectBossRedBlue::RaiseBullet(float angle) {
  Object* bullet = Instantiate(m_bullet.Shared(), m_objectRotate->Position(), m_objectRotate);
  if (m_spawnEff) Instantiate(m_spawnEff.Shared(), bullet->Position(), bullet);
  // The angle turns a vector that points left: at 360 degrees and radius 3 the bullet ends at (-3,
  // 0) from the centre.
  LocalMoveTo(bullet, Rotated({-1, 0}, angle) * m_circularBulletRadius, kRaiseTime);
  m_bullets.emplace_back(bullet->Get<ObjectEnemyBullet>());
  m_bullets.back()->Init({}, 0, this);
  LetBluePass(bullet->Get<Collider>());
  SoundManager::PlaySound(object->id, m_audioShot);
}

void ObjectBossRedBlue::LateFrame() {
  // Undoes the turn that the rotating parent gives its bullets. Thrown ones have another parent
  // and keep their own rotation.
  for (auto& bullet : m_bullets)
    if (bullet && bullet->object->Parent() == m_objectRotate) bullet->object->SetRotation(0);
}

void ObjectBossRedBlue::BurstBullets() {
  for (auto& bullet : std::exchange(m_bullets, {}))
    if (bullet) bullet->ExplosionEffect();
}

// --- Light ---

void ObjectBossRedBlue::ActiveLamp() {
  if (!m_lamp || m_lampHolder.empty()) return;
  m_lampPlace = DrawAnother(m_lampPlace, static_cast<int>(m_lampHolder.size()));
  HangLamp(m_lamp->object, m_lampHolder[m_lampPlace], m_smoke);
}

void ObjectBossRedBlue::AreaEntered(Collider* other) {
  bool exposed = m_state == BodyState::Idle || m_state == BodyState::Moving;
  if (FightBegan() && !IsDead() && exposed && other->Get<ObjectEnergyBeanArea>()) Stun();
}

void ObjectBossRedBlue::Stun() {
  Become(BodyState::Stun);
  spine->Play(ANIM_IDLE_CRY, true);
  m_shootRoutine.Stop();
  BurstBullets();
  SwitchLasers(false);
  m_stunProcessBar->SetActive(true);
  auto shrink = [this](float width) { m_stunProcess->size.x = width; };
  m_stunTweener.Kill();
  // Starts from the full width kept by Init, as an earlier stun may have left the fill at 0. Being
  // linear, the width tells the time left: half of it after 1.5 of 3 seconds.
  m_stunTweener = TweenValue(this, m_stunProcessSize.x, 0, m_stunTime, shrink).Ease(Ease::Linear);
  m_stunTweener.OnComplete([this] { EndStun(); });
}

void ObjectBossRedBlue::EndStun() {
  m_stunProcessBar->SetActive(false);
  SwitchLasers(true);
  StartFirstSkill();
}

Task ObjectBossRedBlue::ISwitchLasers(bool on) {
  // Three lasers change at 0, 0.2 and 0.4 seconds; an empty entry still takes its turn.
  for (auto& laser : m_lasers) {
    if (laser) laser->Active(on);
    co_await Seconds(kBetweenLasers);
  }
}

// --- Orbs ---

void ObjectBossRedBlue::MakeOrb() {
  if (m_energyHolder.empty()) return;
  Object* holder = m_energyHolder[m_currentEnergySlot];
  // Three holders are used as 0, 1, 2, 0. The empty list has to be turned away above, since this
  // divides by its size.
  m_currentEnergySlot = (m_currentEnergySlot + 1) % m_energyHolder.size();
  Object* orb = Instantiate(m_energyBullet.Shared(), holder->Position(), object->Parent());
  orb->Get<ObjectBulletCircular>()->Init(m_bulletSpeed, true, kOrbBend, object);
}

void ObjectBossRedBlue::OnEnergyBulletActived() {
  m_activeLaserRoutine.Stop();
  // With less than 2 health an orb that goes off lights no lasers.
  if (currentHp() >= 2) SwitchLasers(true);
}

void ObjectBossRedBlue::OnHit() {
  if (IsDead()) return;
  if (!FightBegan()) return MakeOrb();  // wasted, but the fight needs them all
  Become(BodyState::Invisible);
  // The stun, the fade and both routines each lead on to a step of their own. They end here, so
  // that the hit animation's completion is what starts the next skill.
  m_stunTweener.Kill();
  m_fadeTween.Kill();
  m_stunProcessBar->SetActive(false);
  m_appearRoutine.Stop();
  m_shootRoutine.Stop();
  BurstBullets();
  SoundManager::PlaySound(object->id, m_audioShot);
  spine->Play(ANIM_HIT, false).OnComplete([this] { StartFirstSkill(); });
  Hurt(1);
  if (!IsDead()) MakeOrb();
}

void ObjectBossRedBlue::HitPlayer(Collider* other) {
  bool dangerous = m_state == BodyState::Idle || m_state == BodyState::Moving;
  // The check lets either hero through; the blue one is kept out by the collider pairs that
  // Started ignores.
  if (FightBegan() && !IsDead() && dangerous && RedBlueHero::Is(other)) GameController::UpdateHealth(-1);
}

// --- Death ---

void ObjectBossRedBlue::Dead() {
  // The routine stops first, so it cannot light a laser again after the loop has put them all out
  // at once.
  m_activeLaserRoutine.Stop();
  for (auto& laser : m_lasers)
    if (laser) laser->Active(false);
  // Where its coins can be reached.
  float x = std::clamp(object->Position().x, m_leftWall.x + kBesideWall, m_rightWall.x - kBesideWall);
  // With walls at -10 and 10, a boss that dies at 12 slides to 8.
  MoveXTo(object, x, kLastShowTime);
  Fade(1, kLastShowTime, {});
  SoundManager::PlaySound(object->id, m_auidoShy);
  GameController::ChangePlayer(PlayerType::Red, m_playerRed->object);
  GameController::ActivateSwapRedBlue(false);
  EndWith(ANIM_DIE);
}
