#pragma once
// Sells for what the running event lets the player collect in levels.
#include "core/sound_manager.h"
#include "meta/store/item_store.h"

class PopupEventStore : public ItemStore {
 public:
  Ref<TextView> m_currencyText;
  void Created() override;

 private:
  PopupType Type() const override { return PopupType::EventStore; }
};

class EventStoreItemUI : public StoreItemUI {
 public:
  enum class ItemType { GoldPotion, Heart, Skin };

  ItemType m_type = ItemType::GoldPotion;
  int m_price = 0, m_value = 1;  // the amount, or the skin
  Ref<TextView> m_priceText;
  Sound m_audioGetFail;

  void Started() override;
  void GetOnClick();

 private:
  void Give() const;
  bool SoldOut() const;
};
