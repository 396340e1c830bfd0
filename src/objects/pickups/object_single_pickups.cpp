/*
 * A thrown coin or heart is taken at its first contact with the hero, and m_stop turns away later
 * ones. The coin first hands its burst and label over to its parent, so that both outlast its own
 * destruction.
 */
#include "objects/pickups/object_single_pickups.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "objects/pickups/rising_label.h"

COMPONENT(ObjectSingleCoinPhysics, Component) {
  FIELDS(m_effect, m_text, m_audioCollect);
  METHODS(OnTrigger);
}
COMPONENT(ObjectSingleHeartPhysics, Component) {
  FIELDS(m_audioCollect);
  METHODS(OnTrigger);
}

void ObjectSingleCoinPhysics::OnTrigger(Collider* other) {
  // The coin's m_stop is true until Started clears it, so a contact before that doesn't take it.
  if (m_stop || !IsHero(other)) return;
  m_stop = true;
  SoundManager::PlaySound(object->id, m_audioCollect);
  ShowBurst();
  RaiseLabel(m_text, "+5", object->Parent(), object->Position().y + 1.5f);
  GameController::UpdateCoin(1);
  GameController::UpdateCoinLeaderBoard(1);
  Destroy(object);
}

void ObjectSingleCoinPhysics::ShowBurst() {
  if (!m_effect) return;
  Object* burst = m_effect->object->Parent();
  // The burst keeps its local rotation and scale under the new parent; its position is then set to
  // the coin's.
  burst->SetParent(object->Parent(), Keep::Local);
  burst->SetPosition(object->Position());
  burst->SetActive(true);
  // Nothing else clears the burst away once the coin is gone, so the end of its animation does.
  m_effect->completeEvent.Listen(m_effect.Get(), [burst](std::string_view) { Destroy(burst); });
}

void ObjectSingleHeartPhysics::OnTrigger(Collider* other) {
  if (m_stop || !IsHero(other)) return;
  m_stop = true;
  SoundManager::PlaySound(object->id, m_audioCollect);
  GameController::UpdateHeart(1, object->Position());
  Destroy(object);
}
