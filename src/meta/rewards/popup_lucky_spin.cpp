/*
 * Turns a wheel and pays what lies below its arrow when it stands. The free button calls Spin
 * directly, while a video or coins go through MainController, and Spin also answers to
 * doLuckySpinEvent. The result isn't drawn beforehand: SpinComplete reads it from the wheel's
 * position, and ShowResult pays it at once. m_spining and the visibility of m_result together
 * decide when a change in the number of spins may bring the spin buttons back.
 */
#include "meta/rewards/popup_lucky_spin.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "core/save/data_key.h"
#include "meta/rewards/day_stamp.h"
#include "meta/rewards/reward.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupLuckySpin, PopupBase) {
  FIELDS(m_spin, m_buttonSpin, m_buttonSpinAds, m_buttonSpinGold, m_buttonX2Reward, m_buttonGot, m_buttonNoThanks,
         m_buttonBack, m_textSpinCount, m_textPriceSpinGold, m_textCoin, m_textHeart, m_arrow, m_rewards, m_result,
         m_textResult, m_effectHitReward, m_avatar, m_audioStart, m_audioWin);
  METHODS(SpinOnclick, SpinAdsOnclick, SpinGoldOnclick, X2RewardOnclick, GotOnclick);
}

// The id is the name of the object on the wheel, the icon that of the child of m_result to show.
struct WheelSegment {
  const char *id, *icon, *caption;
  Reward reward;
};

namespace {

constexpr int kPriceStep = 1000;
constexpr float kSpinTime = 6, kSegmentAngle = 45;

// Looked up by id, so the order here needn't match the wheel's. The skin is left open, as
// ShowResult draws one when it is won.
const std::array<WheelSegment, 8> kSegments{{
    {"1", "skin", "YOU GOT\n 1 SKIN", {RewardType::Skin}},
    {"2", "icon-coin", "YOU GOT\n+500 COINS", {RewardType::Coin, 500}},
    {"3", "icon-magnet", "YOU GOT\n+1 MAGNET", {RewardType::Magnet, 1}},
    {"4", "icon-heart", "YOU GOT\n+2 HEARTS", {RewardType::Heart, 2}},
    {"5", "icon-ads-token", "YOU GOT\n+1 ADS TOKEN", {RewardType::AdsToken, 1}},
    {"6", "icon-coin", "YOU GOT\n+2000 COINS", {RewardType::Coin, 2000}},
    {"7", "icon-gold-potion", "YOU GOT\n+1 GOLD POTION", {RewardType::GoldPotion, 1}},
    {"8", "icon-heart", "YOU GOT\n+1 HEART", {RewardType::Heart, 1}},
}};

const WheelSegment* FindSegment(const std::string& id) {
  // Without skins to give, that segment holds the coins.
  const std::string& held = id == "1" && MainModel::storeConfig.premium_skins.empty() ? "2" : id;
  auto found = std::ranges::find(kSegments, held, &WheelSegment::id);
  return found == kSegments.end() ? nullptr : &*found;
}

// From the whole list, those the player has already too.
std::string RandomPremiumSkin() {
  // The list must not be empty; FindSegment sees to that by turning the skin segment into coins
  // while it is.
  const auto& skins = MainModel::storeConfig.premium_skins;
  return PickRandom(skins).skin;
}

bool CanSpinForCoins() { return RemoteConfig::useGoldSpin && MainModel::spinQuatity <= 0; }

}  // namespace

void PopupLuckySpin::Started() {
  // During a spin or while a result is shown only the totals follow, else the spin buttons would
  // come back too soon and the reward's buttons would vanish.
  MainController::updateSpinEvent.Listen(this, [this] {
    ShowTotals();
    if (!m_spining && !m_result->Active()) ActiveButtonSpin();
  });
  MainController::doLuckySpinEvent.Listen(this, &PopupLuckySpin::Spin);
  MainController::updateHeartEvent.Listen(this, [this](int) { ShowTotals(); });
  MainController::updateCoinEvent.Listen(this, [this](int) { ShowTotals(); });
  // Before HideResult, since that leads to ActiveButtonSpin, which works out the price from
  // spinCounter.
  RefreshLuckySpin();
  m_avatar->image = ConfigLoader::instance->config.GetPlayerAvatar(MainModel::currentSkin(), PlayMode::Normal, false);
  ShowTotals();
  HideResult();
}

