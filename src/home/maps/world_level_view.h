#pragma once
#include "engine/engine.h"
#include "home/maps/level_pages.h"

struct LevelResult;
class CoinShower;
class LevelSelectionPage;

// The list of all levels: the player leafs through the worlds' islands and taps one to play it.
// After a repeated level it also shows how that went.
class WorldLevelView : public Component {
 public:
  Ref<Object> m_panel;  // all of it, hidden until opened
  Ref<ScrollView> m_scroll;
  TemplateAsset m_pageSample;
  Ref<TextView> m_textStar;
  Ref<ImageView> m_currentBg, m_lastBg;  // the last one fades away over the current one
  Ref<Object> m_buttonSurvival, m_buttonModeSelection;
  Ref<Object> m_winObject, m_failObject;
  Ref<CoinShower> m_coins;

  void Created() override;
  void OnShow(int worldIndex, int pageIndex);
  void OnShowLevelResult(std::shared_ptr<LevelResult> levelResult);

  // --- Buttons ---
  void CloseOnclick();
  void SurvivalOnClick();
  void ModeSelectionOnClick();

 private:
  void AddMissingPages();
  void OnActiveReady(bool ready);
  void OnChangePage(int pageIndex);
  void ShowBackground(int world);
  void Close();

  std::vector<LevelPage> m_levelPages;
  std::vector<Ref<LevelSelectionPage>> m_pages;  // one for each of them
  bool m_ready = false;                          // takes taps and drags
};
