/*
 * Runs the boss fight as a chain of skills, each started through Begin and ended by a callback
 * that picks the next. PhysicsStep carries the boss to m_destination, and ReachDestination then
 * uses m_skill to decide what happens there. Clips, fades and tasks drive the rest, with m_counter
 * counting shots or dashes. NextBehaviour chooses by health: the first phase alternates side shots
 * and tied monsters, the second cycles through big shots, free monsters and dashes. Once the boss
 * is dead, the guards in NextBehaviour, Fade and PhysicsStep keep the chain from going on.
 */
#include "modes/stick/enemies/st_boss_stick.h"

#include "core/game_controller.h"
#include "modes/stick/enemies/st_enemy_bullet_attackable.h"
#include "modes/stick/enemies/st_object_magic_line.h"
#include "modes/stick/enemies/st_object_monster.h"
#include "modes/stick/fighter/st_player_controller.h"
#include "modes/stick/objects/st_object_deal_damage.h"

COMPONENT(STBossStick, STObjectBoss) {
  FIELDS(m_moveSpeed, m_stunTime, m_bulletSpeed, m_damage, m_smallBulletDamamge, m_bigBulletDamage, m_waveBulletDamage);
  FIELDS(m_maxMonsterSpawn, m_firstSkillDuration, m_portal, m_virtualCamera, m_shotPoint, m_smallBullet, m_bigBullet);
  FIELDS(m_childPortal, m_monsterList, m_magicLine, m_audioShoot, monsterSpawnPostitions);
  FIELDS(leftPos, rightPos, topPos, bottomPos, upperPos, lowerPos);
}

namespace {
constexpr auto ANIM_IDLE = "idle", ANIM_IDLE2 = "idle2", ANIM_ATTACK1 = "attack1", ANIM_ATTACK3 = "attack3",
               ANIM_RUN = "run";
constexpr float kFirstLook = 1, kPortalTime = 0.5f, kPortalWait = 1, kLastLook = 2;
constexpr float kReach = 0.2f;  // of a destination, at its normal speed
constexpr int kRightSide = 51;  // so often of a hundred it goes there
constexpr int kShots = 2, kDashes = 2;
constexpr float kRestTime = 2;       // after its shots
constexpr float kMonsterGrowth = 1;  // of their portals first, then of themselves
constexpr float kPortalsStay = 0.2f;
constexpr float kUnseen = 0.01f;  // as good as 0, but what measures itself at its start still finds its form
constexpr float kFadeTime = 0.5f, kVanishTime = 2;
constexpr float kDashSpeed = 2.5f, kBeforeDash = 1, kDashShowTime = 1;
constexpr float kLastShowTime = 0.3f;  // its death is seen, wherever it hid
}  // namespace

void STBossStick::Created() {
  STObjectBoss::Created();
  object->SetPosition(rightPos);
  m_collider = Get<CircleCollider>();
  m_body = object->Find("body");
  m_body->Get<STObjectDealDamage>()->UpdateDamage(m_damage);
}

void STBossStick::Init() {
  // The scales must be read before the portal and the spine are shrunk to 0, since IAppear grows
  // them back to these values.
  m_baseScale = object->LocalScale();
  m_portalScale = m_portal->LocalScale();
  m_spineScale = spine->object->LocalScale();
  m_portal->SetLocalScale(0);
  spine->object->SetLocalScale(0);
  GameController::monsterDeadEvent.Listen(this, &STBossStick::OnMonsterDead);
}

Task STBossStick::IAppear() {
  m_virtualCamera->SetActive(true);
  co_await Seconds(kFirstLook);
  ScaleTo(m_portal, m_portalScale, kPortalTime);
  co_await Seconds(kPortalWait);
  spine->object->SetLocalScale(m_spineScale);
  co_await spine->Play(ANIM_IDLE, false);
  spine->Play(ANIM_IDLE, true);
  ScaleTo(m_portal, 0, kPortalTime);
  m_virtualCamera->SetActive(false);
  co_await Seconds(kLastLook);
  GameController::BossReady();
}

// --- The course of the fight ---

void STBossStick::StartBoss() {
  // A second call would begin the first skill again in the middle of the fight.
  if (std::exchange(m_start, true)) return;
  Begin(Skill::SideShots);
  m_pause.Run(this, IFirstShot());
}

