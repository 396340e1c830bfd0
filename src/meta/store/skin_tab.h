#pragma once
#include <functional>
#include <string>
#include <vector>

#include "meta/store/store_skin_item.h"

// A page of the skin store. One of its skins is in focus, and the store is told which.
class SkinTab : public Component {
 public:
  using Select = std::function<void(const std::string& skin)>;

  TemplateAsset m_item;

  void Init(Select onSelect);  // at each showing: makes the cells, later only brings them up to date
  virtual void Refresh() { Refresh(m_items); }
  void ItemOnclick(StoreSkinItem* item);
  void OnclickAds();                          // coins for a video
  bool Started() const { return m_started; }  // the cells are all there
  const std::vector<Ref<StoreSkinItem>>& Items() const { return m_items; }

  void Enabled() override;

 protected:
  virtual Task ICreateItems() = 0;
  static void Clear(std::vector<Ref<StoreSkinItem>>& items);
  StoreSkinItem* AddItem(Object* container, const std::string& skin, std::vector<Ref<StoreSkinItem>>& items);
  void Refresh(const std::vector<Ref<StoreSkinItem>>& items);  // and the worn one is in focus, or the first

  std::vector<Ref<StoreSkinItem>> m_items;
  Ref<StoreSkinItem> m_selected;

 private:
  void OnUpdate(std::string skin);
  Task ICreate();

  Select m_onSelect;
  TaskSlot m_creating;
  bool m_started = false;
};

// One grid, filled a cell a frame.
class SkinGridTab : public SkinTab {
 public:
  Ref<Object> m_content;

 protected:
  virtual std::vector<std::string> Skins() const = 0;
  Task ICreateItems() override;
};

class TabStoreCoinSkins : public SkinGridTab {
  std::vector<std::string> Skins() const override;
};

class TabStoreRescueSkins : public SkinGridTab {
  std::vector<std::string> Skins() const override;
};

// What can't be bought: unique skins with the event's ones that the player has, those of the treasure room, and those
// that rewards give.
class TabStorePremiumSkins : public SkinTab {
 public:
  Ref<Object> m_uniqueContainer, m_specialContainer, m_premiumContainer;

 private:
  Task ICreateItems() override;

  std::vector<Ref<StoreSkinItem>> m_uniqueItems;  // with the event's; these keep out of later focusing
};
