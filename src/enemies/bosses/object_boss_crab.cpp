/*
 * Passes the crab's recovery from a hit on to the buttons' update event.
 */
#include "enemies/bosses/object_boss_crab.h"

#include "objects/flow/switches/object_press_group.h"

COMPONENT(ObjectBossCrab, CrabBoss) {}

void ObjectBossCrab::Recovered() { ObjectPressGroup::updateEvt(); }  // the next button shows