Task STBossStick::IFirstShot() {
  co_await Seconds(m_firstSkillDuration);
  Attack();
}

// Shots and dashes share the counter, so each skill has to start it at 0. Stopping m_pause keeps a
// wait of the previous skill from attacking in this one.
void STBossStick::Begin(Skill skill) {
  m_skill = skill;
  m_counter = 0;
  m_pause.Stop();
}

// The phase is read at the moment a skill ends, so a skill under way isn't cut short when health
// drops. With a maxHP of 100, the second phase holds from 40 down.
void STBossStick::NextBehaviour(Step firstPhaseAction, Step secondPhaseAction) {
  if (IsDead()) return;
  if (Step next = IsSecondPhase() ? secondPhaseAction : firstPhaseAction)
    (this->*next)();
  else
    spine->Play(ANIM_IDLE, true);
}

// --- Moving ---

void STBossStick::MoveTo(Vec2 des, float moveSpeedRatio) {
  Vec2 way = des - Vec2(object->Position());
  m_destination = des;
  m_moveSpeedRatio = moveSpeedRatio;
  // The direction is fixed for the whole way; PhysicsStep uses it both for the velocity and to
  // measure what is left.
  m_moveDirection = way.Normalized();
  // Sinking happens during the stun, whose own clip must stay on.
  if (des != bottomPos) spine->Play(ANIM_RUN, true);
  UpdateDirection(way.x < 0 ? 1 : -1);
}

void STBossStick::StopMove() {
  m_destination.reset();
  myRigidbody->SetVelocity({});
}

void STBossStick::UpdateDirection(int direction) {
  object->SetLocalScale({m_baseScale.x * static_cast<float>(direction), m_baseScale.y});
}

void STBossStick::PhysicsStep() {
  if (!m_start || IsDead()) return;
  OnMonsterDead(nullptr);  // some may have gone in another way
  if (!m_destination) return;
  myRigidbody->SetVelocity(m_moveDirection * m_moveSpeed * m_moveSpeedRatio);
  // The distance is measured along the way, so a step past the goal still counts as arrival. The
  // reach grows with the speed: 0.2 for a normal move, 0.2 * 2.5 = 0.5 for a dash.
  float ahead = Dot(*m_destination - Vec2(object->Position()), m_moveDirection);  // negative after a long frame
  if (ahead <= kReach * m_moveSpeedRatio) ReachDestination();
}

void STBossStick::ReachDestination() {
  // Copied first because StopMove empties m_destination. Exact comparison works for the named
  // places, as MoveTo stored the very same values.
  Vec2 reached = *m_destination;
  StopMove();
  // Nothing follows from here: the stun that runs beside the sinking starts the next skill.
  if (reached == bottomPos) return;
  // At either side it turns to face the middle of the arena.
  if (reached == leftPos) UpdateDirection(-1);
  if (reached == rightPos) UpdateDirection(1);
  switch (m_skill) {
    case Skill::SideShots:
    case Skill::BigShots:
      return Attack();
    case Skill::TiedMonsters:
    case Skill::FreeMonsters:
      return Summon();
    case Skill::Dashes:
      return EndDash();
  }
}

void STBossStick::MoveToSide() { MoveTo(Random::Between(0, 100) < kRightSide ? rightPos : leftPos); }

// A new fade replaces the running one. The action is dropped if the boss died meanwhile, but the
// fade itself still runs, which Dead needs to show the body.
void STBossStick::Fade(float targetAlpha, float fadeTime, float delayTime, std::function<void()> action) {
  m_fadeTween.Kill();
  m_fadeTween = FadeTo(spine, targetAlpha, fadeTime).Delay(delayTime);
  m_fadeTween.OnComplete([this, action = std::move(action)] {
    if (action && !IsDead()) action();
  });
}

// --- Shots: small ones, later big ones ---

void STBossStick::StartFirstSkill() {
  Begin(Skill::SideShots);
  MoveToSide();
}

void STBossStick::StartThirdSkill() {
  Begin(Skill::BigShots);
  MoveToSide();
}

// The clip's event fires the shot and its end decides what follows: after the first the counter is
// 1 and it attacks again, after the second it is 2 and it rests.
void STBossStick::Attack() {
  ++m_counter;
  auto clip = spine->Play(ANIM_ATTACK1, false);
  clip.OnEvent([this](std::string_view) { Shoot(); });
  clip.OnComplete([this] {
    if (m_counter < kShots)
      Attack();
    else
      m_pause.Run(this, IRest());
  });
}

