/*
 * Gives shared level objects a separate class for the two-hero mode. The classes are empty, so
 * their behaviour comes wholly from the bases and changes there reach them too.
 */
#pragma once
#include "enemies/monsters/monster_bomb.h"
#include "objects/flow/doors/object_home.h"
#include "objects/flow/scenes/view_zones.h"
#include "objects/hazards/object_springs.h"
#include "objects/movers/object_cloud.h"

// Level objects that serve two heroes as they serve one.
class ObjectHomeChildRedBlue : public ObjectHomeChild {};
class ObjectHiddenTileRedBlue : public ObjectTileHidden {};
class ObjectCloudRedBlue : public ObjectCloud {};
class ObjectCloudTopRedBlue : public ObjectCloudTop {};
class ObjectSpringsRedBlue : public ObjectSprings {};
class MonsterBombRedBlue : public MonsterBomb {};
