#pragma once
#include <string>

#include "core/popups/popup_base.h"
#include "engine/engine.h"
#include "meta/store/skill_aura.h"
#include "meta/store/skin_tab.h"

// The skin store: three pages of skins, a ball that models the one in focus, and what can be done with it.
class PopupSkin : public PopupBase {
 public:
  Ref<Toggle> m_togglePremium;
  Ref<TabStorePremiumSkins> m_tabPremiumSkins;
  Ref<TabStoreCoinSkins> m_tabCoinSkins;
  Ref<TabStoreRescueSkins> m_tabRescueSkin;
  Ref<TextView> m_textPremiumSkins, m_textCoinSkins, m_textRescueSkins;
  Color m_activeColor, m_deactiveColor;  // of these captions

  Ref<FigureView> m_ball;
  Ref<Object> m_randomLabel, m_buttonBuy, m_buttonTry, m_buttonSelect, m_buttonGet;
  Ref<Object> m_textGetFrom, m_textEquipped, m_buttonUnique, m_buttonTreasure;
  Ref<Object> m_buttonBuyAllCoinSkins;
  Ref<TextView> m_buyAllCoinSkinsLabel;

  // The draw of a random coin skin runs along the cells.
  Ref<ImageView> m_strokeImage;             // marks the cell where it is
  Ref<Object> m_effFirework, m_blockInput;  // the firework may be missing
  Sound m_audioGetCoinSkin, m_audioPop;

  void TabPremiumSkinOnclick(Ref<Component> toggle);
  void TabCoinSkinOnclick(Ref<Component> toggle);
  void TabRescueSkinOnclick(Ref<Component> toggle);
  void BuyCoinSkinOnclick();
  void TrySkinOnclick();
  void GetSkinOnclick();
  void SelectSkinOnclick();
  void GetAllCoinSkinsOnClick();
  void UniqueOnClick();
  void IconTreasureOnClick();

  bool Scrolling() const { return m_scrolling; }
  static std::string GetRandomCoinSkin();  // not owned yet; "" when none is left

  void Started() override;

 private:
  struct Offers {
    bool buy = false, tryOn = false, get = false, select = false, equipped = false;
    bool fromUnique = false, fromTreasure = false;  // where else it is earned
  };

  PopupType Type() const override { return PopupType::Skin; }
  Task DelayStart();
  void ShowTab(Component* toggle, SkinTab* tab);
  Offers OffersFor(const std::string& skin) const;  // on the shown page
  void OnSeclect(const std::string& skin);
  void ShowPrice(const std::string& skin);
  void ShowGetAll();
  void BuySkinAtItsPrice();
  Task DelayStroke(std::string skin);
  void ActiveStroke(Object* targetItem);
  void StopStroke();
  void SendTo(PopupType store);

  std::string m_skinSelected;
  SkillAura m_aura;  // what the skin in focus can do
  bool m_scrolling = false;
  TaskSlot m_randomSkinRoutine;
};
