/*
 * Turns a blow into a countdown: blows from others are passed on with zero damage, and when the
 * fuse ends the monster strikes itself with its whole health. The end of its death then sets off
 * the bomb it carries.
 */
#include "modes/stick/enemies/st_monster_ground_boom.h"

#include "modes/stick/enemies/st_object_bomb.h"

COMPONENT(STMonsterGroundBoom, StickMonster) {
  FIELDS(m_explosionTime, m_bombDamage, bomb, m_audioTiktok, m_audioExplode);
}

void STMonsterGroundBoom::OnHit(Blow attackerInfor) {
  if (IsDead()) return;
  Object* attacker = attackerInfor->attackerTransform;
  StickMonster::OnHit(attacker == object ? attackerInfor : MakeBlow(0, attacker));
  if (!IsDead() && !m_fuse.Running()) m_fuse.Run(this, IActive());
}

Task STMonsterGroundBoom::IActive() {
  {
    HeldSound ticking = SoundManager::PlaySound(object->id, m_audioTiktok, true);
    spine->Play("danger", true);
    co_await Seconds(m_explosionTime);
  }
  SoundManager::PlaySound(object->id, m_audioExplode);
  OnHit(MakeBlow(static_cast<int>(std::ceil(maxHP)), object));
}

void STMonsterGroundBoom::OnDeadFinish() {
  bomb->object->SetActive(true);
  // Moved out before the base call, which destroys this object and its children with it.
  bomb->object->SetParent(object->Parent());
  bomb->Init(m_bombDamage, 1);
  StickMonster::OnDeadFinish();
}
