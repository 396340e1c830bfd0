/*
 * Plays the ball hero's animations, sounds and jump effects, and takes it through teleports, doors
 * and the finish. Created builds the pool of jump effects; Started then finds the neighbouring
 * components, puts on the skin and subscribes to the hubs, and from there the handlers run on
 * events. Passing clips go through PlayOnce, which returns to the idle loop. The finish is a
 * chain: OnFinish stops the running tasks and moves the hero upright into the door, OnExit shrinks
 * it to nothing, and then the level is reported complete. OnQuit stops tasks and tweens and sets
 * m_left, after which a finish is ignored.
 */
#include "play/hero/hero_view.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "play/effects/one_shot_effects.h"
#include "play/hero/ball_movement.h"
#include "play/hero/passive_skill_manager.h"

COMPONENT(HeroView, Component) {
  FIELDS(m_spine, m_effectDead, m_effectJump, m_goldPotionPrefab, m_effSwapPrefab, m_magnet, m_effectBoostDamage,
         m_effectBoostHealth, m_electricEff, m_starAnims, m_x4Anims, m_changeSkinAnims, m_animGetAdsCoin,
         m_animGetAdsHeart, m_audioBoostHp, m_audioBoostDamage, m_audioDead, m_audioHurt, m_audioJump, m_audioComplete,
         m_audioZazEror);
  METHODS(DestroyEffSwap, DestroyBoostEffect);
}

namespace {
constexpr float kHearingDistance = 5;
constexpr float kFinishStep = 0.5f;  // into the door, and into nothing
constexpr Vec2 kFeet{0, -0.5f};
}  // namespace

HeroView::HeroView() = default;
HeroView::~HeroView() = default;

void HeroView::Created() { MakeJumpEffects(); }

void HeroView::Started() {
  movement = Get<BallMovement>();
  m_passiveSkillManager = Get<PassiveSkillManager>();
  // Off until activeMagnetEvent arrives; heroes without a magnet leave the field empty.
  if (m_magnet) m_magnet->SetActive(false);
  GameExtension::SetSkin(m_spine, StartSkin());
  LoopIdle();

  using Game = GameController;
  Game::useBoosterEvent.Listen(this, &HeroView::OnUseBooster);
  Game::eatItemEvent.Listen(this, &HeroView::OnEatItem);
  Game::teleportEvent.Listen(this, &HeroView::OnTeleport);
  Game::maskTeleClosedEvent.Listen(this, &HeroView::OnMaskTeleClosed);
  Game::activeInputEvent.Listen(this, &HeroView::OnActiveInput);
  Game::updateHeartEvent.Listen(this, &HeroView::OnUpdateHeart);
  Game::getCoinAdsEvent.Listen(this, &HeroView::OnUpdateCoin);
  Game::updatePointEvent.Listen(this, &HeroView::OnEatItem);
  Game::finishEvent.Listen(this, &HeroView::OnFinish);
  Game::buffHeartEvent.Listen(this, &HeroView::OnBuffHeart);
  Game::loadSavePointEvent.Listen(this, &HeroView::OnResetSavePoint);
  Game::ballHurtEvent.Listen(this, &HeroView::OnHurt);
  Game::activeMagnetEvent.Listen(this, &HeroView::OnActiveMagnet);
  Game::useBoostItemEvent.Listen(this, &HeroView::OnUseBoostItem);
  Game::boostItemEvent.Listen(this, &HeroView::OnBoostItem);
  Game::swapSkinEvent.Listen(this, &HeroView::OnSwapSkin);
  Game::jumpInDoorEvent.Listen(this, &HeroView::OnJumpInDoor);
  Game::quitEvent.Listen(this, &HeroView::OnQuit);
  MainController::changeSkinEvent.Listen(this, &HeroView::OnChangeSkin);
}

// --- Looks ---

void HeroView::PlayOnce(const std::string& clip) {
  m_spine->Play(clip, false).OnComplete([this] { LoopIdle(); });
}

void HeroView::PlayOneOf(const Clips& clips) {
  if (!clips.empty()) PlayOnce(PickRandom(clips));
}

void HeroView::PlaySoundHere(const Sound& clip) {
  SoundManager::PlaySound3D(object->id, clip, kHearingDistance, false, object->Position());
}

// Both clips loop, so the heart eyes stay until a second call with false.
void HeroView::Hyposis(bool isActive) { m_spine->Play(isActive ? "11_hearteyes" : "1_idle_ingame", true); }

