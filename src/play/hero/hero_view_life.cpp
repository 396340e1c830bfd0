// How a hero is hurt, dies and comes back at its checkpoint.
#include "core/game_controller.h"
#include "core/main_model.h"
#include "play/effects/one_shot_effects.h"
#include "play/hero/ball_movement.h"
#include "play/hero/hero_view.h"
#include "play/hero/passive_skill_manager.h"
#include "play/hero/passive_skills.h"

namespace {
constexpr float kHurtTime = 2;
constexpr float kBlinkTime = 0.1f;
constexpr float kDeathPause = 1;
}  // namespace

void HeroView::OnHurt(bool isDead) {
  PlayOnce("2_hurt");
  // The timer of an earlier hit would otherwise put the idle loop over the death or cut the new
  // hurt clip short.
  m_hurtTimer.Stop();
  if (isDead) return Die();
  PlaySoundHere(m_audioHurt);
  m_hurtTimer.Run(this, IHurt());
  m_blink.Run(this, IBlink());
}

Task HeroView::IHurt() {
  co_await Seconds(kHurtTime);
  LoopIdle();
}

Task HeroView::IBlink() {
  // Three blinks of 0.1 seconds hidden and 0.1 shown take 0.6 seconds; each round ends visible.
  for (int i = 0; i < Blinks(); ++i) {
    ActivateRenderer(false);
    co_await Seconds(kBlinkTime);
    ActivateRenderer(true);
    co_await Seconds(kBlinkTime);
  }
}

void HeroView::Visible(bool visible) {
  // A blink left running would show the hero again after its holder has hidden it.
  m_blink.Stop();
  ActivateRenderer(visible);
}

void HeroView::Die() {
  m_isDead = true;
  if (DeathHolds()) {
    movement->ActiveMove(false);
    movement->playerRigidbody->SetVelocity({});
  }
  if (m_passiveSkillManager) m_passiveSkillManager->ShowHideIcon(false);
  // This also ends the big form's count, but m_zazEror and the seconds left stay: OnDead uses the
  // first to shrink the hero, OnActiveInput the second to grow it again.
  StopTasks();
  if (m_magnet) m_magnet->SetActive(false);
  PlaySoundHere(m_audioDead);
  // Must follow StopTasks, or a running blink could show the body again.
  ActivateRenderer(false);
  // Not below what carries the hero: that may be gone before the effect has ended.
  auto* effect = Instantiate(m_effectDead.Shared(), object->Position(), movement->firstParent());
  if (!effect) return OnDead();
  effect->Get<EffectDead>()->onComplete.Listen(this, &HeroView::OnDead);
}

void HeroView::OnDead() {
  if (m_left) return;
  movement->ActiveMove(true);
  GameController::StopPlayer(false);
  if (m_zazEror) {
    EndBigForm("", "");
    // Finishes the shrinking at once, so its callback returns the body and normal speed before the
    // restart.
    m_resize.Complete();
  }
  Run(IRestartLevel());
}

Task HeroView::IRestartLevel() {
  co_await Seconds(kDeathPause);
  if (RestartsLevel()) GameController::RestartLevel();
}

void HeroView::OnBuffHeart(Vec2 savePoint) { object->SetPosition(RevivalPlace(savePoint)); }

void HeroView::OnResetSavePoint(std::optional<Vec2> position) {
  if (m_left) return;
  m_isDead = false;
  movement->ActiveMove(true);
  object->SetLocalRotation(0);
  // Without a checkpoint the hero revives where it is.
  if (position) object->SetPosition(RevivalPlace(*position));
  LoopIdle();
  if (m_showsBoosts) DestroyBoostEffect();  // the death cut it short
  if (SpendFreeLife()) return;              // its heart shows the hero again
  ActivateRenderer(true);
  if (m_passiveSkillManager) m_passiveSkillManager->ShowHideIcon(true);
  GameController::ResumePlayer();
}

// Spends at most one heart, the first in the queue. With free lives but no heart following, it
// returns false and the ordinary revival goes on.
bool HeroView::SpendFreeLife() {
  if (MainModel::freeLiveIngame <= 0) return false;
  for (auto& follower : movement->GetAllFollowingObject()) {
    auto* heart = As<PassiveSkillHeart>(follower.Get());
    if (!heart) continue;
    heart->Broken();
    return true;
  }
  return false;
}
