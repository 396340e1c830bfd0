#pragma once
// What happens as the home screen opens: the last level's mode gets its map back, or its result is celebrated, after
// the popups that it has earned.
#include "engine/engine.h"

class LevelResultView;
struct LevelResult;
enum class PopupType;

class HomeEntry : public Component {
 public:
  static inline bool m_showDaily = false;  // the daily reward has opened by itself in this run of the game

  void Created() override;
  void Started() override;

 private:
  Task SceneIn();
  bool BackToMode();
  void ShowReplayInLevelList();
  void OpenResultPopups(const LevelResult& result);
  void OfferTreasure();
  void OfferDailyReward();
  void OfferSkinPack();
  void Open(PopupType popup, bool animated);  // the result waits until it has closed
  Task IPresent();
  Task IFallBack();
  void ShowLevelComplete();
  Task IOpenStore(PopupType store, float delay);

  void OnFinishPopup();
  void ShowResult();
  void IntroduceNewMode();

  LevelResultView* m_results = nullptr;  // beside this
  bool m_playingEnterScene = true;
  bool m_hasPopup = false, m_showWorldTarget = false;
};
