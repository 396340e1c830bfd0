#pragma once
// All skins of the current bundle for a few videos. Its time runs out; the videos watched stay counted.
#include "core/popups/popup_base.h"

class PopupSkinPack : public PopupBase {
 public:
  int m_spineGroupCountPerRow = 5;
  Figure m_spineAsset;  // only skins it has are shown
  TemplateAsset m_row;
  Ref<Object> m_rowContainer;
  Ref<TextView> m_watchAdButtonLabel, m_timerLabel;

  void Created() override;
  void Started() override { Run(ITimerUpdate()); }
  void WatchAdOnClick();

 private:
  PopupType Type() const override { return PopupType::SkinPack; }
  void InitSkins();
  void UpdateWatchAdButtonLabel();
  Task ITimerUpdate();
};

// A row of them in groups of three balls.
class PopupSkinPackRow : public Component {
 public:
  static constexpr int S_SPINE_GROUP_SPINE_COUNT = 3;
  TemplateAsset m_spineGroupPrefab;  // its first three children are figures

  void Init(std::span<const std::string> skinIds);
};
