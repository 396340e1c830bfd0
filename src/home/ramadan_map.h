/*
 * Ties the general mode map to the Ramadan play mode.
 */
#pragma once
#include "home/mode_map.h"

class RamadanLevelUI : public ModeLevelUI {};

class RamadanViewManager : public ModeMap {
  PlayMode Mode() const override { return PlayMode::Ramadan; }
};
