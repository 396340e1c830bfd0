#pragma once
// The small panels around the leaderboards: the player's name, the home screen's boards, and a score set by hand.
#include "core/popups/popup_base.h"

class PopupInfoUser : public PopupBase {  // a new name, once a day
 public:
  Ref<TextInput> m_inputName;
  Ref<TextView> m_textOutput;  // what is wrong with the name
  Ref<Button> m_buttonSubmmit;

  void Created() override;
  void Enabled() override { Refresh(); }
  void UpdateUserOnclick();

  static bool HasUpdateInfoUser();  // a new name is allowed today

 private:
  PopupType Type() const override { return PopupType::InfoUser; }
  void OnUpdated();
  void Refresh();

  std::string m_realName;
};

class PopupLeaderBoard : public PopupBase {
 public:
  Ref<Object> m_tabLevel, m_tabCoin, m_loading;
  Ref<Toggle> m_toggleLevel, m_toggleCoin;
  Ref<TextView> m_myRank, m_myValue;

  void Enabled() override;
  void InitMe(int rank, int value);
  void LevelOnclick(Ref<Component> toggle) { ShowTab(toggle, m_tabLevel); }
  void CoinOnclick(Ref<Component> toggle) { ShowTab(toggle, m_tabCoin); }
  void CloseOnclick() { Close(); }  // without a sound

 private:
  PopupType Type() const override { return PopupType::LeaderBoard; }
  void ShowTab(Component* toggle, Object* shown);
};

class PopupCheatLeaderBoard : public Component {  // adds to the running level's score, and ends the level
 public:
  Ref<TextInput> m_inputCoin, m_inputMonster, m_inputStars;
  Ref<Object> m_ingameConsole;

  void OkOnclick();
  void CloseOnlick();
  void IngameConsoleOnClick();
};
