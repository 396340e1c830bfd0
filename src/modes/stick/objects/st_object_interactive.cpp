/*
 * Carries a struck object from the blow to its reaction or its death. OnHit stores the blow, takes
 * the damage, starts the reaction unless the object is attacking or dead, and then pushes it and
 * shows blood. Death runs through Dead, whose clip leads to OnDeadFinish; derived classes override
 * these steps. The hit points are shared by all of it, and once they reach zero further blows are
 * ignored.
 */
#include "modes/stick/objects/st_object_interactive.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "modes/stick/fighter/st_player_controller.h"
#include "play/hero/hurt_flash_effect.h"

COMPONENT(STObjectInteractive, Component) {
  FIELDS(deadKeyTrigger, maxHP, knockbackStrength, canBeKilled, bodyState, knockbackDirectionOffset, center);
  FIELDS(effectBlood, effDead, healthProgress, audiosHit, spine, hitAnimation, deadAnimation);
  METHODS(OnHit);
}

namespace {
constexpr float kBloodTime = 1;
constexpr float kReactionTime = 1;  // without a clip of its own
}  // namespace

void STObjectInteractive::Created() {
  myRigidbody = Get<Body>();
  player = FindFirst<STPlayerController>();
  m_currentHP = maxHP;
  if (!healthProgress) return;
  m_bar.Take(healthProgress);
  m_bar.Set(1);
}

void STObjectInteractive::OnHit(Blow attackerInfor) {
  if (IsDead()) return;
  // Stored before the damage, because Dead can follow at once and overrides of it read the
  // attacker.
  m_attackerCache = attackerInfor;
  if (!audiosHit.empty())
    SoundManager::PlaySound3D(object->id, PickRandom(audiosHit), kHearing, false, object->Position());
  if (canBeKilled) TakeDamage(static_cast<float>(attackerInfor->damage));
  if (bodyState != State::Attacking && !IsDead()) ReactToHit();
  PushFrom(attackerInfor->attackerTransform);
  if (Object* blood = ShowAtCenter(effectBlood)) Destroy(blood, kBloodTime);
}

void STObjectInteractive::TakeDamage(float damage) {
  m_currentHP = std::max(m_currentHP - damage, 0.f);
  if (!healthProgress) return;
  m_bar.ShowForAWhile();
  // A share from 0 to 1: 30 damage out of 100 leaves 0.7.
  m_bar.Set(m_currentHP / maxHP);
  if (IsDead()) Dead();
  auto* flash = spine ? spine->Get<HurtFlashEffect>() : nullptr;
  if (flash && m_currentHP < maxHP) flash->Fade(0);
}

void STObjectInteractive::ReactToHit() {
  if (!spine || hitAnimation.empty()) return m_hurtTimer.Run(this, IResume());
  spine->Play(hitAnimation, false).OnComplete([this] {
    // A later blow may have killed it during the clip, and idle must not replace the death clip.
    if (!IsDead()) OnResumeAfterHit();
  });
}

Task STObjectInteractive::IResume() {
  co_await Seconds(kReactionTime);
  if (!IsDead()) OnResumeAfterHit();
}

void STObjectInteractive::OnResumeAfterHit() {
  if (spine && bodyState != State::Attacking) spine->Play("idle", true);
}

void STObjectInteractive::PushFrom(const Object* attacker) {
  if (!attacker || !myRigidbody || myRigidbody->Type() != BodyType::Dynamic || knockbackStrength <= 0) return;
  Vec3 away = (CenterPosition() - attacker->Position()).Normalized();
  // The upward part is never negative, so a blow from above doesn't press it down. An attacker 3
  // to the left and 4 above gives (0.6, -0.8), which becomes (300, 400) with a strength of 500 and
  // no offset.
  myRigidbody->AddImpulse(Vec2(away.x, std::abs(away.y) + knockbackDirectionOffset.y) * knockbackStrength);
}

Object* STObjectInteractive::ShowAtCenter(const TemplateAsset& effect) {
  return effect ? Instantiate(effect.Shared(), CenterPosition(), object->Parent()) : nullptr;
}

void STObjectInteractive::Dead() {
  if (!deadKeyTrigger.empty()) GameController::DoTrigger(deadKeyTrigger, true, object);
  // Without a figure or a death clip OnDeadFinish isn't called from here.
  if (spine && !deadAnimation.empty()) spine->Play(deadAnimation, false).OnComplete([this] { OnDeadFinish(); });
}

void STObjectInteractive::OnDeadFinish() { ShowAtCenter(effDead); }