// Spins for coins begin at the first price again each day.
void PopupLuckySpin::RefreshLuckySpin() {
  if (StampedToday(DataKey::LUCKY_SPIN_TIME, true)) return;
  StampToday(DataKey::LUCKY_SPIN_TIME);
  MainModel::UpdateSpinCounter(-MainModel::spinCounter);
  Store::Flush();
}

void PopupLuckySpin::ShowTotals() {
  m_textSpinCount->text = fmt::format("({})", MainModel::spinQuatity);
  m_textCoin->text = GameUtils::CoinToString(MainModel::totalCoin);
  m_textHeart->text = std::to_string(MainModel::totalHeart);
}

// --- Which buttons are there ---

void PopupLuckySpin::HideButtons() {
  for (Object* button : {m_buttonSpin.Get(), m_buttonSpinAds.Get(), m_buttonSpinGold->object, m_buttonX2Reward.Get(),
                         m_buttonGot.Get(), m_buttonNoThanks.Get()})
    button->SetActive(false);
}

void PopupLuckySpin::ActiveButtonSpin() {
  // With spinCounter at 0 the price is 1000, at 2 it is 3000.
  m_priceBuySpin = (MainModel::spinCounter + 1) * kPriceStep;
  m_textPriceSpinGold->text = GameUtils::CoinToString(m_priceBuySpin);
  HideButtons();
  (MainModel::spinQuatity > 0 ? m_buttonSpin : m_buttonSpinAds)->SetActive(true);
  // Coins are offered only without free spins and where the remote config allows it. With 2500
  // coins and a price of 3000 the button shows, but grey and not to be pressed.
  m_buttonSpinGold->object->SetActive(CanSpinForCoins());
  UpdateButtonSpinGold(CanSpinForCoins() && MainModel::totalCoin >= m_priceBuySpin);
}

void PopupLuckySpin::UpdateButtonSpinGold(bool active) {
  m_buttonSpinGold->interactable = active;
  for (Object* part : {m_buttonSpinGold->object, m_buttonSpinGold->object->Find("icon")})
    part->Get<ImageView>()->grey = !active;
}

// --- Spinning ---

void PopupLuckySpin::SpinOnclick() {
  PlayClick(*this);
  Spin();
}

void PopupLuckySpin::SpinAdsOnclick() {
  PlayClick(*this);
  // The popup may be gone by the time the video ends. Then the spin is credited instead of being
  // started.
  AdsManager::api->ShowVideoReward("WATCH_AD_LUCKY_SPIN", [self = Ref(this)] {
    self ? MainController::DoLuckySpin() : MainController::UpdateSpin(1);
    TrackingManager::LuckySpin();
  });
}

void PopupLuckySpin::SpinGoldOnclick() {
  PlayClick(*this);
  // No purchase while the wheel turns, as Spin would ignore it.
  if (!m_spining) MainController::BuyLuckySpinGold(m_priceBuySpin);
}

void PopupLuckySpin::Spin() {
  // Tests and sets in one step: a second call, from a button or from the event, does nothing until
  // SpinComplete clears the flag.
  if (std::exchange(m_spining, true)) return;
  MainModel::UpdateSpin(1);  // a paid one is held as a free one until the wheel stands: the game may end before
  HideButtons();
  m_buttonBack->SetActive(false);
  m_result->SetActive(false);
  m_soundSpin = SoundManager::PlaySound(object->id, m_audioStart);
  // Whole steps of 45 degrees, counted from where the wheel stands, keep the segments' alignment
  // to the arrow from spin to spin. 60 steps are 2700 degrees, or seven and a half turns.
  const int steps = Random::Between(60, 71);
  LocalRotateTo(m_spin, -kSegmentAngle * steps, kSpinTime, Turn::Full)
      .Relative()
      .Ease(Ease::InOutQuint)
      .OnComplete([this] { SpinComplete(); });
}

