#pragma once
// Popups that offer the skin which the player has just met in a level.
#include "core/popups/popup_base.h"
#include "meta/store/skill_aura.h"

class SkinOffer : public PopupBase {
 public:
  Ref<FigureView> m_ballSpine;
  Ref<Object> m_fireworkVfx;  // hidden until the skin is taken
  Sound m_audioClaimSkin;

 protected:
  void Present(const std::string& skin);
  void Celebrate();
  static void Give(const std::string& skin);  // and put it on

  std::string m_skin;

 private:
  SkillAura m_aura;
};

// The skin found inside a level is free.
class PopupFreeSkinIngame : public SkinOffer {
 public:
  void Started() override;
  void GetOnClick();

 private:
  PopupType Type() const override { return PopupType::FreeSkinIngame; }
  Task DelayClosePopup();
  bool m_ready = false;
};

class VideoCounter;

// The skin that was worn on trial can be kept for some videos, counted by the VideoCounter beside it.
class PopupKeepSkin : public SkinOffer {
 public:
  Ref<Object> m_buttonKeep, m_buttonLose;  // the second one comes after a while

  void Started() override;
  void KeepOnClick();

 private:
  PopupType Type() const override { return PopupType::KeepSkin; }
  Task OfferToLeave();
  void OnFilled();
  Task DelayClosePopup();

  Ref<VideoCounter> m_videos;
  TaskSlot m_leaving;
};
