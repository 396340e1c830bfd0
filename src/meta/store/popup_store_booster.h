#pragma once
// Boosters for videos: each offer once a day. The seller in a level opens this store too; there it begins anew each
// time and remembers nothing.
#include "core/level_types.h"
#include "core/sound_manager.h"
#include "meta/store/item_store.h"

class BoosterItemUI;
class VideoCounter;

class PopupStoreBooster : public ItemStore {
 public:
  std::vector<Ref<BoosterItemUI>> m_items;

  void Started() override;
  void BackOnClick();

 private:
  PopupType Type() const override { return PopupType::BoosterStore; }
};

class BoosterItemUI : public StoreItemUI {  // with a VideoCounter beside it
 public:
  BoosterType m_type = BoosterType::GoldPotion;
  int m_condition = 1, m_value = 1;  // videos, and boosters for them
  std::string m_adPlacement;
  Sound m_audioClaim;

  void Init(int index);  // its place in the store
  void GetOnClick();

 private:
  void Claim();
  Ref<VideoCounter> m_videos;
  HeldSound m_soundClaim;
};
