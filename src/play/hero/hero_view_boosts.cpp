// What makes a hero stronger: the big form, boosters, and the items bought before a boss fight.
#include "core/game_controller.h"
#include "core/level_types.h"
#include "core/main_model.h"
#include "play/hero/ball_holder.h"
#include "play/hero/hero_view.h"

namespace {
constexpr float kBigSpeedRatio = 2;
constexpr float kGrowTime = 1, kShrinkTime = 0.5f;
constexpr float kBoostItemTime = 2.5f;
constexpr float kLongest = 1e9f;  // seconds; counted as whole numbers, it never gets less
}  // namespace

// --- Big form ---

void HeroView::OnEatZazErorObject(float duration, std::string key, std::string secondKey) {
  m_zazErorRoutine.Run(this, IBoostZazEror(duration, key, secondKey, true));
}

// A cutscene stops the count; afterwards, or after a revival, the hero grows again for the seconds left.
void HeroView::OnActiveInput(bool active) {
  if (!active && m_zazEror && MainModel::inCutscene) m_zazErorRoutine.Stop();
  if (active && (m_zazEror || m_zazErorRemainTime > 0))
    m_zazErorRoutine.Run(this, IBoostZazEror(static_cast<float>(m_zazErorRemainTime), "", "", false));
}

Task HeroView::IBoostZazEror(float duration, std::string key, std::string secondKey, bool callbackActive) {
  Grow();
  if (callbackActive) GameController::ActivateZazEror(true, key, secondKey);
  PlaySoundHere(m_audioZazEror);
  for (duration = std::min(duration, kLongest); duration > 0; duration -= 1) {
    m_zazErorRemainTime = static_cast<int>(duration);
    co_await Seconds(1);
  }
  m_zazErorRemainTime = 0;
  EndBigForm(key, secondKey);
}

// Whoever hears of the end already finds a small hero.
void HeroView::EndBigForm(const std::string& key, const std::string& secondKey) {
  m_zazEror = false;
  GameController::ActivateZazEror(false, key, secondKey);
  Shrink();
}

void HeroView::Grow() {
  m_resize.Complete();  // a hero that was just shrinking gets its body back first
  PlayOneOf(m_x4Anims);
  movement->UpdateMoveSpeed(kBigSpeedRatio);
  m_zazEror = true;
  Resizing(true);
  m_resize = ScaleTo(object, kBigScale, kGrowTime).Ease(Ease::OutBack);
  if (m_electricEff) ScaleTo(m_electricEff, kBigScale, kGrowTime).Ease(Ease::OutBack);
}

// It hangs in the air meanwhile, unless somebody carries it.
void HeroView::Shrink() {
  m_resize.Complete();
  if (!BallHolder::Holds(movement)) movement->KinematicBody(false);
  Resizing(false);
  if (m_electricEff) ScaleTo(m_electricEff, 1, kShrinkTime).Ease(Ease::OutBack);
  m_resize = ScaleTo(object, 1, kShrinkTime).Ease(Ease::OutBack).OnComplete([this] {
    if (!BallHolder::Holds(movement)) movement->DynamicBody();
    movement->ResetMoveSpeed();
  });
}

// --- Boosters ---

void HeroView::OnUseBooster(BoosterType boosterType) {
  OnEatItem();
  if (boosterType == BoosterType::Magnet) GameController::ActiveMagnet();
  if (boosterType == BoosterType::GoldPotion)
    if (auto* potion = Instantiate(m_goldPotionPrefab.Shared(), object->Position(), object->Parent()))
      Send(potion, "Broken");
}

// --- Items for a boss fight, shown one after the other ---

void HeroView::OnUseBoostItem(std::shared_ptr<SharedRecord> item) {
  if (std::dynamic_pointer_cast<BoostDamageItem>(item)) m_boostDamage = true;
  if (std::dynamic_pointer_cast<BoostHealthItem>(item)) m_boostHealth = true;
}

void HeroView::OnBoostItem() {
  if (m_boostDamage || m_boostHealth)
    Run(IBoostItems());
  else
    GameController::BossReady();
}

Task HeroView::IBoostItems() {
  m_showsBoosts = true;
  if (m_boostDamage) {
    ShowBoost(m_effectBoostDamage, m_audioBoostDamage);
    co_await Seconds(kBoostItemTime);
  }
  if (m_boostHealth) {
    ShowBoost(m_effectBoostHealth, m_audioBoostHp);
    co_await Seconds(kBoostItemTime);
  }
  DestroyBoostEffect();
}

void HeroView::ShowBoost(Object* effect, const Sound& clip) {
  PlaySound(clip);
  if (!effect) return;
  effect->SetParent(object->Parent());
  effect->SetActive(true);
}

void HeroView::DestroyBoostEffect() {
  GameController::BossReady();
  m_boostDamage = m_boostHealth = m_showsBoosts = false;
  for (Object* effect : {m_effectBoostDamage.Get(), m_effectBoostHealth.Get()})
    if (effect) Destroy(effect);
}
