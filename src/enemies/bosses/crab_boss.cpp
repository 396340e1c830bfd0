#include "enemies/bosses/crab_boss.h"

#include "core/game_controller.h"
#include "enemies/enemy_moves.h"
#include "enemies/monster_parts.h"
#include "enemies/trigger_controller.h"
#include "play/cutscene/cut_scene_controller.h"
#include "play/hero/player_movement.h"
#include "play/hero/player_view.h"

COMPONENT(CrabBoss, ObjectBoss) {
  FIELDS(m_keysExecuteHurt, m_isRight, m_moveSpeed, m_box, m_layerWall, m_landingCheckDistance, m_wallCheckDistance,
         m_keyCutscene, m_body, m_bodyTrigger, m_rotateEulerPerFrame, m_deadEuler, m_rotateTime, m_disapearEff);
  METHODS(OnKill);
}

namespace {
constexpr float kWallDrop = 0.5f;   // its rays to the walls run that far below its middle
constexpr float kDropReach = 0.9f;  // so near a wall it sees that the ground is gone
constexpr float kFootReach = 0.2f;
constexpr float kHangTime = 1.5f;
constexpr float kImmortalTime = 0.5f;
constexpr float kMercy = 1.5f;  // seconds until it can hurt the ball again
constexpr int kChaseDamage = 3;
constexpr float kChaseGap = 5;       // behind the ball; it runs faster when it falls back farther
constexpr float kChaseHaste = 2.5f;  // times its speed, at most
constexpr float kStep = 3;
constexpr float kHeadStart = 12;  // of a ball that comes back into the chase
constexpr Vec2 kLastFlight{6, 6};
constexpr float kCameraLead = 0.5f;
constexpr float kPayDelay = 1.5f, kEffectTime = 1.1f;
}  // namespace

BossAppearance CrabBoss::Appearance() const { return {.portalWait = 0.5f, .body = BossAppearance::Grows}; }

void CrabBoss::Created() {
  ObjectBoss::Created();
  GameController::activeZazErorEvent.Listen(this,
                                            [this](bool active, std::string, std::string) { OnPlayerZazEror(active); });
  CutSceneController::finishEvent.Listen(this, &CrabBoss::OnCutSceneFinish);
  GameController::ballHurtEvent.Listen(this, [this](bool) {
    if (!m_chasing) m_mercy.Run(this, ISpareBall());
  });
}

void CrabBoss::Init() { TurnTo(m_isRight); }

void CrabBoss::TurnTo(bool right) {
  m_isRight = right;
  Face(object, right ? 1 : -1);
}

// --- Its walk ---

void CrabBoss::StartBoss() {
  m_start = true;
  spine->Play("walk", true);
}

void CrabBoss::PhysicsStep() {
  ObjectBoss::PhysicsStep();
  if (!m_start || !FightBegan() || IsDead()) return;
  if (m_chasing) return Chase();
  if (m_tumble.Running()) return;
  float ahead = m_isRight ? 1 : -1;
  if (AtWall(kDropReach) && !Below(m_box->WorldBounds().half.x + kFootReach)) return m_tumble.Run(this, IFall());
  if (AtWall(m_wallCheckDistance + PushedBallWidth(m_rigidbody, m_playerMovement))) TurnTo(!m_isRight);
  if (!m_immortal) Go(ahead);
}

void CrabBoss::Go(float direction) { m_rigidbody->SetVelocity({direction * m_moveSpeed, m_rigidbody->Velocity().y}); }

bool CrabBoss::AtWall(float reach) const {
  Bounds box = m_box->WorldBounds();
  Vec2 ahead{m_isRight ? 1.0f : -1.0f, 0};
  return Raycast(box.center - Vec2{0, kWallDrop}, ahead, box.half.x + reach, {m_layerWall, false}).has_value();
}

bool CrabBoss::Below(float reach) const {
  Vec2 middle = m_box->WorldBounds().center;
  return Raycast(middle, {0, -1}, reach + m_box->EdgeRadius(), {m_layerWall, false}).has_value();
}

// --- Its fall, and the spikes ---

Task CrabBoss::IFall() {
  SetFalling(true);
  spine->Play("fall_1", true);
  m_rigidbody->SetSimulated(false);
  co_await Seconds(kHangTime);
  m_rigidbody->SetVelocity({});
  m_rigidbody->SetSimulated(true);
  co_await spine->Play("fall_2", false);
  spine->Play("fall_3", true);
  co_await WaitUntil([] { return false; });  // the spikes go on from here
}

void CrabBoss::AreaEntered(Collider* other) {
  if (other->object->tag != "flax" || m_immortal || IsDead()) return;
  m_tumble.Run(this, IGetUp());
  Hurt(1);
  m_hurt.Run(this, IHurt());
}

Task CrabBoss::IHurt() {
  m_immortal = true;
  m_rigidbody->Freeze(Constraints::XAndRotation);
  m_rigidbody->SetVelocity({});
  co_await Seconds(kImmortalTime);
  m_immortal = false;
  m_isRight = !m_isRight;  // it faces there when it is on its feet again
  m_rigidbody->Freeze(Constraints::Rotation);
  Recovered();
  if (m_keysExecuteHurt.empty()) co_return;
  std::string key = m_keysExecuteHurt[m_keyCounter];
  m_keyCounter = (m_keyCounter + 1) % m_keysExecuteHurt.size();
  GameController::DoTrigger(key, false, nullptr);
}

