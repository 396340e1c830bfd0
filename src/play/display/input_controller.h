#pragma once
#include "engine/engine.h"

class ObjectChooseable;
enum class PlayerType;

// The controls on the screen, with their keys. They speak through the static actions, which are raised in every frame
// while a direction or the jump is held.
class InputController : public Component {
 public:
  static inline Event<> leftAction, rightAction, jumpAction, fightAction, dashAction;
  static inline Event<> releaseMove;  // in every frame without a direction

  Ref<Object> m_buttonSwapSkin, m_buttonMakeChoice, m_buttonJump, m_buttonSwitch, m_buttonFight, m_buttonDash;
  Sound m_audioSwitchCharacter;

  // --- Zones ---
  void OnLeftPointerEnter() { m_leftEnter = true; }
  void OnLeftPointerExit() { m_leftEnter = false; }
  void OnRightPointerEnter() { m_rightEnter = true; }
  void OnRightPointerExit() { m_rightEnter = false; }
  void OnJumpPointerEnter() { m_jumpEnter = true; }
  void OnJumpPointerExit() { m_jumpEnter = false; }

  // --- Buttons ---
  void FightOnclick();
  void DashOnClick();
  void SwapSkinOnClick();
  void MakeChoiceOnClick();
  void SwitchCharacterOnClick();

  void Created() override;
  void Enabled() override;
  void Started() override;
  void Frame() override;
  void AppPaused(bool paused) override;

 private:
  void OnReadyPlay() { OnActive(true); }
  void OnActive(bool active);
  void Stop();
  void Resume();
  void OnActivateChoosing(bool toActive, ObjectChooseable* target);
  void OnOfferSwitch(PlayerType type, Object* hero);
  void ShowInControl(PlayerType type, Object* hero);
  void OnOfferDash() { m_buttonDash->SetActive(true); }
  void OnActivateSwapRedBlue(bool toActive);
  void OnSkinBought(const std::string& skin, Vec3 itemPos);

  void Wait();
  void ReadArrows();
  void TakeHeldArrows();
  void RaiseMove(bool touched);
  void RaiseJump(bool touched);
  void ReleaseZones() { m_leftEnter = m_rightEnter = m_jumpEnter = false; }
  void OfferSwapSkin();
  void BurstSkin(const std::string& skin);
  void ShowJump(bool jump);
  void TakeEnter();

  Ref<FigureView> m_swapGraphic;
  std::string m_ballSkin, m_skinInButton;  // the one worn, and the one that a tap puts on
  bool m_stop = true;
  bool m_waits = false;  // behind a popup
  bool m_leftEnter = false, m_rightEnter = false, m_jumpEnter = false;
  Ref<Object> m_playerRed, m_playerBlue;  // that can be switched between
};
