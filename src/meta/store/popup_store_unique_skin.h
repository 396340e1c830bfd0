#pragma once
// The store of skins with a skill. Each is earned by videos, or by tokens that stand in for them.
#include "core/popups/popup_base.h"
#include "meta/rewards/video_counter.h"
#include "meta/store/item_store.h"
#include "meta/store/skill_aura.h"

class PopupStoreUniqueSkin : public PopupBase {
 public:
  Ref<Object> m_itemContainer;
  TemplateAsset m_item, m_specialItem;

  void Started() override;

 private:
  PopupType Type() const override { return PopupType::UniqueSkinStore; }
};

// A skin in it, with a VideoCounter beside it. Once earned, the skin can be put on here.
class StoreUniqueSkinItemUI : public VeiledCell {
 public:
  Ref<FigureView> m_ball;
  Ref<Object> m_itemFrame;  // tells the skill
  Ref<Object> m_getButton, m_buttonSelect;
  Ref<Object> m_iconAds, m_iconAdsToken;  // what the next step costs
  Sound m_audioClaim;

  void Init(const UniqueSkin& skin);
  void GetOnClick();
  void SelectOnClick();

 private:
  void AddSkillDisplay(const UniqueSkin& skin);
  void ShowPrice();
  void ShowButtons();
  void ClaimEffect();

  std::string m_skinID;
  bool m_soldOut = false;
  Ref<VideoCounter> m_videos;
  SkillAura m_aura;
  HeldSound m_soundClaim;
};

// The tokens the player has. One that is spent flies to the middle and breaks.
class AdsTokenEffect : public Component {
 public:
  Ref<Object> m_startPos;  // hidden without tokens
  Ref<TextView> m_amountText;
  Ref<FigureView> m_effItem;  // copied for each
  float m_duration = 2;
  Sound m_audioCrack;

  void Created() override;

 private:
  void OnUse();
  void ShowAmount();
};
