/*
 * Turns the fighter's animation states, clip events and game events into sounds, effects and
 * messages. A state change comes in through OnStateEnter or OnStateExit, which first run the look
 * of that state and then send the message that the tables below give for it. Clip events pass
 * through OnAnimationEvent in the same way, while a finished death or victory clip restarts or
 * completes the level. OnHit keeps the last blow, which the hurt freeze and the death read to
 * place their effect, so the blow has to arrive before them. STPlayerInput stands apart and just
 * sends a test bounce.
 */
#include "modes/stick/fighter/st_player_view.h"

#include "core/game_controller.h"
#include "core/st_game_controller.h"

COMPONENT(STPlayerView, Component) {
  FIELDS(m_spine, m_ghost, m_fxDash, m_magnet, m_hitPosition, m_fxJump, m_fxHit, m_fxHitWall, m_fxCritical, m_fxHeal,
         m_animator, m_activeSoundFight);
  FIELDS(m_clipJumpGround, m_clipJumpAir, m_clipFightNoTarget, m_clipFightWall, m_clipSlide, m_clipDash, m_clipDead,
         m_clipFinish, m_clipHitEffect, m_clipHitVoice, m_clipFight, m_clipFootSteps);
  METHODS(OnStateEnter, OnStateExit, OnJumpView, OnBeatNormal, OnBeatCritical, OnBeatWall);
}
COMPONENT(STPlayerInput, Component) {}

namespace {
constexpr float M_HIT_TIME_FREEZE = 1 / 3.f;
constexpr float kGhostDelay = 0.1f;
constexpr float kEffectTime = 3;
constexpr Vec2 kChest{0, 0.9f};  // above its feet, where its place is
// Each part is 50 / sqrt(2), so the throw has a length of 50, at 45 degrees to the right and up.
constexpr Vec2 kTestBounce{35.355339f, 35.355339f};

// What the controller is told.
const char* MessageAtStart(std::string_view state) {
  // Both swings share one message. A state without a message gives null, and OnStateEnter then
  // sends nothing: Dash, for one, is reported at its end but not at its start.
  if (state == "Fight-1" || state == "Fight-2") return "OnFightStart";
  if (state == "Run") return "OnRunStart";
  if (state == "Hurt-1") return "OnHitStart";
  if (state == "Slide") return "OnSlideStart";
  return nullptr;
}
const char* MessageAtEnd(std::string_view state) {
  if (state == "Dash") return "OnDashEnd";
  if (state == "Fight-1" || state == "Fight-2") return "OnFightEnd";
  if (state == "Run") return "OnRunEnd";
  if (state == "Run-Flip") return "OnFlip";
  if (state == "Hurt-1") return "OnHitEnd";
  return nullptr;
}
const char* MessageOfEvent(std::string_view event) {
  if (event == "attack") return "OnWeaponHit";
  if (event == "repeat") return "OnWeaponRepeat";
  return nullptr;
}
}  // namespace

void STPlayerView::Created() {
  STGameController::updatePlayerHpEvent.Listen(this, &STPlayerView::OnUpdateHp);
  STGameController::hitPlayerEvent.Listen(this, &STPlayerView::OnHit);
  GameController::activeMagnetEvent.Listen(this, &STPlayerView::OnActiveMagnet);
  GameController::buffHeartEvent.Listen(this, &STPlayerView::OnBuffHeart);
  GameController::loadSavePointEvent.Listen(this, &STPlayerView::OnRevive);
  GameController::quitEvent.Listen(this, &STPlayerView::OnQuit);
}

void STPlayerView::Started() {
  m_spine->clipEvent.Listen(this, &STPlayerView::OnAnimationEvent);
  m_spine->completeEvent.Listen(this, &STPlayerView::OnAnimationComplete);
}

// --- States ---

void STPlayerView::OnStateEnter(std::string_view state) {
  if (state == "Dead") Dead();
  if (state == "Dash") Dash();
  if (state == "Fight-1" || state == "Fight-2") Swing();
  if (state == "Run") ChooseFootStep();
  if (state == "Hurt-1") GameController::ShakeCamera();
  if (state == "Finish") PlaySound(m_clipFinish);
  if (state == "Slide") Slide();
  if (auto* message = MessageAtStart(state)) Send(object, message);
}

void STPlayerView::OnStateExit(std::string_view state) {
  if (state == "Dash") EndDash();
  if (state == "Slide") m_soundSlide.Release();
  if (auto* message = MessageAtEnd(state)) Send(object, message);
}

void STPlayerView::Dash() {
  PlaySound(m_clipDash);
  if (m_animator->GetBool("IsGround")) m_fxDash->SetActive(true);
  // The ghosts start 0.1 seconds late. The slot lets EndDash cancel that wait, or a shorter dash
  // would switch them on after its end.
  m_timerDash.Run(this, IGhost());
}

