#pragma once
#include "core/level_types.h"
#include "core/sound_manager.h"
#include "core/types.h"
#include "engine/engine.h"

class BallMovement;
class EffectJump;
class PassiveSkillManager;

constexpr float kBigScale = 4;  // of the big form

// The look of a ball hero and its way through a level: hurt, death, revival, the big form, boosters and the finish.
// It sits beside the hero's movement and acts on what the hubs say. Each kind of hero adds its own rules through the
// hooks at the end.
class HeroView : public Component {
 public:
  using Clips = std::vector<std::string>;  // one of them is picked at random

  // --- From the hero's template ---
  Ref<FigureView> m_spine;
  TemplateAsset m_effectDead, m_effectJump, m_goldPotionPrefab, m_effSwapPrefab;
  Ref<Object> m_magnet, m_effectBoostDamage, m_effectBoostHealth;
  Ref<Object> m_electricEff;  // the big form's aura
  Clips m_starAnims, m_x4Anims, m_changeSkinAnims;
  std::string m_animGetAdsCoin, m_animGetAdsHeart;
  Sound m_audioBoostHp, m_audioBoostDamage, m_audioDead, m_audioHurt, m_audioJump, m_audioComplete, m_audioZazEror;

  bool isDead() const { return m_isDead; }
  bool ZazEror() const { return m_zazEror; }  // the big form is on
  void Hyposis(bool isActive);                // heart eyes, or back to idle
  void ActivateRenderer(bool toActive) { m_spine->visible = toActive; }
  void Visible(bool visible);  // for holders; it no longer blinks
  void DestroyEffSwap();
  void DestroyBoostEffect();  // and the boss begins

  HeroView();
  ~HeroView() override;
  void Created() override;
  void Started() override;

 protected:
  virtual std::string StartSkin() const = 0;
  virtual Vec3 RevivalPlace(Vec2 savePoint) const { return Vec3(savePoint); }
  virtual Vec3 FinishPlace(Vec2 finishPoint) const { return Vec3(finishPoint); }
  virtual bool RestartsLevel() const { return true; }  // where several heroes die together, one does
  virtual int Blinks() const { return 3; }             // after a hit
  virtual bool DeathHolds() const { return true; }     // the body stands still while the death is shown
  virtual void Resizing(bool big) {}                   // into the big form or out of it

  void Jump();
  void OnEatZazErorObject(float duration, std::string key, std::string secondKey);

  Ref<BallMovement> movement;

 private:
  static constexpr int S_JUMP_EFFECT_START_POOL = 2;

  // --- Looks ---
  void LoopIdle() { m_spine->Play("1_idle_ingame", true); }
  void PlayOnce(const std::string& clip);  // then idle
  void PlayOneOf(const Clips& clips);
  void PlaySound(const Sound& clip) { SoundManager::PlaySound(object->id, clip); }
  void PlaySoundHere(const Sound& clip);
  void OnEatItem() { PlayOneOf(m_starAnims); }
  void OnUpdateHeart() { PlayOnce(m_animGetAdsHeart); }
  void OnUpdateCoin() { PlayOnce(m_animGetAdsCoin); }
  void OnChangeSkin(std::string oldSkin, std::string skin);
  void OnSwapSkin(std::string newSkin);
  void MakeJumpEffects();

  // --- Ways of the hero ---
  void OnTeleport(Vec3 destination);
  void OnMaskTeleClosed(Vec3 destination);
  void OnJumpInDoor(Vec3 finishPos);
  void OnFinish(Vec2 startPoint, Vec2 finishPoint);
  void OnExit();
  void OnQuit(QuitGameReason reason, bool force);
  Tween GoUprightTo(const Vec3& place);

  // --- Hurt, death, revival ---
  void OnHurt(bool isDead);
  void Die();
  void OnDead();
  void OnBuffHeart(Vec2 savePoint);
  void OnResetSavePoint(std::optional<Vec2> position);
  bool SpendFreeLife();
  Task IHurt();
  Task IBlink();
  Task IRestartLevel();

  // --- Big form ---
  void OnActiveInput(bool active);
  void Grow();
  void Shrink();
  void EndBigForm(const std::string& key, const std::string& secondKey);
  Task IBoostZazEror(float duration, std::string key, std::string secondKey, bool callbackActive);

  // --- Boosters and boss-fight items ---
  void OnUseBooster(BoosterType boosterType);
  void OnActiveMagnet() { m_magnet->SetActive(true); }
  void OnUseBoostItem(std::shared_ptr<SharedRecord> item);
  void OnBoostItem();
  void ShowBoost(Object* effect, const Sound& clip);
  Task IBoostItems();

  Ref<PassiveSkillManager> m_passiveSkillManager;
  std::unique_ptr<Pool<EffectJump>> m_playerEffectJumpPool;
  TaskSlot m_hurtTimer, m_blink, m_zazErorRoutine;
  Tween m_resize;  // into the big form or out of it
  Ref<Object> m_effSwap;
  HeldSound m_soundComplete;
  int m_zazErorRemainTime = 0;  // whole seconds
  bool m_isDead = false, m_zazEror = false;
  bool m_left = false;                                // the level is over for this hero, whatever still touches it
  bool m_boostDamage = false, m_boostHealth = false;  // bought for the coming boss fight
  bool m_showsBoosts = false;                         // the boss waits for the end of it
};
