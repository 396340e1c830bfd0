#pragma once
#include "core/popups/popup_base.h"

class MultiplierBar;
class StarLadder;
struct LevelResult;

// What a won level has brought: its stars, which fly to the next skin, and its coins, which a video multiplies.
class PopupCompleteLevel : public PopupBase {
 public:
  float m_preStartDelay = 0.5f, m_popInWaitDuration = 0.2f, m_popInDuration = 0.5f;
  ::Ease m_popInEase = Ease::OutBack;
  std::vector<Ref<Object>> m_popInElements;  // one after another
  Ref<TextView> m_levelLabel;
  Ref<FigureView> m_titleSpine;
  std::string m_appearAnim, m_idleAnim;
  std::vector<std::string> m_starMixAnimations;  // one more for each star
  Ref<StarLadder> m_skinUnlock;
  Ref<TextView> m_collectedGoldLabel, m_claimButtonLabel, m_adClaimButtonLabel;
  Ref<MultiplierBar> m_rewardMultiplier;
  std::vector<Ref<Button>> m_buttonList;  // locked until all is shown

  void Started() override;
  void OnClaim(bool isAdClaim);

 private:
  PopupType Type() const override { return PopupType::CompleteLevel; }
  Task StartSequence();
  void PlayTitle();
  int Bonus() const;  // what the video adds to the coins
  void Finish();

  std::shared_ptr<const LevelResult> m_result;
  bool m_rewardMultiplierActivated = false;  // a claim has begun
};
