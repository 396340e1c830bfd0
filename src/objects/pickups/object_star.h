/*
 * Binds the star template to the classic hero, whose type decides who can take it.
 */
#pragma once
#include "objects/pickups/star_of.h"
#include "play/hero/hero_trait.h"

class ObjectStar : public StarOf<ClassicHero> {};
