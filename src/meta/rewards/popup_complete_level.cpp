/*
 * Presents the result of a won level and adds a bonus to its coins for a video. Started fills in
 * the texts and locks the buttons; StartSequence brings in the elements, lets the stars be
 * collected, unlocks the buttons and starts the multiplier bar. The bar's movedEvent keeps the
 * price on the video button up to date. Every claim ends in Finish, with or without a bonus.
 */
#include "meta/rewards/popup_complete_level.h"

#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/running_level.h"
#include "meta/rewards/multiplier_bar.h"
#include "meta/rewards/star_ladder.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupCompleteLevel, PopupBase) {
  FIELDS(m_preStartDelay, m_popInWaitDuration, m_popInDuration, m_popInEase, m_popInElements, m_levelLabel,
         m_titleSpine, m_appearAnim, m_idleAnim, m_starMixAnimations, m_skinUnlock, m_collectedGoldLabel,
         m_claimButtonLabel, m_adClaimButtonLabel, m_rewardMultiplier, m_buttonList);
  METHODS(OnClaim);
}

void PopupCompleteLevel::Started() {
  m_result = MainModel::levelResult;
  const int coins = m_result->coin * kCoinsPerUnit;
  m_levelLabel->text = fmt::format("Level {}", m_result->fakeLevelIndex);
  m_collectedGoldLabel->text = fmt::format("+ {}", coins);
  m_claimButtonLabel->text = m_adClaimButtonLabel->text = std::to_string(coins);
  // The label shows the full sum, while the video pays just the part that Bonus adds.
  m_rewardMultiplier->movedEvent.Listen(
      this, [this, coins] { m_adClaimButtonLabel->text = std::to_string(coins + Bonus()); });
  m_skinUnlock->Init(m_result->actualCollectStarCount);
  MainModel::skinUnlockData.ProgressUnlockSkin();
  for (auto& button : m_buttonList) button->interactable = false;
  for (Object* element : m_popInElements) element->SetLocalScale(0);
  Run(StartSequence());
}

// --- The entrance ---

Task PopupCompleteLevel::StartSequence() {
  co_await RealSeconds(m_preStartDelay);
  PlayTitle();
  for (Ref<Object> element : m_popInElements) {
    co_await RealSeconds(m_popInWaitDuration);
    Tween popIn = ScaleTo(element, 1, m_popInDuration).Ease(m_popInEase).RealTime();
    // Waiting for each element makes them come strictly in turn: with the default times, five take
    // 5 * (0.2 + 0.5) = 3.5 seconds.
    co_await popIn;
  }
  if (m_skinUnlock->object->Active()) co_await m_skinUnlock->ICollect(m_titleSpine->object);
  co_await RealSeconds(0.5f);
  for (auto& button : m_buttonList) button->interactable = true;
  m_rewardMultiplier->Begin();
}

void PopupCompleteLevel::PlayTitle() {
  m_titleSpine->Play(m_appearAnim, false).OnComplete([this] { m_titleSpine->Play(m_idleAnim, true); });
  // Two stars play the first two animations. More stars than animations play them all.
  const int stars = std::min<int>(m_result->point, std::ssize(m_starMixAnimations));
  for (int i = 0; i < stars; ++i) m_titleSpine->Play(i + 1, m_starMixAnimations[i], false);
}

// --- The claim. The wallet has the level's coins already ---

int PopupCompleteLevel::Bonus() const {
  const auto coins = static_cast<float>(m_result->coin);
  // Rounded in units before the coins are taken off: 5 units at x2.5 make 12.5, rounded to the
  // even 12, so the bonus is 7 units.
  return static_cast<int>(RoundHalfEven(m_rewardMultiplier->GetCurrentMultiplier() * coins) - coins) * kCoinsPerUnit;
}

void PopupCompleteLevel::OnClaim(bool isAdClaim) {
  // Never set back, so this popup takes one claim, whichever button it comes from.
  if (std::exchange(m_rewardMultiplierActivated, true)) return;
  PlayClick(*this);
  if (!isAdClaim) return Finish();
  // `offered` keeps the bonus of the tap, so that the video is paid even if the popup has gone.
  // While it lives, the bonus is worked out at the video's end.
  auto pay = [self = Ref(this), offered = Bonus()] {
    TrackingManager::WatchAdsX2Reward();
    MainController::UpdateCoin(self ? self->Bonus() : offered);
    if (self) self->Finish();
  };
  // Without the video the popup still closes, and the player keeps the level's coins.
  auto fail = [self = Ref(this)] {
    if (self) self->Finish();
  };
  AdsManager::api->ShowVideoReward(pay, fail);
}

void PopupCompleteLevel::Finish() {
  m_rewardMultiplier->Stop();
  Close();
}
