#pragma once
#include "core/popups/popup_base.h"

class PopupTreasureItem;
class TreasureSkinProgress;

// The treasure room: each key opens one of its chests, and one of them may hold a skin that the player doesn't have.
// Out of keys, two videos give more. What a chest holds is paid with its key, and only then shown.
class PopupTreasure : public PopupBase {
 public:
  Ref<Object> m_bestPrize;  // the skin among the gifts, on show
  Ref<FigureView> m_skinSpine;
  Ref<Object> m_effectHitSkin;
  Ref<TreasureSkinProgress> m_specialProcess;
  Ref<Object> m_completedPositionTrail;
  std::vector<Ref<PopupTreasureItem>> m_objectItems;
  std::vector<Image> m_spriteGifts;            // one heart, more hearts, coins, a potion, a magnet
  std::vector<Ref<Object>> m_imageKeys;        // those held
  Ref<Object> m_buttonBack, m_buttonGet;       // more keys for a video …
  std::vector<Ref<Object>> m_keyButtonImages;  // … that many
  TemplateAsset m_keyClone;                    // flies to its chest
  Sound m_audioNotEnoughKey;

  void Created() override;
  void GetKeyOnclick();

 protected:
  PopupType Type() const override { return PopupType::Treasure; }

 private:
  enum class Gift { BestPrize = 1, Hearts, Coins, GoldPotion, Magnet };
  struct Content {
    Image icon;
    std::string caption;
    bool isBest = false;
  };

  void FillChests();
  Task ResetUI();
  void OnUpdateKey();
  void UpdateButtonGet();
  Task IShowButtonBack();
  int KeysForVideo() const { return m_addKeyState == 0 ? 3 : 4; }
  bool CanGetAds() const { return !m_gifts.empty() && m_addKeyState < 2; }

  void ItemOnclick(PopupTreasureItem* item);
  void RefuseWithoutKey();
  Gift TakeGift();
  Content Pay(Gift gift);
  void SendKey(PopupTreasureItem* item, const Content& content);
  void OpenChest(PopupTreasureItem* item, const Content& content);
  Task IHitSkin();
  Task IShowProgress(Ref<PopupTreasureItem> item);

  std::string m_skin;         // the best prize, "" without one
  std::vector<Gift> m_gifts;  // left in the chests, the best prize first
  int m_chestOpenedInOnce = 0;
  int m_addKeyState = 0;  // videos watched for keys
  bool m_canClick = false;
  Tween m_shake;
  TaskSlot m_showClose;
};
