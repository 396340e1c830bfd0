/*
 * Takes hits, shows them, and holds an enemy still while a portal lets it out. Hurt takes the
 * points off, reports a kill, starts the hit reaction and then updates the bar;
 * UpdateHealthProgress is what calls Dead, so without a healthProgress nothing here does. Each
 * physics step also feels for walls that squeeze a living enemy.
 */
#include "enemies/object_base.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "play/effects/coin_effect.h"
#include "play/effects/game_effect_manager.h"
#include "play/hero/hurt_flash_effect.h"

COMPONENT(ObjectBase, Component) {
  FIELDS(health, coin, center, healthProgress, spine, coinEffect, m_audioHit, m_wallLayer, lockHurt, ignoreHit);
}

namespace {
constexpr float kSqueezeReach = 0.1f;  // beyond its sides
}  // namespace

void ObjectBase::Created() {
  m_currentHp = health;
  if (!healthProgress) return;
  m_bar.Take(healthProgress);
  UpdateHealthProgress();
}

// --- Hits ---

void ObjectBase::Hurt(int hpToReduce) {
  if (IsDead()) return;
  SoundManager::PlaySound3D(object->id, m_audioHit, kHearingNear, false, object->Position());
  m_currentHp -= hpToReduce;
  if (IsDead()) GameController::MonsterDead(object);
  if (!ignoreHit && !lockHurt && !IsDead() && spine) {
    // While a reaction runs, the clip on track 0 is "hit" itself; saving that would make it loop
    // "hit" afterwards.
    if (!m_hurtTimer) m_lastAnim = spine->ClipOn(0);
    m_hurtTimer.Run(this, IHurt(), Until::Destroyed);
  }
  if (!healthProgress) return;
  m_bar.ShowForAWhile();
  UpdateHealthProgress();
}

// A further hit begins it anew: one slow-down and one resume to them all.
Task ObjectBase::IHurt() {
  if (!std::exchange(m_hurting, true)) DOSlowSpeed();
  co_await Seconds(spine->Play("hit", false).Length());
  if (IsDead()) co_return;
  // An attack may have begun during the reaction and set lockHurt; its clip must then not be
  // replaced.
  if (!lockHurt) spine->Play(m_lastAnim, true);
  if (std::exchange(m_hurting, false)) DoResumeSpeed();
}

void ObjectBase::UpdateHealthProgress() {
  // Points can fall below zero, so 5 less 20 shows as 0, not as -3 of 5. The cast keeps 2 of 3
  // from becoming 0.
  m_bar.Set(static_cast<float>(std::max(m_currentHp, 0)) / static_cast<float>(health));
  if (IsDead()) Dead();
  if (auto* flash = spine ? spine->Get<HurtFlashEffect>() : nullptr) flash->Flash();
}

// --- Every step ---

void ObjectBase::PhysicsStep() {
  if (center) {
    // A mirrored object has x -1; another -1 here cancels it.
    center->SetLocalScale({Sign(object->LocalScale().x), 1});
    center->SetRotation(0);
  }
  if (!IsDead() && m_wallLayer.bits != 0 && spine) FeelSqueeze();
}

void ObjectBase::FeelSqueeze() {
  Bounds body = spine->WorldBounds();
  if (body.half.x < 1e-5f) return;
  float reach = body.half.x + kSqueezeReach;
  ContactFilter walls(m_wallLayer, false);
  // Both sides must be blocked: with a half width of 0.5, walls within 0.6 of the middle on the
  // right and on the left. OnHit is sent again each step while that lasts.
  if (!Raycast(body.center, {1, 0}, reach, walls)) return;
  if (auto left = Raycast(body.center, {-1, 0}, reach, walls)) Send(object, "OnHit", Ref<Component>(left->collider));
}

// --- Held by a wave until its portal has let it out ---

void ObjectBase::PauseBehaviour() {
  auto* body = object->GetInChildren<Body>(true);
  if (!body) return;
  m_paused = true;
  m_startGravityScale = body->GravityScale();
  body->SetGravityScale(0);
  SwitchColliders(false);
}

void ObjectBase::StartBehaviour() {
  // Without a Body the pause never took hold, and there is nothing to undo.
  if (!std::exchange(m_paused, false)) return;
  object->GetInChildren<Body>(true)->SetGravityScale(m_startGravityScale);
  SwitchColliders(true);
}

void ObjectBase::SwitchColliders(bool on) {
  for (auto* collider : object->GetAllInChildren<Collider>(true)) collider->SwitchOn(on);
}

void ObjectBase::DeadEffect() {
  auto* effect = GameEffectManager::Get("monster-dead");
  if (!effect) return;
  // Beside the enemy, not under it, so that the effect outlives it. The position is set after the
  // new parent, which would otherwise shift it.
  effect->object->SetParent(object->Parent(), Keep::Local);
  effect->object->SetPosition(center ? center->Position() : object->Position());
}
