/*
 * Runs a lock in two steps: the hero's touch calls the key to this place, and the trigger event
 * with that key's name then slides the halves apart.
 */
#include "objects/flow/doors/object_door_key.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/running_level.h"

COMPONENT(ObjectDoorKey, Component) { FIELDS(m_key, m_top, m_bot, m_topCollider, m_botCollider, m_audioOpen); }

namespace {
constexpr float kWay = 2.5f, kTime = 0.5f;
}

void ObjectDoorKey::Started() { GameController::triggerEvent.Listen(this, &ObjectDoorKey::OnOpen); }

void ObjectDoorKey::AreaEntered(Collider* other) {
  // m_trigger stops further calls while the key is still on its way.
  if (m_stop || m_trigger || !RunningLevel()->HasKey(m_key) || !IsHero(other)) return;
  m_trigger = true;
  GameController::ActiveKey(m_key, object->Position());
}

void ObjectDoorKey::OnOpen(std::string key, bool, Object*) {
  if (key != m_key || m_stop) return;
  m_stop = true;
  m_sound = SoundManager::PlaySound3D(object->id, m_audioOpen, 10, true, object->Position());
  // Each half blocks the way until its slide of 2.5 units in half a second is done.
  LocalMoveYTo(m_top, kWay, kTime).OnComplete([this] {
    m_topCollider->SwitchOn(false);
    m_sound.Release();
  });
  LocalMoveYTo(m_bot, -kWay, kTime).OnComplete([this] {
    m_botCollider->SwitchOn(false);
    if (auto* own = Get<BoxCollider>()) own->SwitchOn(false);
  });
}
