// STPlayerController's swings, and what becomes of it when it is hit.
#include "core/game_controller.h"
#include "modes/stick/enemies/st_object_monster.h"
#include "modes/stick/fighter/st_player_controller.h"
#include "play/display/input_controller.h"

namespace {
constexpr float M_CRITICAL_TIME_FREEZE = 1 / 3.f;

bool IsWall(const Collider* collider) { return collider->object->tag == "ground" || collider->object->tag == "wall"; }
}  // namespace

void STPlayerController::ListenToFight() {
  // One blow serves all swings; ISwing writes its damage anew each time.
  m_damageDealerInfor = MakeBlow(m_damage, object);
  InputController::fightAction.Listen(this, &STPlayerController::OnFight);
  STGameController::hitPlayerEvent.Listen(this, &STPlayerController::OnHit);
  STGameController::updatePlayerImmunityEvent.Listen(this, &STPlayerController::OnImmunity);
  GameController::loadSavePointEvent.Listen(this, &STPlayerController::OnRevive);
  GameController::finishEvent.Listen(this, &STPlayerController::OnFinish);
  GameController::quitEvent.Listen(this, &STPlayerController::OnQuit);
}

// --- A swing ---

void STPlayerController::OnFight() {
  if (m_stop || JustMade() || m_hurting() || m_dashing() || m_fighting()) return;
  m_isRunning = false;
  // Set at once, so that a second press is refused even before the state machine has entered the
  // swing.
  m_animator->SetBool("IsFight", true);
  m_animator->SetInt("FightIndex", m_isGround() ? 0 : 1);
  m_animator->SetTrigger("Fight");
}

void STPlayerController::OnFightStart() {
  m_animator->ResetTrigger("Fight");
  // The last chance to turn towards the direction held before the blade comes out.
  if (m_moveInput != MoveDirection::None) UpdateMove(true);
  m_timerSlow.Run(this, ISlowDown());
}

// On the ground alone, or where it lands.
Task STPlayerController::ISlowDown() {
  while (m_fighting() && !m_isGround()) co_await NextFrame();
  // The wait ends by landing or by the end of the swing, so the flag is asked again. With the
  // defaults, running drops from 10 to 2.
  m_velocityXMultiplier = m_fighting() ? m_fightMoveRatio : 1;
}

void STPlayerController::OnFightEnd() {
  m_velocityXMultiplier = 1;
  m_animator->SetBool("IsFight", false);
  m_canWeaponHit = false;
}

void STPlayerController::OnWeaponHit() {
  m_canWeaponHit = true;
  m_timerSwing.Run(this, ISwing());
}

void STPlayerController::OnWeaponRepeat() {
  m_animator->ResetTrigger("Fight");
  // Ends the running ISwing. The next OnWeaponHit starts another with an empty list, so the same
  // targets can be struck again.
  m_canWeaponHit = false;
}

// A critical blow to a monster holds the time for a moment.
Task STPlayerController::ISwing() {
  // Counted in real time, as game time is held meanwhile, and from the start of the cut: a monster
  // struck 0.2 seconds in holds the time for about 0.13 more.
  const double freezeEnd = Time::RealNow() + M_CRITICAL_TIME_FREEZE;
  // Drawn once for the whole swing, so all its targets take the same damage.
  Swing swing{.critical = Random::Between(0, 100) <= STGameConstant::PLAYER_CRITICAL_RATE};
  float rate = swing.critical ? STGameConstant::PLAYER_CRITICAL_DAMAGE_RATE : 1;
  m_damageDealerInfor->damage = static_cast<int>(static_cast<float>(m_damage) * rate);
  TimeHold freeze;
  for (bool announced = false; m_canWeaponHit;) {
    StrikeTargets(swing);
    StrikeWall(swing);
    co_await EndOfFrame();
    // The first frame with a struck target is announced, later ones are not. A monster reached
    // only after that no longer holds the time.
    if (!swing.struck.empty() && !std::exchange(announced, true)) {
      Announce(swing);
      if (swing.critical && swing.monster) freeze = TimeHold::Now();
    }
    if (Time::RealNow() >= freezeEnd) freeze.Release();
  }
}

void STPlayerController::StrikeTargets(Swing& swing) {
  for (auto* collider : Overlapping(*m_enemyAttackArea, m_enemyAttackLayer)) {
    Object* target = collider->object;
    auto* monster = target->Get<STObjectMonster>();
    if (!target->Get<STObjectInteractive>() || (monster && monster->IsDead())) continue;
    // Insertion fails for an id already there, so a target with several colliders, or one that
    // stays in the area for many frames, is struck once per swing.
    if (!swing.struck.insert(target->id).second) continue;
    swing.monster |= monster != nullptr;
    Strike(target, m_damageDealerInfor);
  }
}

void STPlayerController::StrikeWall(Swing& swing) {
  if (swing.wall || std::ranges::none_of(Overlapping(*m_wallAttackArea, m_wallAttackLayer), IsWall)) return;
  swing.wall = true;
  Send(object, "OnBeatWall");
  Vec2 ahead{static_cast<float>(m_faceDirection()), 0};
  // The source lies one unit ahead, so the push goes backwards: at x 5 facing right it is 6, and
  // the fighter flies left.
  Knockback(Vec2(object->Position()) + ahead, m_wallKnockbackStrength, m_wallKnockbackTime);
}

void STPlayerController::Announce(const Swing& swing) {
  Send(object, swing.critical ? "OnBeatCritical" : "OnBeatNormal");
  swing.critical ? GameController::ShakeCamera() : GameController::ShakeCameraWeak();
}

// --- Being hit ---

