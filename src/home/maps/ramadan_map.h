#pragma once
#include "home/maps/mode_map.h"

// Some islands of this map hold a caged ball. Who has rescued it sees it laugh, without its cage.
class RamadanLevelUI : public ModeLevelUI {
 public:
  Ref<Object> m_cage;
  Ref<FigureView> m_ballSpine, m_cageSpine;

  void Init(const LevelConfig& level, int index, int saved, bool hasLevelResult) override;
};

class RamadanViewManager : public ModeMap {
 public:
  Ref<Object> m_countdownObj;
  Ref<TextView> m_timerText;

  void Created() override;

 private:
  PlayMode Mode() const override { return PlayMode::Ramadan; }
};
