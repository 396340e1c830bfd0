/*
 * Plays the clip "attack" and makes the bullet at its event, not at its start. The base does this
 * for both cannons, which differ in when they call PlayAttack and in the sound of PlayShot: one
 * loops in a task, the other answers the trigger event.
 */
#include "objects/hazards/shooters/object_canon.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"

COMPONENT(StraightCanon, Component) { FIELDS(m_bulletSpeed, m_bullet, m_gun, m_head); }
COMPONENT(ObjectCanon, StraightCanon) { FIELDS(m_attackTime, m_firstDelay, m_audioShoot); }
COMPONENT(ObjectCanonTrigger, StraightCanon) { FIELDS(m_key, m_invisible, m_shootAudios); }

PlayingClip StraightCanon::PlayAttack() {
  return m_gun->Play("attack", false).OnEvent([this](std::string_view event) {
    if (event == "attack") Attack();
  });
}

void StraightCanon::Attack() {
  PlayShot();
  Object* bullet = Instantiate(m_bullet.Shared(), m_head->Position(), object->Parent());
  bullet->SetRotation(object->Rotation());
  // The way from the cannon's origin to its muzzle; only its direction counts, as Launch
  // normalizes it.
  bullet->Get<ObjectEnemyBullet>()->Init(m_head->Position() - object->Position(), m_bulletSpeed);
}

Task ObjectCanon::IAttack() {
  // With a first delay of 1 and an attack time of 2 it rests 1 second once, then 2 after the end
  // of each clip.
  for (float pause = m_firstDelay;; pause = m_attackTime) {
    m_gun->Play("idle", true);
    co_await Seconds(pause);
    co_await PlayAttack();
  }
}

void ObjectCanon::PlayShot() {
  m_soundShoot = SoundManager::PlaySound3D(object->id, m_audioShoot, kHearing, false, object->Position());
}

void ObjectCanonTrigger::Created() { GameController::triggerEvent.Listen(this, &ObjectCanonTrigger::OnTrigger); }

void ObjectCanonTrigger::Started() {
  // Only the alpha is 0: the gun still plays its clip, and the clip's event still fires.
  if (m_invisible) m_gun->color = {1, 1, 1, 0};
}

void ObjectCanonTrigger::OnTrigger(std::string key, bool state, Object*) {
  if (key == m_key && state) PlayAttack().OnComplete([this] { m_gun->Play("idle", true); });
}

void ObjectCanonTrigger::PlayShot() {
  if (m_shootAudios.empty()) return;
  SoundManager::PlaySound(object->id, PickRandom(m_shootAudios));
}
