/*
 * The two tables choose the clips for each kind of death, and the explosion hangs on a clip's
 * name: an event from "dead" sets off the bomb and makes the mushroom leave. The other deaths play
 * "dead2" and pass the listener by.
 */
#include "enemies/monsters/object_monster_mushroom.h"

#include "enemies/enemy_moves.h"
#include "enemies/monsters/monster_bomb.h"

COMPONENT(ObjectMonsterMushroom, GroundWalker) { FIELDS(m_effectDead, m_bomb, m_audioExplode); }

namespace {
constexpr WalkerKind kMushroom{.stomped = {.clip = "dead", .clipBefore = "hit", .keysFirst = true},
                               .killed = {.clip = "dead2", .keysFirst = true},
                               .knocked = false,
                               .probeMargin = 0.5f};
// A stomped gold one plays "dead2" as well, so it doesn't explode.
constexpr WalkerKind kGold{
    .stomped = {.clip = "dead2", .clipBefore = "hit", .keysFirst = true}, .killed = kMushroom.killed, .knocked = false};
}  // namespace

const WalkerKind& ObjectMonsterMushroom::Kind() const { return m_isGold ? kGold : kMushroom; }

void ObjectMonsterMushroom::Created() {
  GroundWalker::Created();
  m_baseScale = object->LocalScale();
  spine->clipEvent.Listen(this, [this](std::string_view clip, std::string_view) {
    // Only kMushroom.stomped names this clip. Renaming it there without changing this test would
    // lose the explosion.
    if (clip != "dead") return;
    Expolde();
    Leave();
  });
}

void ObjectMonsterMushroom::Turn(int direction) {
  GroundWalker::Turn(direction);
  Face(object, m_baseScale, direction);
}

void ObjectMonsterMushroom::Expolde() {
  SoundManager::PlaySound(object->id, m_audioExplode);
  if (m_bomb) m_bomb->Explode();
}