void HeroView::OnChangeSkin(std::string oldSkin, std::string skin) {
  GameExtension::SetSkin(m_spine, skin);
  PlayOneOf(m_changeSkinAnims);
}

void HeroView::OnSwapSkin(std::string newSkin) {
  GameExtension::SetSkin(m_spine, newSkin);
  // The effect of an earlier swap goes first, so quick swaps do not pile up. The new one hangs
  // beside the hero, not under it, and does not move along with it.
  DestroyEffSwap();
  m_effSwap = Instantiate(m_effSwapPrefab.Shared(), object->Position(), object->Parent());
}

void HeroView::DestroyEffSwap() {
  if (m_effSwap) Destroy(m_effSwap);
}

void HeroView::MakeJumpEffects() {
  auto create = [this] {
    auto* effect = Instantiate(m_effectJump.Shared(), object)->Get<EffectJump>();
    // The pool pointer is read when an effect is made, so the first Take has to come after the
    // assignment below.
    effect->Preload(object, m_playerEffectJumpPool.get());
    return effect;
  };
  // A resting effect waits inactive under the hero; Jump passes the hero's parent for the time it
  // plays.
  auto rest = [this](EffectJump* effect) {
    effect->object->SetActive(false);
    effect->object->SetParent(object, Keep::Local);
  };
  m_playerEffectJumpPool = std::make_unique<Pool<EffectJump>>(
      Pool<EffectJump>::Hooks{.create = create,
                              .take = [](EffectJump* effect) { effect->object->SetActive(true); },
                              .giveBack = rest,
                              .discard = [](EffectJump* effect) { Destroy(effect->object); }});
  // A template without a jump effect keeps an empty pool, and Jump makes the same check before
  // taking from it.
  if (!m_effectJump) return;
  std::array<EffectJump*, S_JUMP_EFFECT_START_POOL> ready;
  // All are taken before any is given back. Returning each at once would let the next Take hand
  // out the same effect, leaving one in the pool and not two.
  for (auto& effect : ready) effect = m_playerEffectJumpPool->Take();
  for (auto* effect : ready) m_playerEffectJumpPool->GiveBack(effect);
}

void HeroView::Jump() {
  PlaySound(m_audioJump);
  // The effect starts half a unit below the centre: a hero at (3, 2) gets it at (3, 1.5).
  if (m_effectJump) m_playerEffectJumpPool->Take()->Play(object->Parent(), Vec2(object->Position()) + kFeet);
}

// --- Ways of the hero ---

void HeroView::OnTeleport(Vec3 destination) { movement->FreezePosition(); }

// The second half of a teleport: OnTeleport froze the body, and it is released only after the
// move, so physics cannot act on it at the old place.
void HeroView::OnMaskTeleClosed(Vec3 destination) {
  object->SetPosition(destination);
  movement->UnFreeze();
}

Tween HeroView::GoUprightTo(const Vec3& place) {
  MoveTo(object, place, kFinishStep);
  // Both tweens last equally long, so the end of the returned rotation also marks the arrival, and
  // callers can chain the next step to it.
  return RotateTo(object, 0, kFinishStep);
}

void HeroView::OnJumpInDoor(Vec3 finishPos) {
  PlayOnce("3_laugh");
  GoUprightTo(finishPos);
}

void HeroView::OnFinish(Vec2 startPoint, Vec2 finishPoint) {
  // Touching the finish after quitting must not complete the level.
  if (m_left) return;
  StopTasks();  // a blink or the end of the big form would spoil the exit
  // The blink may have been stopped in its hidden half.
  ActivateRenderer(true);
  m_soundComplete = SoundManager::PlaySound(object->id, m_audioComplete);
  // Looped, unlike in OnJumpInDoor, so the hero does not fall back to idle during the exit.
  m_spine->Play("3_laugh", true);
  // Half a second into the door and half a second of shrinking make about one second before the
  // level completes.
  GoUprightTo(FinishPlace(finishPoint)).OnComplete([this] { OnExit(); });
}

void HeroView::OnExit() {
  ScaleTo(object, 0, kFinishStep).Ease(Ease::InBack).OnComplete([] { GameController::CompleteLevel(false); });
}

void HeroView::OnQuit(QuitGameReason reason, bool force) {
  // OnDead and OnResetSavePoint check this flag too, so a late death effect or checkpoint does not
  // bring the hero back into play.
  m_left = true;
  StopTasks();
  KillTweens(object);
}
