#pragma once
#include "core/level_types.h"
#include "core/running_level.h"
#include "core/sound_manager.h"
#include "engine/engine.h"

// The look of the stick fighter: sounds and effects of its states, the moment in which time stands still when it is
// hurt, and what follows its death and its victory. The controller beside it hears from here which states begin and
// end.
class STPlayerView : public Component {
 public:
  // --- Effects ---
  Ref<FigureView> m_spine;
  Ref<AfterImages> m_ghost;  // of the dash
  Ref<Object> m_fxDash, m_magnet;
  Ref<Object> m_hitPosition;  // where the blade strikes
  TemplateAsset m_fxJump;     // a figure with the clips "jump" and "jump_double"
  TemplateAsset m_fxHit, m_fxHitWall, m_fxCritical, m_fxHeal;
  Ref<StateMachine> m_animator;

  // --- Sounds ---
  bool m_activeSoundFight = false;  // a voice with every swing
  Sound m_clipJumpGround, m_clipJumpAir, m_clipFightNoTarget, m_clipFightWall, m_clipSlide, m_clipDash, m_clipDead,
      m_clipFinish, m_clipHitEffect, m_clipHitVoice;
  std::vector<Sound> m_clipFight, m_clipFootSteps;  // one of them is picked at random

  // --- Messages ---
  void OnStateEnter(std::string_view state);
  void OnStateExit(std::string_view state);
  void OnJumpView(int index);
  void OnBeatNormal() { Strike(m_fxCritical); }
  void OnBeatCritical() { Strike(m_fxCritical); }
  void OnBeatWall();

  void Created() override;
  void Started() override;

 private:
  void OnAnimationEvent(std::string_view clip, std::string_view event);
  void OnAnimationComplete(std::string_view clip);
  void OnUpdateHp(int lastValue, int currentValue);
  void OnHit(std::shared_ptr<DamageDealerInfo> damage) { m_hitCache = std::move(damage); }
  void OnActiveMagnet() { m_magnet->SetActive(true); }
  void OnBuffHeart(Vec2 savePoint);
  void OnRevive();
  void OnQuit();

  void Dash();
  void EndDash();
  void Swing();
  void ChooseFootStep();
  void Slide();
  void Dead();
  void PlaySound(const Sound& clip) { SoundManager::PlaySound(object->id, clip); }
  Object* ShowEffect(const TemplateAsset& effect, Vec2 place);
  void Strike(const TemplateAsset& effect) { ShowEffect(effect, m_hitPosition->Position()); }
  void ShowHit();
  Task IGhost();
  Task IHurtFreeze();

  std::shared_ptr<DamageDealerInfo> m_hitCache;  // the last blow taken
  TaskSlot m_timerDash;
  Sound m_soundFootStep;  // of this run
  HeldSound m_soundSlide;
  bool m_left = false;  // the level is over for it, whatever is still shown
};

// Throws the fighter up with the key B, to try out a level.
class STPlayerInput : public Component {
 public:
  void Enabled() override { m_stop = false; }
  void Frame() override;

 private:
  bool m_stop = true;
};