Task CrabBoss::IGetUp() {
  auto landed = [this] { return Below(m_box->WorldBounds().half.y + m_landingCheckDistance); };
  SetFalling(true);
  co_await spine->Play("fall_4", false);
  co_await spine->Play("fall_5", false);
  spine->Play("fall_6", true);
  co_await WaitUntil(landed);
  co_await spine->Play("fall_7", false);
  SetFalling(false);
  TurnTo(m_isRight);
  spine->Play("walk", true);
  if (!m_chasing) co_await ILanded();
}

Task CrabBoss::ILanded() {
  if (currentHp() == 1 && !m_keyCutscene.empty()) co_await ICallCutscene();
}

// No cutscene begins while the ball is lost: it would never come.
Task CrabBoss::ICallCutscene() {
  auto ballLives = [this] { return !m_playerMovement->Get<HeroView>()->isDead(); };
  m_start = false;
  co_await WaitUntil(ballLives);
  GameController::DoTrigger(m_keyCutscene, true, nullptr);
}

void CrabBoss::SetFalling(bool falling) {
  m_falling = falling;
  UpdateBallContact();
}

// A ball thrown over it may lie where it walks next.
Task CrabBoss::ISpareBall() {
  auto& touch = m_body->Get<MonsterDamgeable>()->m_damageable;
  touch = false;
  co_await Seconds(kMercy);
  touch = true;
}

void CrabBoss::OnPlayerZazEror(bool active) {
  if (IsDead()) return;
  m_ballIsBig = active;
  UpdateBallContact();
  m_body->SetActive(!active);
  m_bodyTrigger->SetActive(active);
}

void CrabBoss::UpdateBallContact() {
  if (m_playerMovement) IgnorePair(m_box, m_playerMovement->Get<Collider>(), m_falling || m_ballIsBig);
}

// --- The chase ---

// It keeps the ball in sight, and storms on past one that it has overrun.
void CrabBoss::Chase() {
  float lead = m_playerMovement->object->Position().x - object->Position().x;
  bool isLost = m_playerMovement->Get<HeroView>()->isDead() || m_playerMovement->isDead();  // until it can move again
  if (!isLost && m_playerMovement->m_activeMoveInput()) m_ballReturned = false;
  AwaitBall(isLost || m_ballReturned || (m_awaitsBall && lead < 0));
  if (m_awaitsBall) return Go(0);
  if (m_rigidbody->Velocity().x < 1) m_rigidbody->SetVelocity({0, kStep});  // a rise in the ground holds it up
  Go(lead < 0 ? kChaseHaste : std::clamp(lead / kChaseGap, 1.0f, kChaseHaste));
}

// Alone it would run into the trap at the end, and a lost ball had won.
void CrabBoss::AwaitBall(bool awaits) {
  if (std::exchange(m_awaitsBall, awaits) != awaits) spine->Play(awaits ? "idle" : "walk", true);
}

void CrabBoss::OnCutSceneFinish() {
  if (IsDead()) return;
  m_tumble.Stop();
  SetFalling(false);
  if (FightBegan()) m_rigidbody->SetSimulated(true);  // it may have hung in the air
  m_chasing = m_start = true;
  m_chaseStart = object->Position();
  m_body->Get<MonsterDamgeable>()->m_damage = kChaseDamage;
  m_mercy.Run(this, ISpareBall());  // which may lie beside it
  AwaitBall(true);                  // or behind it, if it was just lost
}

// They begin anew once the ball sets out. One that comes back behind it has to pass it first.
void CrabBoss::OnResetSavePoint(std::optional<Vec2> place) {
  if (!m_chasing || IsDead() || !place) return;
  m_ballReturned = true;
  bool isBehind = place->x < m_chaseStart.x;
  object->SetPosition(Vec2{isBehind ? m_chaseStart.x : place->x - kHeadStart, m_chaseStart.y});
}

// --- Its death ---

void CrabBoss::OnKill() { Hurt(currentHp()); }

void CrabBoss::Dead() {
  m_tumble.Stop();
  Run(IDead());
}

Task CrabBoss::IDead() {
  m_rigidbody->SetSimulated(false);
  m_body->SetActive(false);
  m_bodyTrigger->SetActive(false);
  m_virtualCamera->SetLocalPosition(m_virtualCamera->LocalPosition() + Vec3(kCameraLead, 0, 0));
  m_virtualCamera->SetActive(true);
  spine->Play("fall_6", true);
  auto spin = [this](float) { spine->object->RotateAround(spine->WorldBounds().center, m_rotateEulerPerFrame); };
  TweenValue(this, 0, m_deadEuler, m_rotateTime, spin);
  Vec2 place = object->Position();
  float away = m_playerMovement && place.x < m_playerMovement->object->Position().x ? -1 : 1;
  MoveTo(object, place + kLastFlight * Vec2{away, 1}, m_rotateTime).Ease(Ease::OutCubic);
  co_await ScaleTo(spine->object, 0, m_rotateTime);
  m_disapearEff->SetPosition(spine->WorldBounds().center);
  m_disapearEff->SetActive(true);
  co_await Seconds(kPayDelay);
  m_virtualCamera->SetActive(false);
  OnDeadFinish(true);
  if (auto* keys = Get<TriggerController>()) keys->TriggerDead();
  co_await Seconds(kEffectTime);
  Destroy(object);
}
