/*
 * Makes a component of MonsterWave for enemies based on ObjectBase.
 */
#pragma once
#include "enemies/monster_wave.h"
#include "enemies/object_base.h"

class ObjectTriggerMonster : public MonsterWave<ObjectBase> {};
