#include "enemies/object_boss.h"

COMPONENT(ObjectBoss, ObjectBase) {}
