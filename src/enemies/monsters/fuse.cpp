/*
 * Times a monster's explosion with one task on the monster and one held ticking sound. Light
 * starts both, and PutOut ends both before the blast.
 */
#include "enemies/monsters/fuse.h"

#include "enemies/monsters/monster_bomb.h"

void Fuse::Light(Monster* monster, const Kind& kind) {
  m_monster = monster;
  m_kind = kind;
  m_ticking = SoundManager::PlaySound(monster->object->id, kind.tick, true);
  if (kind.seconds > 0) m_routine.Run(monster, IBurn(), Until::Destroyed);
}

void Fuse::PutOut() {
  m_routine.Stop();
  m_ticking.Release();
}

Task Fuse::IBurn() {
  co_await Seconds(m_kind.seconds);
  m_ticking = SoundManager::PlaySound(m_monster->object->id, m_kind.fastTick, true);
  co_await m_monster->spine->Play("danger", false);
  m_ticking.Release();
  co_await m_monster->spine->Play("dead", false);
  SoundManager::PlaySound(m_monster->object->id, m_kind.explosion);
  // Has to be the last step: BlowUp destroys the object whose monster this task runs on.
  m_monster->BlowUp(m_kind.blast, m_kind.blastScale);
}
