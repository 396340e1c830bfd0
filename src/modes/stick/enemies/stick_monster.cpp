/*
 * Keeps the contact damage in step with the monster's state: StartBehaviour shows the child that
 * deals it, PauseBehaviour and Dead hide it. Subclasses also get the fighter's position from here,
 * and bullets with their damage already set.
 */
#include "modes/stick/enemies/stick_monster.h"

#include "modes/stick/enemies/st_enemy_bullet.h"
#include "modes/stick/fighter/st_player_controller.h"
#include "modes/stick/objects/st_object_deal_damage.h"

COMPONENT(StickMonster, STObjectMonster) {
  FIELDS(m_bodyDamage, m_bodyDamageDealer);
  METHODS(OnBounce);
}

void StickMonster::Created() {
  STObjectMonster::Created();
  m_bodyDamageDealer->UpdateDamage(m_bodyDamage);
}

void StickMonster::Started() {
  if (!player) return;
  // Covers all his colliders, so that none of them is stopped by the monster's own.
  for (auto* part : player->object->GetAll<Collider>()) IgnorePair(Get<Collider>(), part);
}

void StickMonster::OnBounce(Vec2 velocity) { myRigidbody->SetVelocity(velocity); }

// --- Held back, and dead ---

void StickMonster::StartBehaviour() {
  STObjectMonster::StartBehaviour();
  m_bodyDamageDealer->object->SetActive(true);
}

void StickMonster::PauseBehaviour() {
  // Comes before the base call, because an override may start a walking clip, and the base's idle
  // must be the last one played.
  if (bodyState == State::Attacking) AttackComplete();  // its clip won't come to the end
  STObjectMonster::PauseBehaviour();
  m_bodyDamageDealer->object->SetActive(false);
}

void StickMonster::Dead() {
  STObjectMonster::Dead();
  m_bodyDamageDealer->object->SetActive(false);
}

void StickMonster::OnDeadFinish() {
  STObjectMonster::OnDeadFinish();
  Destroy(object);
}

// --- Aims and shots ---

Vec2 StickMonster::FighterPosition() const { return (player ? player->object : object)->Position(); }

// The bullet becomes a sibling, so it outlives the monster. It is not launched yet; that is left
// to the caller.
STEnemyBullet* StickMonster::NewBullet(const TemplateAsset& bullet, int damage, Vec2 place) const {
  Object* shot = Instantiate(bullet.Shared(), Vec3(place), object->Parent());
  shot->Get<STObjectDealDamage>()->UpdateDamage(damage);
  return shot->Get<STEnemyBullet>();
}
