/*
 * Passes a turn around a group of buttons by a shared counter, which each compares with its
 * m_priority. A press raises the key at once; when the "down" clip completes, EndTurn moves the
 * counter on, and updateEvt makes all buttons show or hide themselves.
 */
#include "objects/flow/switches/object_press_group.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"

COMPONENT(ObjectPressGroup, Component) { FIELDS(m_key, m_priority, m_delayExcute, m_button, m_audio); }

void ObjectPressGroup::Created() {
  // The button with priority 0 sets the shared counters for the whole group.
  if (m_priority == 0) {
    *m_turn = 0;
    *m_total = static_cast<int>(FindAll<ObjectPressGroup>().size());
  }
  updateEvt.Listen(this, &ObjectPressGroup::OnUpdate);
}

void ObjectPressGroup::Started() { object->SetActive(HasTurn()); }

void ObjectPressGroup::Enabled() {
  m_on = true;
  m_rising.Run(this, IDelayStart());
}

void ObjectPressGroup::OnUpdate() {
  // Read before SetActive: a button that was visible and keeps the turn, as in a group of one,
  // isn't enabled anew, so its rise must be started here.
  bool stays = HasTurn() && object->Active();
  object->SetActive(HasTurn());
  if (stays) m_rising.Run(this, IDelayStart());
}

Task ObjectPressGroup::IDelayStart() {
  co_await NextFrame();
  co_await m_button->Play("up", false);
  // Cleared only after the "up" clip, so entries during the rise don't press the button.
  m_on = false;
}

void ObjectPressGroup::AreaEntered(Collider* other) {
  if (m_on || !HasTurn() || !IsHero(other)) return;
  SoundManager::PlaySound3D(object->id, m_audio, 5, false, object->Position());
  m_on = true;
  m_button->Play("down", false).OnComplete([this] { EndTurn(); });
  GameController::DoTrigger(m_key, true, nullptr);
}

void ObjectPressGroup::EndTurn() {
  // With three buttons the turn runs 0, 1, 2 and then 0 again.
  if (++*m_turn >= *m_total) *m_turn = 0;
  if (!m_delayExcute) updateEvt();
}
