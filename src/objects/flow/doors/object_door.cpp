/*
 * Slides a door between height 0 and m_distance. A trigger event with its key flips m_state, and
 * Open or Close then moves the part and releases the sound on arrival.
 */
#include "objects/flow/doors/object_door.h"

#include "core/game_controller.h"

COMPONENT(ObjectDoor, Component) {
  FIELDS(m_key, m_time, m_distance, m_activeCamera, m_maskInteraction, m_door, m_collider, m_sprite, m_virtualCamera,
         m_openFirst, m_audioOpen);
}

void ObjectDoor::Created() {
  m_state = m_openFirst;
  m_door->SetLocalPosition(Vec3(m_door->LocalPosition().x, m_openFirst ? m_distance : 0, 0));
  m_collider->SwitchOn(!m_openFirst);
  if (auto* mask = m_sprite ? m_sprite->object->GetInParents<RectMask>() : nullptr)
    mask->SwitchOn(m_maskInteraction == MaskInteraction::VisibleInsideMask);
  GameController::triggerEvent.Listen(this, &ObjectDoor::OnTrigger);
}

void ObjectDoor::OnTrigger(std::string key, bool, Object*) {
  if (key != m_key || !object->ActiveInHierarchy()) return;
  m_state = !m_state;
  // A door turned round halfway still holds its sound, so no second loop starts.
  if (!m_sound) m_sound = SoundManager::PlaySound3D(object->id, m_audioOpen, 10, true, object->Position());
  m_state ? Open() : Close();
  // The view outlasts the movement by half a second: 1.5 seconds for m_time 1.
  if (m_activeCamera && !std::exchange(m_first, true)) m_show.Start(this, m_virtualCamera, m_time + 0.5f);
}

void ObjectDoor::Open() { m_opening.Run(this, IOpen(), Until::Destroyed); }

Task ObjectDoor::IOpen() {
  co_await NextFrame();
  Slide(m_distance).OnComplete([this] {
    // The way is free only once the part is fully up, whereas Close blocks it at once.
    m_collider->SwitchOn(false);
    m_sound.Release();
  });
}

void ObjectDoor::Close() {
  // An opening still waiting for its frame must not start after this.
  m_opening.Stop();
  m_collider->SwitchOn(true);
  Slide(0).OnComplete([this] { m_sound.Release(); });
}

Tween ObjectDoor::Slide(float height) {
  KillTweens(m_door);
  return LocalMoveYTo(m_door, height, m_time);
}
