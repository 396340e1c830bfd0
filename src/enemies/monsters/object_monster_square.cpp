/*
 * Adds a captive to the walker: it is sent "Rescue" when the block has left, and handed on when
 * the block turns to gold.
 */
#include "enemies/monsters/object_monster_square.h"

COMPONENT(ObjectMonsterSquare, GroundWalker) { FIELDS(m_ballToSave); }

namespace {
constexpr WalkerKind kSquare{.stomped = {.keysFirst = true, .drops = true},
                             .killed = {.keysFirst = true, .drops = true},
                             .goldIdles = true,
                             .goldFeelsWalls = true};
}

const WalkerKind& ObjectMonsterSquare::Kind() const { return kSquare; }

void ObjectMonsterSquare::Left() {
  if (m_ballToSave) Send(m_ballToSave, "Rescue");
}

void ObjectMonsterSquare::TurnedInto(Monster* gold) {
  // A captive inside this object moves into the gold one. One that stands elsewhere stays there
  // and is passed on by reference alone.
  if (m_ballToSave && m_ballToSave->IsUnder(object)) m_ballToSave->SetParent(gold->object);
  if (auto* square = As<ObjectMonsterSquare>(gold)) square->m_ballToSave = m_ballToSave;
}
