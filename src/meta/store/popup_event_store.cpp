/*
 * Sells boosters, hearts and skins for event currency. Each cell fills in its own price and goods
 * when it starts; a click checks the balance, takes the price, gives the goods and sends icons to
 * the popup around it.
 */
#include "meta/store/popup_event_store.h"

#include "core/config/config_loader.h"
#include "core/level_types.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/save/player_pref_controller.h"

COMPONENT(PopupEventStore, ItemStore) { FIELDS(m_currencyText); }
COMPONENT(EventStoreItemUI, StoreItemUI) {
  FIELDS(m_type, m_price, m_value, m_priceText, m_audioGetFail);
  METHODS(GetOnClick);
}

void PopupEventStore::Created() {
  ItemStore::Created();
  auto show = [this](int) { m_currencyText->text = std::to_string(MainModel::eventCurrency); };
  // The text is read from MainModel and the argument is ignored, so any number would do for this
  // first call.
  show(0);
  MainController::updateEventCurrencyEvent.Listen(this, show);
}

void EventStoreItemUI::Started() {
  m_priceText->text = std::to_string(m_price);
  if (m_type == ItemType::Skin) {
    const GameConfigObject& config = ConfigLoader::instance->config;
    m_iconImage->Get<ImageView>()->image = config.GetPlayerAvatar(std::to_string(m_value), PlayMode::Normal, false);
  }
  m_valueText->text = m_type == ItemType::Skin ? "" : fmt::format("x{}", m_value);
  ShowSoldOut(SoldOut());
}

// A skin can be owned once, while potions and hearts stay on sale.
bool EventStoreItemUI::SoldOut() const {
  return m_type == ItemType::Skin && MainModel::IsSkinUnlock(std::to_string(m_value));
}

void EventStoreItemUI::GetOnClick() {
  if (SoldOut()) return;
  if (MainModel::eventCurrency < m_price) {
    SoundManager::PlaySound(object->id, m_audioGetFail);
    return;
  }
  MainController::UpdateEventCurrency(-m_price);
  Give();
  // Asked again after Give, since giving a skin is what sells it out.
  ShowSoldOut(SoldOut());
  // For a skin, m_value is its number: skin 12 would send 12 icons. Even with a count of 0, the
  // call reveals the player's hearts.
  FlyIcons(m_type == ItemType::Skin ? 0 : m_value);
}

void EventStoreItemUI::Give() const {
  switch (m_type) {
    case ItemType::GoldPotion:
      PlayerPrefController::AddBooster(BoosterType::GoldPotion, m_value);
      return Store::Flush();
    case ItemType::Heart:
      return MainController::UpdateHeart(m_value);
    case ItemType::Skin:
      return MainController::BuyCoinSkin(0, std::to_string(m_value));
  }
}
