/*
 * Fills a row for each boost on offer and closes once the offers are taken or the player declines.
 * Offers come from the bosses already present and from an event. A purchase or a watched video
 * calls UseBoostItem, and OnUseItem, listening for used items, then hides the row's buttons and
 * counts down. The flag m_closed is shared by the ways out, so that BoostItem is called at most
 * once.
 */
#include "play/panels/panel_boost_items.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/popups/popup_type.h"
#include "enemies/object_boss.h"
#include "services/ads/ads_manager.h"

COMPONENT(PanelBoostItems, Component) {
  FIELDS(m_itemDamage, m_itemHealth);
  METHODS(BuyItemDamageOnclick, GetItemDamageOnclick, BuyItemHealthOnclick, GetItemHealthOnclick, CloseOnclick);
}

void PanelBoostItems::Created() {
  GameController::activeBoostItemEvent.Listen(this, &PanelBoostItems::OnActiveItem);
  GameController::useBoostItemEvent.Listen(this, &PanelBoostItems::OnUseItem);
  GameController::quitEvent.Listen(this, &PanelBoostItems::MakeWay);
  for (auto* boss : FindAll<ObjectBoss>())  // it made its offers before it appeared
    for (auto& offer : boss->Offers()) OnActiveItem(offer);
}

void PanelBoostItems::OnActiveItem(std::shared_ptr<SharedRecord> item) {
  if (auto damage = std::dynamic_pointer_cast<BoostDamageItem>(item)) {
    // Stored before Offer is called, because ShowAffordable reads the price from the member.
    m_damage = damage;
    Offer(m_itemDamage, *damage, "DAMAGE");
  } else if (auto health = std::dynamic_pointer_cast<BoostHealthItem>(item)) {
    m_health = health;
    Offer(m_itemHealth, *health, "HEALTH");
  }
}

void PanelBoostItems::Offer(Object* row, const BoostItemData& item, const char* suffix) {
  row->SetActive(item.active);
  row->Find("title")->Get<TextView>()->text = fmt::format("X{} {}", item.ratio, suffix);
  row->Find("button-buy/text")->Get<TextView>()->text = GameUtils::CoinToString(item.price);
  ShowAffordable();
  // Counted from the rows instead of added up, so an offer that arrives twice still counts once.
  m_count = m_itemDamage->Active() + m_itemHealth->Active();
}

void PanelBoostItems::ShowAffordable() {
  auto show = [](Object* row, const BoostItemData* item) {
    // A row without an offer yet has no price to compare.
    if (!item) return;
    auto* buy = row->Find("button-buy")->Get<Button>();
    buy->interactable = MainModel::totalCoin >= item->price;
    buy->Get<ImageView>()->grey = !buy->interactable;
  };
  show(m_itemDamage, m_damage.get());
  show(m_itemHealth, m_health.get());
}

void PanelBoostItems::Buy(std::shared_ptr<BoostItemData> item) {
  PlayClick(*this);
  // The coins may have changed since the button was last refreshed. A total equal to the price is
  // enough.
  if (MainModel::totalCoin < item->price) return;
  MainController::UpdateCoin(-item->price);
  GameController::UseBoostItem(item);
  // One purchase can put the other out of reach: with 500 coins and two items at 300, the first
  // leaves 200 and the second turns grey.
  ShowAffordable();
}

void PanelBoostItems::WatchVideoFor(std::shared_ptr<BoostItemData> item) {
  PlayClick(*this);
  // The callback holds the item and not the panel, so the reward doesn't depend on the panel still
  // being there.
  AdsManager::api->ShowVideoReward([item] { GameController::UseBoostItem(item); });
}

void PanelBoostItems::OnUseItem(std::shared_ptr<SharedRecord> item) {
  --m_count;
  // Compares pointers, not contents: the used item must be the very record that was offered.
  Object* row = item == m_damage ? m_itemDamage.Get() : item == m_health ? m_itemHealth.Get() : nullptr;
  if (!row) return;
  // Both buttons go, so an item bought for coins can't be had again for a video.
  for (const char* button : {"button-buy", "button-get"}) row->Find(button)->SetActive(false);
  if (m_count <= 0) m_closing.Run(this, ICloseSoon());
}

Task PanelBoostItems::ICloseSoon() {
  co_await Seconds(0.5f);
  Close();
}

void PanelBoostItems::CloseOnclick() {
  PlayClick(*this);
  // Ends the half-second wait that the last taken offer may have started.
  m_closing.Stop();
  Close();
}

// The level begins anew, or is left: there is no fight to begin.
void PanelBoostItems::MakeWay() {
  // Set here so that a closing still under way returns from Close before it reaches BoostItem.
  m_closed = true;
  MainController::ClosePopup(PopupType::BoostItems);
}

void PanelBoostItems::Close() {
  if (std::exchange(m_closed, true)) return;  // the popup takes a moment to go
  GameController::BoostItem();
  MainController::ClosePopup(PopupType::BoostItems);
}
