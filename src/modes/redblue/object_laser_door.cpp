/*
 * Keeps the barrier's collision and its beam in step with m_isOpen. Collision changes at once,
 * while the beam fades over time. OnTrigger drives both, and UpdateCollision runs again on
 * playerEnableEvent because it covers only the heroes found at that moment.
 */
#include "modes/redblue/object_laser_door.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "modes/redblue/red_blue_hero.h"

COMPONENT(ObjectLaserDoor, Component) {
  FIELDS(m_key, m_playerType, m_laser, m_boxCollider, m_audioFadeOut, m_horizontalSize, m_top, m_bottom, m_activeCamera,
         m_showTime, m_virtualCamera, m_openTime, m_openEase, m_isOpen);
  METHODS(UpdateSize);
}

namespace {
constexpr float kCloseTime = 0.5f;
}

void ObjectLaserDoor::UpdateSize() {
  // The length runs along local y: at 3 the ends sit at 1.5 and -1.5.
  const Vec2 size{1, m_horizontalSize};
  m_laser->Get<Sprite>()->size = size;
  m_boxCollider->SetSize(size);
  m_top->SetLocalPosition(Vec2{0, m_horizontalSize / 2});
  m_bottom->SetLocalPosition(Vec2{0, -m_horizontalSize / 2});
}

void ObjectLaserDoor::Started() {
  m_laser->SetActive(true);
  if (m_isOpen) m_laser->Get<Sprite>()->color.a = 0;
  UpdateCollision();
  GameController::triggerEvent.Listen(this, &ObjectLaserDoor::OnTrigger);
  GameController::playerEnableEvent.Listen(this, &ObjectLaserDoor::UpdateCollision);
}

void ObjectLaserDoor::UpdateCollision() {
  for (auto* hero : FindAll<RedBlueHero::View>())
    IgnorePair(hero->Get<CircleCollider>(), m_boxCollider, m_isOpen || hero->playerType == m_playerType);
  m_boxCollider->SwitchOn(!m_isOpen);
}

void ObjectLaserDoor::OnTrigger(std::string key, bool state, Object*) {
  if (key != m_key || m_opened) return;
  // Once the key has come with true, later triggers are ignored. A false one before that closes
  // the door, which matters if it began open.
  m_opened = state;
  state ? OpenDoor() : CloseDoor();
  if (m_activeCamera && !std::exchange(m_first, true)) m_show.Start(this, m_virtualCamera, m_showTime);
}

void ObjectLaserDoor::OpenDoor() {
  m_isOpen = true;
  UpdateCollision();
  FadeTo(m_laser->Get<Sprite>(), 0, m_openTime).Ease(m_openEase);
  SoundManager::PlaySound(object->id, m_audioFadeOut);
}

void ObjectLaserDoor::CloseDoor() {
  m_isOpen = false;
  UpdateCollision();
  FadeTo(m_laser->Get<Sprite>(), 1, kCloseTime).Ease(Ease::InElastic);
}
