/*
 * Builds the pages of the skin store and keeps one cell of each in focus. Init stores the callback
 * and then either makes the cells or refreshes them; the subclasses only decide which skins go
 * into which container. Every change of focus runs through ItemOnclick, which moves m_selected and
 * reports the skin to the store. The callback must be set before any cell is made, since making
 * the worn skin's cell already focuses it.
 */
#include "meta/store/skin_tab.h"

#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "services/ads/ads_manager.h"

COMPONENT(SkinTab, Component) {
  FIELDS(m_item);
  METHODS(OnclickAds);
}
COMPONENT(SkinGridTab, SkinTab) { FIELDS(m_content); }
COMPONENT(TabStoreCoinSkins, SkinGridTab) {}
COMPONENT(TabStoreRescueSkins, SkinGridTab) {}
COMPONENT(TabStorePremiumSkins, SkinTab) { FIELDS(m_uniqueContainer, m_specialContainer, m_premiumContainer); }

namespace {

template <class Row>
std::vector<std::string> SkinsOf(const std::vector<Row>& rows) {
  std::vector<std::string> skins;
  for (const Row& row : rows) skins.push_back(row.skin);
  return skins;
}

}  // namespace

void SkinTab::Enabled() { MainController::updateStoreSkinEvent.ListenWhileEnabled(this, &SkinTab::OnUpdate); }

void SkinTab::Init(Select onSelect) {
  m_onSelect = std::move(onSelect);
  // True only once all cells were made. Until then each Init starts over, and ICreate first
  // removes what an unfinished run left behind.
  if (m_started)
    Refresh();
  else
    m_creating.Run(this, ICreate());
}

Task SkinTab::ICreate() {
  Clear(m_items);
  m_selected = nullptr;
  co_await ICreateItems();
  m_started = true;
}

void SkinTab::Clear(std::vector<Ref<StoreSkinItem>>& items) {
  // The list is emptied before the cells go, so it never holds destroyed ones; cells that are
  // already gone are skipped.
  for (auto& item : std::exchange(items, {}))
    if (item) Destroy(item->object);
}

StoreSkinItem* SkinTab::AddItem(Object* container, const std::string& skin, std::vector<Ref<StoreSkinItem>>& items) {
  auto* item = Instantiate(m_item.Shared(), container)->Get<StoreSkinItem>();
  item->Init(skin);
  item->Get<Button>()->clickedEvent.Listen(this, [this, item] { ItemOnclick(item); });
  items.emplace_back(item);
  // The worn skin takes the focus as soon as its cell exists, even from a cell focused earlier.
  if (skin == MainModel::currentSkin()) ItemOnclick(item);
  return item;
}

void SkinTab::Refresh(const std::vector<Ref<StoreSkinItem>>& items) {
  for (auto& item : items) item->Refesh();
  auto worn = std::ranges::find_if(items, [](auto& item) { return item->skin == MainModel::currentSkin(); });
  // Falls back to the first cell when the worn skin isn't on this page; an empty page keeps its
  // focus as it was.
  if (!items.empty()) ItemOnclick(worn == items.end() ? items.front() : *worn);
}

void SkinTab::ItemOnclick(StoreSkinItem* item) {
  PlayClick(*this);
  if (m_selected) m_selected->Focus(false);
  m_selected = item;
  item->Focus(true);
  m_onSelect(item->skin);
}

void SkinTab::OnclickAds() {
  PlayClick(*this);
  AdsManager::api->ShowVideoReward([] { MainController::BonusCoin(500); });
}

void SkinTab::OnUpdate(std::string skin) {
  // Only news about the focused skin matters here; the other cells are brought up to date by
  // Refresh.
  if (!m_selected || m_selected->skin != skin) return;
  m_onSelect(skin);
  m_selected->Refesh();
}

// --- Skins for coins, and those that levels hold captive ---

Task SkinGridTab::ICreateItems() {
  for (const std::string& skin : Skins()) {
    auto* item = AddItem(m_content, skin, m_items);
    // Something is in focus from the first frame on. If the third skin is the worn one, the first
    // cell has the focus until AddItem makes the third.
    if (!m_selected) ItemOnclick(item);
    co_await NextFrame();
  }
}

std::vector<std::string> TabStoreCoinSkins::Skins() const { return SkinsOf(MainModel::storeConfig.coin_skins); }
std::vector<std::string> TabStoreRescueSkins::Skins() const { return SkinsOf(MainModel::storeConfig.rescue_skins); }

// --- Premium ---

Task TabStorePremiumSkins::ICreateItems() {
  const StoreConfig& store = MainModel::storeConfig;
  // ICreate clears only m_items, so a repeated run has to clear this list itself.
  Clear(m_uniqueItems);
  for (auto& row : store.unique_skins) AddItem(m_uniqueContainer, row.skin, m_uniqueItems);
  for (auto& row : store.event_skins)
    if (MainModel::IsSkinUnlock(row.skin)) AddItem(m_uniqueContainer, row.skin, m_uniqueItems);
  co_await NextFrame();
  for (auto& row : store.premium_skins) AddItem(m_premiumContainer, row.skin, m_items);
  for (auto& row : store.treasure_skins) AddItem(m_specialContainer, row.skin, m_items);
  co_await NextFrame();
  // The unique skins were added first, so the front cell is one of theirs; without them the list
  // may be empty, hence the check.
  if (!m_selected && !store.unique_skins.empty()) ItemOnclick(m_uniqueItems.front());
}
