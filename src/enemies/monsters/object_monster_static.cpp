/*
 * Two triggers share one health: the monster's own hurts the ball and may count its touches, and
 * the body's takes weapons. Both beat it by taking all the hp it has left through Hurt.
 */
#include "enemies/monsters/object_monster_static.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "play/effects/coin_effect.h"

COMPONENT(ObjectMonsterStatic, ObjectBase) { FIELDS(m_ballHitTimes, m_effectDead, m_audioHurt); }
COMPONENT(ObjectMonsterStaticBody, Component) { FIELDS(m_monster, m_audioHit); }

namespace {
constexpr float kHitHearing = 5, kDeathHearing = 10;
}

void ObjectMonsterStatic::AreaEntered(Collider* other) {
  if (!IsHero(other) || IsDead()) return;
  GameController::UpdateHealth(-1);
  // At 3, two touches only count and the third kills. At 0 or 1 the first one does. A negative
  // number leaves m_count alone.
  if (m_ballHitTimes >= 0 && ++m_count >= m_ballHitTimes) Hurt(currentHp());
}

void ObjectMonsterStatic::Hurt(int hpToReduce) {
  if (IsDead()) return;
  ObjectBase::Hurt(hpToReduce);
  // Without a healthProgress, Dead is called from here. The check at the top keeps later blows
  // from calling it again.
  if (IsDead() && !healthProgress) Dead();
}

void ObjectMonsterStatic::Dead() {
  SoundManager::PlaySound3D(object->id, m_audioHurt, kDeathHearing, false, object->Position());
  Instantiate(m_effectDead.Shared(), center->Position(), object->Parent());
  if (coinEffect) coinEffect->Init(coin, object->Parent());
  Destroy(object);
}

void ObjectMonsterStaticBody::AreaEntered(Collider* other) {
  if (other->object->tag != "weapon" || !m_monster || m_monster->IsDead()) return;
  SoundManager::PlaySound3D(object->id, m_audioHit, kHitHearing, false, object->Position());
  m_monster->Hurt(m_monster->currentHp());
}