Task STPlayerView::IGhost() {
  co_await Seconds(kGhostDelay);
  m_ghost->SwitchOn(true);
}

void STPlayerView::EndDash() {
  m_timerDash.Stop();
  m_ghost->SwitchOn(false);
  m_fxDash->SetActive(false);
}

void STPlayerView::Swing() {
  if (m_activeSoundFight && !m_clipFight.empty()) PlaySound(PickRandom(m_clipFight));
  PlaySound(m_clipFightNoTarget);
}

void STPlayerView::ChooseFootStep() {
  // Picked once for each run, so all its steps sound alike. With an empty list the former sound
  // stays.
  if (!m_clipFootSteps.empty()) m_soundFootStep = PickRandom(m_clipFootSteps);
}

// Kept in the field because OnStateExit or OnQuit has to release it.
void STPlayerView::Slide() { m_soundSlide = SoundManager::PlaySound(object->id, m_clipSlide, true); }

void STPlayerView::Dead() {
  PlaySound(m_clipDead);
  // Tasks stop first, so that no hurt voice or late ghost follows the death. EndDash then clears
  // what a dash has already switched on.
  StopTasks();
  m_spine->color = {};
  EndDash();
  ShowHit();
}

// --- Clips ---

void STPlayerView::OnAnimationEvent(std::string_view clip, std::string_view event) {
  if (event == "foot_step") PlaySound(m_soundFootStep);
  if (event == "idle_freeze") Run(IHurtFreeze());
  if (auto* message = MessageOfEvent(event)) Send(object, message);
}

void STPlayerView::OnAnimationComplete(std::string_view clip) {
  // After quitting, a clip that still runs to its end must not restart or complete the level.
  if (m_left) return;
  if (clip == "dead") GameController::RestartLevel();
  if (clip == "win") GameController::CompleteLevel(false);
}

Task STPlayerView::IHurtFreeze() {
  SoundManager::PlaySound(object->id, m_clipHitEffect, false, false, true);
  ShowHit();
  // The effect is placed before time stops, and this wait lets its frame finish first.
  co_await EndOfFrame();
  {
    TimeHold freeze = TimeHold::Now();
    // Counted in real time, since a wait in game time would not end while time is held. The block
    // ends the hold before the voice is played.
    co_await RealSeconds(M_HIT_TIME_FREEZE);
  }
  PlaySound(m_clipHitVoice);
}

// --- Effects ---

Object* STPlayerView::ShowEffect(const TemplateAsset& effect, Vec2 place) {
  // Placed under the fighter's parent, so it stays behind when the fighter moves on. The result
  // can be null, which callers check before they use it.
  auto* shown = Instantiate(effect.Shared(), Vec3(place), object->Parent());
  if (shown) Destroy(shown, kEffectTime);
  return shown;
}

void STPlayerView::ShowHit() {
  // Before the first blow, or when the attacker is gone, there is no place to show it.
  if (!m_hitCache || !m_hitCache->attackerTransform) return;
  // Halfway between attacker and chest: a fighter at (0, 0) and an attacker at (2, 1) give (1,
  // 0.95).
  ShowEffect(m_fxHit, (Vec2(m_hitCache->attackerTransform->Position()) + object->Position() + kChest) / 2);
}

// It stays where the jump began.
void STPlayerView::OnJumpView(int index) {
  PlaySound(index == 0 ? m_clipJumpGround : m_clipJumpAir);
  // The puff goes when its clip ends, or after kEffectTime if that comes first.
  if (auto* puff = ShowEffect(m_fxJump, object->Position()))
    puff->Get<FigureView>()->Play(index == 0 ? "jump" : "jump_double", false).OnComplete([puff] { Destroy(puff); });
}

void STPlayerView::OnBeatWall() {
  PlaySound(m_clipFightWall);
  Strike(m_fxHitWall);
}

void STPlayerView::OnUpdateHp(int lastValue, int currentValue) {
  // An unchanged value counts as healing too: 100 to 100 shows the effect, 100 to 90 doesn't.
  if (currentValue >= lastValue) Instantiate(m_fxHeal.Shared(), object);
}

// --- Going on after a death, or leaving ---

void STPlayerView::OnBuffHeart(Vec2 savePoint) {
  // Hidden until OnRevive, so the move to the save point isn't seen. The velocity is cleared, or
  // the fighter would arrive with the speed it had before.
  m_spine->visible = false;
  object->SetPosition(Vec3(savePoint));
  object->Get<Body>()->SetVelocity({});
}

void STPlayerView::OnRevive() { m_spine->visible = true; }

void STPlayerView::OnQuit() {
  m_left = true;
  StopTasks();
  // Quitting doesn't wait for the slide state to end, so its sound is released here as well.
  m_soundSlide.Release();
}

void STPlayerInput::Frame() {
  if (!m_stop && Input::Typed() == "b") Send(object, "OnBounce", kTestBounce);
}