void STBossStick::Shoot() {
  bool small = m_skill == Skill::SideShots;
  Object* shot = Instantiate((small ? m_smallBullet : m_bigBullet).Shared(), m_shotPoint->Position(), object->Parent());
  auto* bullet = shot->Get<STEnemyBulletAttackable>();
  bullet->m_waveDamage = m_waveBulletDamage;
  // Aimed at where the fighter is now; the bullet doesn't follow later moves.
  bullet->Init(player->object->Position() - shot->Position(), m_bulletSpeed,
               MakeBlow(small ? m_smallBulletDamamge : m_bigBulletDamage, shot));
  SoundManager::PlaySound(object->id, m_audioShoot);
}

Task STBossStick::IRest() {
  spine->Play(ANIM_IDLE, true);
  co_await Seconds(kRestTime);
  // Big shots lead straight to the free monsters, while after small ones health decides.
  if (m_skill == Skill::BigShots)
    StartFourthSkill();
  else
    NextBehaviour(&STBossStick::StartSecondSkill, &STBossStick::StartThirdSkill);
}

// --- Monsters: tied to it, later free ---

void STBossStick::StartSecondSkill() {
  Begin(Skill::TiedMonsters);
  MoveTo(topPos);
}

void STBossStick::StartFourthSkill() {
  Begin(Skill::FreeMonsters);
  MoveTo(topPos);
}

// For tied monsters the boss goes half transparent and its collider is off until EndTies restores
// both. With free ones it stays as it is.
void STBossStick::Summon() {
  bool tied = m_skill == Skill::TiedMonsters;
  if (tied) {
    m_collider->SwitchOn(false);
    Fade(0.5f, kFadeTime);
  }
  auto clip = spine->Play(ANIM_ATTACK3, false);
  clip.OnEvent([this, tied](std::string_view) { SpawnMonster(tied ? 0 : 1); });
  clip.OnComplete([this] { spine->Play(ANIM_IDLE, true); });
}

void STBossStick::SpawnMonster(int monsterIndex) {
  // The list may hold just this call's monsters, because its running empty is what ends the ties.
  m_currentMonsters.clear();
  std::vector<Vec2> places;
  for (int i = 0; i < m_maxMonsterSpawn; ++i) {
    // The places are refilled when used up: with 2 places and 3 monsters, the third one gets a
    // place for the second time.
    if (places.empty()) places = monsterSpawnPostitions;
    auto place = places.begin() + Random::Between(0, static_cast<int>(places.size()));
    Object* monster = Instantiate(m_monsterList[monsterIndex].Shared(), Vec3(*place), object->Parent());
    // Kept hidden and paused until IBringIn, so that it can't act before its portal has grown.
    monster->SetActive(false);
    m_currentMonsters.emplace_back(monster->Get<STObjectMonster>());
    m_currentMonsters.back()->PauseBehaviour();
    if (m_skill == Skill::TiedMonsters)
      Instantiate(m_magicLine.Shared(), object->Parent())->Get<STObjectMagicLine>()->Init(object, monster);
    m_portals.emplace_back(Instantiate(m_childPortal.Shared(), Vec3(*place), object->Parent()));
    m_portals.back()->SetLocalScale(0);
    ScaleTo(m_portals.back(), 1, kMonsterGrowth);
    places.erase(place);
  }
  m_summon.Run(this, IBringIn());
}

// Portals grow for one second, then monsters for another, and the camera shakes through both.
// Behaviour starts at full size, and the portals go 0.2 seconds later.
Task STBossStick::IBringIn() {
  GameController::ShakeCameraLoop(2 * kMonsterGrowth);
  co_await Seconds(kMonsterGrowth);
  for (auto& monster : m_currentMonsters) {
    // A monster can be gone after any of the waits, which leaves its reference empty.
    if (!monster) continue;
    // Read before shrinking, as this is the size it grows back to.
    Vec2 scale = monster->object->LocalScale();
    monster->object->SetLocalScale(scale * kUnseen);
    monster->object->SetActive(true);
    ScaleTo(monster->object, scale, kMonsterGrowth);
  }
  co_await Seconds(kMonsterGrowth);
  for (auto& monster : m_currentMonsters)
    if (monster) monster->StartBehaviour();
  co_await Seconds(kPortalsStay);
  RemovePortals();
  // The boss doesn't wait for free monsters: it vanishes over two seconds and then dashes. Tied
  // ones carry the fight on through OnMonsterDead.
  if (m_skill == Skill::FreeMonsters)
    Fade(0, kVanishTime, 0, [this] { NextBehaviour(nullptr, &STBossStick::StartFifthSkill); });
}

