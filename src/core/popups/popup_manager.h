#pragma once
// Shows one popup at a time behind a mask; later requests wait in a queue. Popups stay above both scenes.
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "core/popups/popup_type.h"
#include "core/types.h"
#include "engine/engine.h"

class PopupManager : public Component {
 public:
  static inline Ref<PopupManager> Instance;

  Ref<ImageView> m_mask;
  Ref<Object> m_cheat, m_cheatLeaderBoard;  // debug panels, opened by taps on hidden areas
  std::vector<Ref<Object>> m_cheatButtons;  // of the home screen
  Ref<Object> m_cheatLeaderBoardButton;     // of a running level

  bool IsEmpty() const { return m_queue.empty() && m_prev.empty() && m_popups.empty(); }  // none is on its way either

  bool ShowsAny() const;  // one that closes has gone already

  static std::string Address(PopupType type);  // of its template: "SpecialShop" → "popup-special-shop"

  void Created() override;
  void OnOpenPopup(PopupType type, bool playAnim);
  void OnClosePopup(PopupType type);
  void OnWorldChange(bool init);
  void OnClearAllPrevPopup();
  void OnLevelLeft();
  void OnOpenScene(SceneType type);

  void CheatLeftOnclick() { Tap(0); }
  void CheatCenterOnclick() { Tap(1); }
  void CheatRightOnclick() { Tap(2); }
  void CheatLeaderBoardCenterOnClick();

 private:
  bool OnScreen(PopupType type) const;
  void OpenPopup(PopupType type, bool playAnim);
  Task IOpen(PopupType type, bool playAnim);
  void Closed(PopupType type, Ref<Object> popup);
  void GoOn();
  void Clear();
  void Tap(int place);

  bool m_levelLeft = false;  // until the next scene opens
  std::deque<PopupType> m_queue;
  std::vector<PopupType> m_prev;  // open or opening
  std::map<PopupType, Ref<Object>> m_popups;
  std::map<PopupType, TemplateAsset> m_templates;  // fetched once
  int m_cheatCounter = -1, m_cheatLeaderBoardCounter = -1;
  TaskSlot m_cheatTimer, m_cheatLeaderBoardTimer;
};
