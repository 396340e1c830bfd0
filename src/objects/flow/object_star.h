/*
 * Binds StarOf to the classic hero and adds nothing itself.
 */
#pragma once
#include "objects/flow/star_of.h"
#include "play/hero/hero_trait.h"

class ObjectStar : public StarOf<ClassicHero> {};
