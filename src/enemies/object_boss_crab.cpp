#include "enemies/object_boss_crab.h"

#include "objects/flow/object_press_group.h"

COMPONENT(ObjectBossCrab, CrabBoss) {}

void ObjectBossCrab::Recovered() { ObjectPressGroup::updateEvt(); }  // the next button shows