void STBossStick::RemovePortals() {
  for (auto& portal : std::exchange(m_portals, {})) Destroy(portal);
}

void STBossStick::OnMonsterDead(Object* monster) {
  // PhysicsStep passes null, which matches no living monster and so just clears out empty
  // references.
  auto gone = [monster](auto& called) { return !called || called->object == monster; };
  // Something must have been erased in this very call. Otherwise the list, once empty, would end
  // the ties again at every physics step.
  if (!IsDead() && std::erase_if(m_currentMonsters, gone) && m_currentMonsters.empty() &&
      m_skill == Skill::TiedMonsters)
    EndTies();
}

void STBossStick::EndTies() {
  Fade(1, kFadeTime);
  m_collider->SwitchOn(true);
  NextBehaviour(&STBossStick::Sink, &STBossStick::StartThirdSkill);
  // In the first phase the stun runs alongside Sink, and its end, not the arrival below, leads to
  // the next skill.
  m_stun.Run(this, IStun());
}

Task STBossStick::IStun() {
  // With the body off, touching the stunned boss does no damage.
  m_body->SetActive(false);
  spine->Play(ANIM_IDLE2, true);
  co_await Seconds(m_stunTime);
  m_body->SetActive(true);
  NextBehaviour(&STBossStick::StartFirstSkill, &STBossStick::StartThirdSkill);
}

// --- Dashes, at the fighter's height ---

void STBossStick::StartFifthSkill() {
  Begin(Skill::Dashes);
  Dash();
}

void STBossStick::Dash() {
  // The height is chosen before the boss shows itself. The delay and the fade-in take two seconds,
  // during which the fighter can leave that row.
  bool high = player->object->Position().y > leftPos.y;
  // The end takes its x from the other place and its y from the start. With upperPos (-8, 3) and
  // lowerPos (8, -2), a high dash runs from (-8, 3) to (8, 3).
  Vec2 start = high ? upperPos : lowerPos, end{(high ? lowerPos : upperPos).x, start.y};
  object->SetPosition(start);
  UpdateDirection(high ? -1 : 1);
  spine->Play(ANIM_IDLE, true);
  Fade(1, kDashShowTime, kBeforeDash, [this, end] { MoveTo(end, kDashSpeed); });
}

void STBossStick::EndDash() {
  // The first dash raises the counter to 1 and leads to another, the second to 2 and back to the
  // right side.
  Step next = ++m_counter < kDashes ? &STBossStick::Dash : &STBossStick::AppearAfterFifthSkill;
  Fade(0, kFadeTime, 0, [this, next] { NextBehaviour(nullptr, next); });
}

void STBossStick::AppearAfterFifthSkill() {
  // The jump isn't seen, since EndDash has faded the boss out before this runs.
  object->SetPosition(rightPos);
  UpdateDirection(1);
  Fade(1, kFadeTime);
  StartThirdSkill();
}

// --- Hits and death ---

void STBossStick::OnHit(Blow attackerInfor) {
  // The base call comes first so that the bar shows the health left after this hit.
  STObjectBoss::OnHit(attackerInfor);
  GameController::UpdateBossHp(static_cast<int>(maxHP), static_cast<int>(currentHP()));
}

void STBossStick::Dead() {
  STObjectBoss::Dead();
  StopMove();
  // Waiting tasks would otherwise go on to bring in monsters or start another skill.
  StopTasks();
  for (auto& monster : std::exchange(m_currentMonsters, {}))
    if (monster) Destroy(monster->object);
  // IBringIn may have been stopped before it removed them itself.
  RemovePortals();
  m_body->SetActive(false);
  MoveXTo(object, std::clamp(object->Position().x, leftPos.x, rightPos.x), kLastShowTime);  // its coins can be reached
  Fade(1, kLastShowTime);
}

void STBossStick::OnDeadFinish() {
  STObjectBoss::OnDeadFinish();
  Destroy(object);
}
