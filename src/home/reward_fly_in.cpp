/*
 * Turns each bonus event into a badge with the amount and a stream of icons that leave it one
 * after the other. IFly sets their pace, FlyIcon builds the animation of a single one, and the
 * hooks TakenOff and Arrived let a subclass add its sounds. Coins share a limited number of icons
 * on their way to the coin display, while the other rewards send one icon per unit to the avatar.
 * Coins and hearts also pass a callback that moves the displayed number as icons land.
 */
#include "home/reward_fly_in.h"

#include <cmath>

#include "core/main_controller.h"
#include "core/main_model.h"
#include "home/main_scene.h"
#include "meta/rewards/icon_flight.h"

COMPONENT(BonusCoinUI, Component) {
  FIELDS(m_bonusCoin, m_layerEffect, m_audioCollectCoin, m_audioBonus, m_audioRainCoin);
}
COMPONENT(BonusHeartUI, Component) { FIELDS(m_bonusHeart, m_layerEffect, m_audioBonus, m_audioCollect); }
COMPONENT(BonusAdsTokenUI, Component) { FIELDS(m_bonusAdsToken, m_layerEffect, m_audioBonus, m_audioCollect); }
COMPONENT(BonusGoldPotionUI, Component) { FIELDS(m_bonusGoldPotion, m_layerEffect, m_audioBonus, m_audioCollect); }
COMPONENT(BonusMagnetUI, Component) { FIELDS(m_bonusMagnet, m_layerEffect, m_audioBonus, m_audioCollect); }

namespace {
constexpr float kSettleTime = 0.2f;
constexpr float kBetweenIcons = 0.1f;
constexpr int kCoinsPerIcon = 5, kMostCoinIcons = 10;
}  // namespace

// --- What all share ---

void RewardFlyIn::ShowBadge(Object* badge, const char* label, int amount) {
  SoundManager::PlaySound(object->id, m_audioBonus);
  badge->SetActive(true);
  badge->Find(label)->Get<TextView>()->text = fmt::format("+{}", amount);
}

// Icons don't wait for each other to land: 10 of them start within 0.9 seconds, and the badge goes
// 1.1 seconds after the last start. With no icons it goes after one second.
Task RewardFlyIn::IFly(Ref<Object> badge, int icons, Ref<Object> target, Way way, Counted counted) {
  for (int i = 0; i < icons; ++i) {
    TakenOff();
    // Both are captured by value, since the icon lands when the loop has moved on and the task may
    // have ended.
    FlyIcon(badge->Find("icon"), target, way, [counted, i] {
      if (counted) counted(i);
    });
    co_await Seconds(kBetweenIcons);
  }
  co_await Seconds(1);
  badge->SetActive(false);
}

void RewardFlyIn::FlyIcon(const Object* icon, Object* target, const Way& way, std::function<void()> counted) {
  Object* flying = Copy(icon, m_layerEffect);
  auto* look = flying->Get<ImageView>();
  const Vec3 start = icon->Position();
  flying->SetActive(true);
  // The copy has another parent than the icon, so it is put explicitly where the icon is.
  flying->SetPosition(start);
  flying->SetLocalScale(way.startScale);
  look->color.a = 0;

  Sequence flight(flying);
  // Scaling to normal size and fading in share the first 0.2 seconds; the flight itself is then
  // appended to the same sequence.
  flight.Append(ScaleTo(flying, 1, kSettleTime)).Join(FadeTo(look, 1, kSettleTime));
  IconFlight{target, way.bend, way.arrivalScale, [this] { Arrived(); }, std::move(counted)}.Append(flight, flying);
}

// --- Coins ---

void BonusCoinUI::Created() { MainController::bonusCoinEvent.Listen(this, &BonusCoinUI::OnBonusCoin); }

void BonusCoinUI::OnBonusCoin(int coin) {
  ShowBadge(m_bonusCoin, "text-coin-value", coin);
  Run(IFlyCoins(coin));
}

Task BonusCoinUI::IFlyCoins(int coin) {
  co_await Seconds(0.5f);
  SoundManager::PlaySound(object->id, m_audioRainCoin);
  // The model already includes the reward, so the display has to start below it.
  const int before = MainModel::totalCoin - coin;
  // Rounded up, so that even one coin gets an icon: 12 coins make 3 icons, and 200 would make 40
  // but stop at 10.
  const int icons = std::min((coin + kCoinsPerIcon - 1) / kCoinsPerIcon, kMostCoinIcons);
  Counted step = [=](int index) {
    // Spreads the amount evenly and ends exactly on the total: 12 coins on 3 icons add 4, 8 and
    // 12. With 0 coins there are no icons, so this division never runs.
    const int shown = before + static_cast<int>(std::lrint(static_cast<double>(coin) * (index + 1) / icons));
    MainController::SimulateUpdateCoin(shown);
    MainController::UpdateFakeCoin(shown);
  };
  co_await IFly(m_bonusCoin, icons, MainScene::m_coinObject, Way{{-1, 1}, 3, 3}, step);
}

void BonusCoinUI::Arrived() { SoundManager::PlaySound(object->id, m_audioCollectCoin); }

// --- To the avatar ---

void AvatarFlyIn::Show(Object* badge, const char* label, int amount, Counted counted) {
  ShowBadge(badge, label, amount);
  Run(IFlyToAvatar(badge, amount, std::move(counted)));
}

Task AvatarFlyIn::IFlyToAvatar(Ref<Object> badge, int amount, Counted counted) {
  co_await Seconds(0.2f);
  // The amount is the number of icons, without the limit that coins have: 20 units take 20 starts.
  co_await IFly(badge, amount, MainScene::m_avatarObject, Way{{1, 1}, 2, 1.5f}, counted);
}

void AvatarFlyIn::TakenOff() { SoundManager::PlaySound(object->id, m_audioCollect); }

void BonusHeartUI::Created() { MainController::bonusHeartEvent.Listen(this, &BonusHeartUI::OnBonusHeart); }
void BonusHeartUI::OnBonusHeart(int heart) {
  // With 2 hearts granted and 5 in the model this is 3, and the two icons show 4 and 5.
  const int before = MainModel::totalHeart - heart;
  Show(m_bonusHeart, "text-heart-value", heart,
       [before](int index) { MainController::SimulateUpdateHeart(before + index + 1); });
}

void BonusAdsTokenUI::Created() { MainController::bonusAdsTokenEvent.Listen(this, &BonusAdsTokenUI::OnBonusAdsToken); }
void BonusAdsTokenUI::OnBonusAdsToken(int token) { Show(m_bonusAdsToken, "text-value", token); }

void BonusGoldPotionUI::Created() {
  MainController::bonusGoldPotionEvent.Listen(this, &BonusGoldPotionUI::OnBonusGoldPotion);
}
void BonusGoldPotionUI::OnBonusGoldPotion(int goldPotion) { Show(m_bonusGoldPotion, "text-value", goldPotion); }

void BonusMagnetUI::Created() { MainController::bonusMagnetEvent.Listen(this, &BonusMagnetUI::OnBonusMagnet); }
void BonusMagnetUI::OnBonusMagnet(int magnet) { Show(m_bonusMagnet, "text-value", magnet); }
