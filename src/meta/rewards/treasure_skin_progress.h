#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// The chests that the player opens in the treasure room, counted over all visits: so many give the next special skin.
// What is shown follows what is counted and given.
class TreasureSkinProgress : public Component {
 public:
  int m_specialSkinCondition = 20;  // chests for a skin
  Ref<FigureView> m_specialSkinSpine;
  Ref<ImageView> m_specialSkinProcess;
  Ref<Object> m_lightSpecial;
  Ref<Object> m_popup;  // the claim panel's parent
  TemplateAsset m_claimSkinPopup;
  Sound m_audioClaimSpecialSkin;

  void Created() override;
  void CountChest();
  void ShowCount();

 private:
  bool AllGiven() const;
  void UpdateSpecialSkin();
  float Share() const { return static_cast<float>(m_chestOpened) / m_specialSkinCondition; }
  Task IClaimSpecialSkin();
  void OnClaimed();

  int m_chestOpened = 0;         // towards the next skin
  int m_specialSkinClaimed = 0;  // skins given
  bool m_skinGiven = false;      // and not shown yet
  bool m_claimingSkin = false;
  Tween m_tweener;
  HeldSound m_soundClaimSpecialSkin;
};