void STPlayerController::OnHit(Blow damage) {
  if (m_stop) return;
  // Asked before IsHurt, so a deadly blow counts even during an earlier hit. The health must
  // already be lowered when the event arrives.
  if (isDead()) return OnDead();
  if (m_hurting() || JustMade()) return;
  m_animator->SetBool("IsDash", false);
  m_animator->SetBool("IsHurt", true);
  m_animator->SetInt("HurtIndex", 0);
  m_animator->SetTrigger("Hurt");
  // The push waits for OnHitStart, which takes the attacker's place from here.
  m_hitCache = damage;
  m_isRunning = false;
  m_canWeaponHit = false;
}

void STPlayerController::OnHitStart() {
  m_animator->SetBool("IsDash", false);
  if (m_baseKnockbackStrength == 0)
    m_physicBody->SetVelocity({});
  else if (m_hitCache && m_hitCache->attackerTransform)
    Knockback(m_hitCache->attackerTransform->Position(), m_baseKnockbackStrength, m_baseKnockbackTime);
}

void STPlayerController::OnHitEnd() {
  m_animator->SetBool("IsHurt", false);
  // A hit can break into a swing, so the swing's flag is cleared here too.
  m_animator->SetBool("IsFight", false);
  // Otherwise OnMove would take the same direction for one already running and ignore it.
  m_moveDirection = MoveDirection::None;
}

void STPlayerController::Knockback(Vec2 sourcePosition, float knockbackStrength, float time) {
  CancelBounceIfNeeded();  // its end would end the push too
  float side = sourcePosition.x < object->Position().x ? 1 : -1;
  // The direction has length 1, about (0.89, 0.45), so strength 20 gives roughly 17.9 sideways and
  // 8.9 up. With equal x the push goes left.
  m_physicBody->SetVelocity(Vec2{side, 0.5f}.Normalized() * knockbackStrength);
  m_timerIgnoreVelocity.Run(this, IIgnoreVelocity(time));
}

Task STPlayerController::IIgnoreVelocity(float time) {
  m_ignoreVelocity = time > 0;
  Wait end = time > 0 ? Seconds(time) : EndOfFrame();
  co_await end;
  m_ignoreVelocity = false;
  // The end of the push also ends the hurt state, which gives running and dashing back.
  m_animator->SetBool("IsHurt", false);
}

void STPlayerController::OnImmunity(bool active) {
  if (m_stop) return;
  m_timerImmunity.Stop();
  if (active) m_timerImmunity.Run(this, IBlink());
}

// The immunity time starts to count when the hurt state is over, not at the blow.
Task STPlayerController::IBlink() {
  while (m_hurting()) co_await EndOfFrame();
  if (m_stop) co_return;
  m_animator->SetBool("IsBlink", true);
  co_await Seconds(STGameConstant::IMMUNITY_TIME);
  m_animator->SetBool("IsBlink", false);
  STGameController::UpdatePlayerImmunity(false);
}

// --- Death, revival and victory ---

void STPlayerController::Stop() {
  m_stop = true;
  for (auto* state : {"IsDash", "IsFight", "IsBlink"}) m_animator->SetBool(state, false);
  m_isRunning = false;
  m_canWeaponHit = false;
}

// It hangs there, or the view would fall with it.
void STPlayerController::Perish() {
  m_physicBody->Freeze(Constraints::All);
  // Lifted first, so that immunity can't stand in the way of the blow that takes the full health.
  STGameController::UpdatePlayerImmunity(false);
  STGameController::HitPlayer(MakeBlow(STGameConstant::PLAYER_MAX_HEALTH, nullptr));
}

void STPlayerController::OnDead() {
  Stop();
  m_animator->SetBool("IsDead", true);
  m_animator->SetFloat("SpeedX", 0);
  m_baseVelocX = m_extendVelocityX = 0;
}

void STPlayerController::OnRevive(std::optional<Vec2>) {
  // Has to precede UpdatePlayerImmunity below, because OnImmunity ignores everything while m_stop
  // is set.
  m_stop = false;
  m_physicBody->Freeze(Constraints::Rotation);
  m_canDash = true;
  m_baseVelocX = m_extendVelocityX = 0;
  m_moveDirection = MoveDirection::None;
  m_animator->SetFloat("SpeedX", 0);
  // IBlink would wait for this flag before it starts to blink.
  m_animator->SetBool("IsHurt", false);
  m_animator->SetBool("IsDead", false);
  STGameController::UpdatePlayerImmunity(true);
  m_timerLanding.Run(this, IResumeOnGround());
  STGameController::UpdatePlayerHp(STGameConstant::PLAYER_MAX_HEALTH);
}

Task STPlayerController::ILand() {
  // At least one frame passes before the ground is asked for, even if the fighter stands on it.
  do {
    co_await EndOfFrame();
  } while (!m_isGround());
}

Task STPlayerController::IResumeOnGround() {
  co_await ILand();
  GameController::ResumePlayer();
}

void STPlayerController::OnFinish(Vec2, Vec2) {
  Stop();
  m_timerLanding.Run(this, IFinishOnGround());
}

Task STPlayerController::IFinishOnGround() {
  // Sideways speed goes at once, while the fall is kept so that it can land before the finish is
  // shown.
  m_physicBody->SetVelocity({0, m_physicBody->Velocity().y});
  co_await ILand();
  m_animator->SetBool("IsFinish", true);
}

// The next run's record is there already: what it took behind the curtain would count in it.
void STPlayerController::OnQuit() {
  // Before Stop, since with m_stop set it would return early and leave the running speed as it
  // was.
  OnMoveStop();
  Stop();
  m_physicBody->Freeze(Constraints::All);
}