void PopupLuckySpin::SpinComplete() {
  m_buttonBack->SetActive(true);
  MainController::UpdateSpin(-1);
  m_spining = false;
  if (const WheelSegment* won = SegmentBelowArrow()) m_reward = won;
  if (m_reward) ShowResult(*m_reward);
}

// Compares bounds in the world, so the wheel must stand still. Should two segments touch the
// arrow, the first in m_rewards counts; with none the answer is null.
const WheelSegment* PopupLuckySpin::SegmentBelowArrow() const {
  const Bounds arrow = m_arrow->WorldBounds();
  auto below = [&](const Ref<Rect>& segment) { return segment->WorldBounds().Overlaps(arrow); };
  auto found = std::ranges::find_if(m_rewards, below);
  return found == m_rewards.end() ? nullptr : FindSegment((*found)->object->name);
}

// --- The reward ---

void PopupLuckySpin::ShowResult(const WheelSegment& segment) {
  SoundManager::PlaySound(object->id, m_audioWin);
  m_result->SetActive(true);
  m_effect.Run(this, IShowEffect());
  // All icons are hidden in a pass of their own: segments 2 and 6 share the coins' icon, so a
  // single loop that hides and shows would lose it again when 2 is won.
  for (const WheelSegment& other : kSegments) m_result->Find(other.icon)->SetActive(false);
  m_result->Find(segment.icon)->SetActive(true);
  m_textResult->text = segment.caption;

  const bool isSkin = segment.reward.type == RewardType::Skin;
  m_buttonGot->SetActive(isSkin);
  m_buttonX2Reward->SetActive(!isSkin);
  m_buttonNoThanks->SetActive(!isSkin);
  // Paid before a button is pressed. The video then pays the same once more, so 500 coins become
  // 1000.
  if (isSkin)
    GiveSkin(RandomPremiumSkin());
  else
    Pay(segment.reward);
}

void PopupLuckySpin::GiveSkin(const std::string& skin) {
  auto* avatar = m_result->Find("skin/icon-skin")->Get<ImageView>();
  avatar->image = ConfigLoader::instance->config.GetPlayerAvatar(skin, PlayMode::Normal, false);
  PayReward({RewardType::Skin, 1, skin});
}

void PopupLuckySpin::Pay(const Reward& reward) {
  PayReward(reward);
  m_totals.Run(this, IUpdateTotals());
}

Task PopupLuckySpin::IUpdateTotals() {
  co_await Seconds(1.5f);
  // A change of zero adds nothing; it is made for those who listen to the coin and heart events.
  MainController::UpdateCoin(0);
  MainController::UpdateHeart(0);
}

Task PopupLuckySpin::IShowEffect() {
  m_effectHitReward->SetActive(false);  // begins anew
  m_effectHitReward->SetActive(true);
  co_await Seconds(5);
  m_effectHitReward->SetActive(false);
}

void PopupLuckySpin::X2RewardOnclick() {
  PlayClick(*this);
  // The reward is copied for the callback, so it can be paid even when the popup is gone by then.
  AdsManager::api->ShowVideoReward("WATCH_AD_LUCKY_SPIN_X2", [self = Ref(this), reward = m_reward->reward] {
    self ? self->Pay(reward) : PayReward(reward);
    if (self) self->HideResult();
    TrackingManager::LuckySpinX2();
  });
}

void PopupLuckySpin::GotOnclick() {
  PlayClick(*this);
  HideResult();
}

void PopupLuckySpin::HideResult() {
  m_result->SetActive(false);
  ActiveButtonSpin();
}
