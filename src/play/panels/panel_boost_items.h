#pragma once
#include "core/running_level.h"
#include "engine/engine.h"

// Sells what the boss offers before its fight, for coins or a video. The fight begins when it closes.
class PanelBoostItems : public Component {
 public:
  Ref<Object> m_itemDamage, m_itemHealth;  // a row for each, hidden until offered

  void Created() override;

  // --- Buttons ---
  void BuyItemDamageOnclick() { Buy(m_damage); }
  void GetItemDamageOnclick() { WatchVideoFor(m_damage); }
  void BuyItemHealthOnclick() { Buy(m_health); }
  void GetItemHealthOnclick() { WatchVideoFor(m_health); }
  void CloseOnclick();

 private:
  void OnActiveItem(std::shared_ptr<SharedRecord> item);
  void OnUseItem(std::shared_ptr<SharedRecord> item);
  void Offer(Object* row, const BoostItemData& item, const char* suffix);
  void ShowAffordable();
  void Buy(std::shared_ptr<BoostItemData> item);
  void WatchVideoFor(std::shared_ptr<BoostItemData> item);
  Task ICloseSoon();
  void Close();
  void MakeWay();

  std::shared_ptr<BoostDamageItem> m_damage;
  std::shared_ptr<BoostHealthItem> m_health;
  int m_count = 0;  // offered and not yet taken
  bool m_closed = false;
  TaskSlot m_closing;
};
