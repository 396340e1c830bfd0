/*
 * Registers the Ramadan mode's two components, without fields of their own.
 */
#include "home/ramadan_map.h"

COMPONENT(RamadanLevelUI, ModeLevelUI) {}
COMPONENT(RamadanViewManager, ModeMap) {}
