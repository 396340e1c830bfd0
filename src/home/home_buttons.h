#pragma once
// The buttons of the home screen that lead to stores, rewards and modes: which are unlocked, and what they open.
#include "core/types.h"
#include "engine/engine.h"

enum class PopupType;

class HomeButtons : public Component {
 public:
  Ref<Object> m_buttonLuckySpin, m_buttonSkin, m_buttonUniqueStore, m_buttonModeSelection;  // shown once unlocked
  Ref<Object> m_buttonSurvival, m_handSurvival;                                             // the badge on it
  Ref<Object> m_notiLuckySpin, m_notiSkin, m_notiRamadan;

  void Created() override;
  void Started() override;
  void OnUpdateNotiReward();

  void PlayOnclick();
  void SelectLevelOnclick();
  void SurvivalOnClick(bool trackImpression);
  void RamadanOnClick(bool hasTracking);
  void OnClickDailyChallenge();
  void EventRamadanOnClick();
  void ChestOnclick();
  void SkinOnclick();
  void DailyRewardOnclick();
  void LuckySpinOnclick();
  void BoosterStoreOnClick();
  void UniqueStoreOnClick();
  void EventStoreOnClick();
  void PreTreasureOnClick();
  void SkinPackButtonOnClick();
  void ModeSelectionOnClick();
  void RankOnclick();
  void UpdateInfoUserOnclick();
  void HeartAdsOnclick();

 private:
  void Open(PopupType popup, const char* impression = nullptr);
};
