/*
 * Carries a monster through its meeting with the big ball, its change to gold and its death. Die
 * starts the usual death: it plays the clips, then ILeave waits and Leave settles what is still
 * open and destroys the object. m_death keeps the chosen variant for these later steps and marks
 * that dying has begun. BlowUp is a shorter way out that bypasses all of this.
 */
#include "enemies/monsters/monster.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "enemies/monsters/monster_bomb.h"
#include "enemies/trigger_controller.h"
#include "objects/pickups/boxes/item_dropper.h"
#include "play/effects/coin_effect.h"
#include "play/hero/hero_view.h"

COMPONENT(Monster, ObjectBase) {
  FIELDS(m_collider, m_goldForm, m_isGold, m_friction1, m_coinExplode, m_audioDead, m_audioDeadCoin, m_updateEventSkin);
}

void Monster::Created() {
  ObjectBase::Created();
  GameController::activeZazErorEvent.Listen(this, &Monster::OnPlayerActiveZazEror);
}

void Monster::Started() {
  if (m_updateEventSkin) GameExtension::DressForEvent(spine, EventSkin());
  if (m_isGold && m_collider) m_collider->SetFriction(m_friction1);
  LetBigBallThrough();
}

// --- The big ball ---

void Monster::OnPlayerActiveZazEror() {
  if (!IsDead() && object->ActiveInHierarchy()) LetBigBallThrough();
}

void Monster::LetBigBallThrough() {
  for (auto* hero : FindAll<HeroView>()) {
    bool through = hero->ZazEror();
    // Set both ways each time, so the contact comes back once the ball is no longer big, unless
    // this kind lets every ball through.
    if (m_collider) IgnorePair(hero->Get<Collider>(), m_collider, through || LetsBallThrough());
    Object* shell = m_isGold ? object->Find("body") : nullptr;
    if (auto* collider = shell ? shell->Get<Collider>() : nullptr) collider->SetUsedByEffector(!through);
  }
}

// --- The gold form ---

bool Monster::Transform() {
  if (IsDead() || !m_goldForm) return false;
  Object* gold = Instantiate(m_goldForm.Shared(), object->Position() + Vec3(GoldOffset()), object->Parent());
  auto* keys = Get<TriggerController>();
  auto* goldKeys = gold->Get<TriggerController>();
  // The keys move on to the gold form, so they wait for its death.
  if (keys && goldKeys) goldKeys->SetTriggerDead(keys->deadKeys);
  TurnedInto(gold->Get<Monster>());
  GameController::MonsterTransform(object, gold);
  DeadEffect();
  return true;
}

// --- Death ---

void Monster::Die(const MonsterDeath& death) {
  // A second call changes nothing, so coins and keys aren't given twice.
  if (m_death) return;
  m_death = death;
  if (Object* body = object->Find("body")) body->SetActive(false);
  if (death.keysFirst) TriggerDead();
  if (death.paysFirst) Pay();
  if (!death.silent) SoundManager::PlaySound(object->id, DeathSound());
  if (death.clipBefore) spine->Play(death.clipBefore, false);
  // With a clip before it, the death clip has to queue; playing it directly would cut the first
  // one off.
  auto last = death.clipBefore ? spine->Queue(0, death.clip, false) : spine->Play(death.clip, false);
  last.OnComplete([this] { Run(ILeave(), Until::Destroyed); });
}

Task Monster::ILeave() {
  if (m_death->rest > 0) co_await Seconds(m_death->rest);
  Leave();
}

void Monster::Leave() {
  // Something else, such as BlowUp, may have destroyed it during the clip or the rest.
  if (object->Doomed()) return;
  // Does what Die left open. With paysFirst and a rest of 0.5 the coins come at once, then the
  // clip and half a second pass, and the keys follow here.
  if (!m_death->keysFirst) TriggerDead();
  if (!m_death->paysFirst) Pay();
  if (coin > 0) ShowAtCenter(m_coinExplode);
  DeadEffect();
  auto* items = Get<ItemDropper>();
  if (items && m_death->drops) items->Drop(object->Position());
  Left();
  Destroy(object);
}

void Monster::BlowUp(MonsterBomb* blast, int scale) {
  // Set by hand because neither Hurt nor Die runs here: no death clip, no coins and no dropped
  // items.
  m_currentHp = 0;
  GameController::MonsterDead(object);
  TriggerDead();
  if (blast) blast->Explode(scale);
  Destroy(object);
}

void Monster::Pay() {
  if (coinEffect) coinEffect->Init(coin, object->Parent());
}

void Monster::TriggerDead() {
  if (auto* keys = Get<TriggerController>()) keys->TriggerDead();
}

void Monster::ShowAtCenter(const TemplateAsset& effect) {
  // Placed under the parent, so the effect outlives this object's destruction.
  if (effect) Instantiate(effect.Shared(), center ? center->Position() : object->Position(), object->Parent());
}
