/*
 * Draws a skin, an amount of coins and a heart price whenever the popup is enabled, then sells
 * them through three buttons. A finished video disables its own button, while the heart button
 * follows the coin balance. The drawn values are held until the next opening, so what is shown is
 * what is given or charged.
 */
#include "meta/store/popup_shop_special.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/premium_skins.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupShopSpecial, PopupBase) {
  FIELDS(m_iconItem1, m_textItem2, m_priceItem3, m_buttonItem1, m_buttonItem2, m_buttonItem3);
  METHODS(Item1Onclick, Item2Onclick, Item3Onclick);
}

namespace {

// Integer division drops the last two digits, so 1987 becomes 1900.
int GetRandomHundreds(int from, int to) { return Random::Between(from, to) / 100 * 100; }

std::string GetRandomSkin() {
  const std::string skin = RandomUnownedPremium();
  const auto& premium = MainModel::storeConfig.premium_skins;
  // An empty draw falls back to the first premium skin, even an owned one. With no premium skins
  // at all the text stays empty, and Enabled then hides the icon and greys the button.
  return skin.empty() && !premium.empty() ? premium.front().skin : skin;
}

void Allow(Button* button, bool allowed) {
  button->interactable = allowed;
  button->Get<ImageView>()->grey = !allowed;
}

}  // namespace

void PopupShopSpecial::Created() {
  MainController::updateCoinEvent.Listen(this, [this](int) { ShowAffordable(); });
}

void PopupShopSpecial::Enabled() {
  m_skin = GetRandomSkin();
  m_coin = GetRandomHundreds(500, 2000);
  m_heartPrice = GetRandomHundreds(1000, 2000);
  m_iconItem1->image = ConfigLoader::instance->config.GetPlayerAvatar(m_skin, PlayMode::Normal, false);
  m_iconItem1->visible = !m_skin.empty();
  m_textItem2->text = fmt::format("+{}", m_coin);
  m_priceItem3->text = GameUtils::CoinToString(m_heartPrice);
  Allow(m_buttonItem1, !m_skin.empty());
  // A video in an earlier opening may have disabled this button.
  Allow(m_buttonItem2, true);
  // Must follow the draw of m_heartPrice, which it compares with the balance.
  ShowAffordable();
  TrackingManager::SpecialShopOpen();
}

void PopupShopSpecial::ShowAffordable() { Allow(m_buttonItem3, MainModel::totalCoin >= m_heartPrice); }

void PopupShopSpecial::Item1Onclick() {
  PlayClick(*this);
  // The skin and the button are copied, because the popup may be gone or hold a new draw when the
  // video ends. The reward needs neither; just the button is checked.
  AdsManager::api->ShowVideoReward([skin = m_skin, button = m_buttonItem1] {
    MainController::BuyCoinSkin(0, skin);
    if (button) Allow(button, false);
    TrackingManager::SpecialShopBuySkin();
  });
}

void PopupShopSpecial::Item2Onclick() {
  PlayClick(*this);
  AdsManager::api->ShowVideoReward([coin = m_coin, button = m_buttonItem2] {
    MainController::UpdateCoin(coin);
    if (button) Allow(button, false);
    TrackingManager::SpecialShopBuyCoin();
  });
}

void PopupShopSpecial::Item3Onclick() {
  PlayClick(*this);
  // The balance is checked again at the click, so the price can't take it below zero.
  if (MainModel::totalCoin < m_heartPrice) return;
  MainController::UpdateCoin(-m_heartPrice);
  MainController::UpdateHeart(1);
  TrackingManager::SpecialShopBuyLive();
}
